#pragma once
#include <cstdint>
#include <vector>

#include "engine/object/message_type.h"

enum class EventItemType;
namespace Mp::Pvp {
struct Leaderboard;
struct Player;
}  // namespace Mp::Pvp
struct ClanInfo;
struct ClanWarHistoryMemberInfo;
struct DataSync;
struct SCBuyRoyaltyPack;
struct SCClanChat;
struct SCClanConfirmJoinRequest;
struct SCClanCreate;
struct SCClanEdit;
struct SCClanGrantMaster;
struct SCClanGrantViceMaster;
struct SCClanInfo;
struct SCClanInvitation;
struct SCClanInvitationAccept;
struct SCClanInvitationReject;
struct SCClanJoinChat;
struct SCClanJoinRequest;
struct SCClanKickMember;
struct SCClanLeave;
struct SCClanListTopWorld;
struct SCClanMailNotify;
struct SCClanMember;
struct SCClanMemberRequest;
struct SCClanRevokeViceMaster;
struct SCClanSuggestion;
struct SCClanWarClaimSeasonReward;
struct SCClanWarClaimWeekReward;
struct SCClanWarGetContributor;
struct SCClanWarGetLiveInfo;
struct SCClanWarGetRunes;
struct SCClanWarHistory;
struct SCClanWarHistoryDetail;
struct SCClanWarJoin;
struct SCClanWarLevelComplete;
struct SCClanWarRanking;
struct SCClanWarStartCollectionLevel;
struct SCClanWarStartKillBoss;
struct SCClanWarTakeDamage;
struct SCCoopPvPPlayerDied;
struct SCCoopPvPPlayerOut;
struct SCCoopPvPRematch;
struct SCCoopPvPRoomInfo;
struct SCCoopPvPSeasonRewardedClaim;
struct SCCoopPvPSeasonRewardedInfo;
struct SCCoopPvPTournamentInfo;
struct SCDonate;
struct SCDonateLog;
struct SCDonateNotify;
struct SCFollow;
struct SCFriendshipStatus;
struct SCGetRoyaltyPackInfo;
struct SCGiftcode;
struct SCLiveScore;
struct SCLiveScoreJoin;
struct SCMegaTournament;
struct SCMegaTournamentClaim;
struct SCMegaTournamentInfo;
struct SCMegaTournamentUnlockBonus;
struct SCMyClan;
struct SCMyClanInvitation;
struct SCMyClanRequest;
struct SCMyFollow;
struct SCMyFriends;
struct SCMyRandomShop;
struct SCMyRequests;
struct SCMyShop;
struct SCPlayerInfo;
struct SCPvPSessionRewardedClaim;
struct SCPvPSessionRewardedInfo;
struct SCRandomShopBuyItem;
struct SCRandomShopReset;
struct SCRequestFriend;
struct SCRoyaltyPackOpenChest;
struct SCSelectLvEvent;
struct SCSelectLvEventInfo;
struct SCSelectLvEventTicket;
struct SCShopBuyItem;
struct SCShopReset;
struct SCTournamentClaim;
struct SCTournamentInfo;
struct SCUnFriend;

// The vocabulary of the event bus: what screens and the server's replies tell each other, and what each message
// carries. Messages::Send(EventName::UDP::AddPowerUp, 2). What a reply of the server posts carries the whole reply.
namespace EventName {

namespace LoadLeaderboard {
MESSAGE(LoadWorldRank)
MESSAGE(LoadedWorldRank, Mp::Pvp::Leaderboard)
MESSAGE(LoadedCacheWorldRank, Mp::Pvp::Leaderboard)
MESSAGE(LoadLocalRank)
MESSAGE(LoadedLocalRank, Mp::Pvp::Leaderboard)
MESSAGE(LoadedCacheLocalRank, Mp::Pvp::Leaderboard)
MESSAGE(LoadFacebookRank)
MESSAGE(LoadedFacebookRank, Mp::Pvp::Leaderboard)
MESSAGE(LoadedCacheFacebookRank, Mp::Pvp::Leaderboard)
MESSAGE(LoadWorldMegaRank)
MESSAGE(LoadedWorldMegaRank, Mp::Pvp::Leaderboard)
MESSAGE(LoadedCacheWorldMegaRank, Mp::Pvp::Leaderboard)
MESSAGE(LoadLocalMegaRank)
MESSAGE(LoadedLocalMegaRank, Mp::Pvp::Leaderboard)
MESSAGE(LoadedCacheLocalMegaRank, Mp::Pvp::Leaderboard)
MESSAGE(LoadFacebookMegaRank)
MESSAGE(LoadedFacebookMegaRank, Mp::Pvp::Leaderboard)
MESSAGE(LoadedCacheFacebookMegaRank, Mp::Pvp::Leaderboard)
MESSAGE(LoadWorldRankClanWar)
MESSAGE(LoadedWorldRankClanWar, SCClanWarRanking)
MESSAGE(LoadedCacheWorldRankClanWar, SCClanWarRanking)
MESSAGE(LoadLocalRankClanWar)
MESSAGE(LoadedLocalRankClanWar, SCClanWarRanking)
MESSAGE(LoadedCacheLocalRankClanWar, SCClanWarRanking)
}  // namespace LoadLeaderboard

namespace LiveScore {
MESSAGE(LoadListRoom, SCLiveScoreJoin)
MESSAGE(LoadedListRoom, SCLiveScoreJoin)
MESSAGE(LoadedRoomInfo, SCLiveScore)
}  // namespace LiveScore

namespace Clan {
MESSAGE(ChangeNewMemberClan)
MESSAGE(LoadJoinRequest, SCClanMemberRequest)
MESSAGE(LoadedJoinRequest, std::vector<Mp::Pvp::Player>)
MESSAGE(LoadSearchClan)
MESSAGE(LoadedSearchClan, std::vector<::ClanInfo>)
MESSAGE(LoadChat, SCClanJoinChat)
MESSAGE(LoadedChat, SCClanJoinChat)
MESSAGE(LoadedChatError, SCClanJoinChat)
MESSAGE(InputChatSubmitClan, SCClanChat)
MESSAGE(InputChatSubmitWorld)
MESSAGE(LoadMyClan, SCMyClan)
MESSAGE(LoadedMyClan, ::ClanInfo)
MESSAGE(LoadedSuggestClan, SCClanSuggestion)
MESSAGE(LoadedSuggestClanForList, std::vector<::ClanInfo>)
MESSAGE(RequestedJoinClan, SCClanJoinRequest)
MESSAGE(RequestedJoinClanError)
MESSAGE(CreatedClan, SCClanCreate)
MESSAGE(LeaveClan, SCClanLeave)
MESSAGE(KickClan, SCClanKickMember)
MESSAGE(ConfirmJoinRequest, SCClanConfirmJoinRequest)
MESSAGE(ConfirmJoinRequestError, SCClanConfirmJoinRequest)
MESSAGE(LoadClanInvite, SCMyClanInvitation)
MESSAGE(LoadedClanInvite, std::vector<::ClanInfo>)
MESSAGE(LoadedClanInfo, std::vector<Mp::Pvp::Player>)
MESSAGE(AcceptClanInvitation, SCClanInvitationAccept)
MESSAGE(AcceptedClanInvitation)
MESSAGE(RejectClanInvitation, SCClanInvitationReject)
MESSAGE(RejectedClanInvitation, int64_t)
MESSAGE(MyClanRequest, SCMyClanRequest)
MESSAGE(ClanInvitation, SCClanInvitation)
MESSAGE(PlayerInfo, SCPlayerInfo)
MESSAGE(GrantViceMaster, SCClanGrantViceMaster)
MESSAGE(RevokeViceMaster, SCClanRevokeViceMaster)
MESSAGE(GrantMaster, SCClanGrantMaster)
MESSAGE(LoadListClanTopWorld, SCClanListTopWorld)
MESSAGE(LoadedListClanTopWorld)
MESSAGE(EditedClan, SCClanEdit)
MESSAGE(ClanMember, SCClanMember)
MESSAGE(ClanInfo, SCClanInfo)
MESSAGE(RequestItem)
MESSAGE(DonateRequest)
MESSAGE(CSDonate)
MESSAGE(SCDonate, ::SCDonate)
MESSAGE(DonateLog, SCDonateLog)
MESSAGE(DonateNotify, SCDonateNotify)
MESSAGE(DonateQueue)
MESSAGE(ShowButtonRequestChat, int32_t)
MESSAGE(ChangeTopChat)
MESSAGE(ChangeBottomChat)
MESSAGE(ChangeMedal)
}  // namespace Clan

namespace LoadMailBox {
MESSAGE(LoadedMailBox)
MESSAGE(ChangeNewMailNumber)
}  // namespace LoadMailBox

namespace SyncData {
MESSAGE(NoSync)
MESSAGE(SyncFromClientToServer, DataSync)
MESSAGE(SyncFromServerToClient, DataSync)
MESSAGE(StopCoroutineWait)
}  // namespace SyncData

namespace LoadProfile {
MESSAGE(LoadProfile, Mp::Pvp::Player)
MESSAGE(LoadProfileLocal)
MESSAGE(LoadedProfile)
MESSAGE(RefreshAvatar)
MESSAGE(LoadListFriends)
MESSAGE(LoadedListFriends, SCMyFriends)
MESSAGE(LoadFriendshipStatus, SCFriendshipStatus)
MESSAGE(LoadFriendRequest, SCMyRequests)
MESSAGE(LoadFollow, SCMyFollow)
MESSAGE(LoadedFriendRequest, std::vector<Mp::Pvp::Player>)
MESSAGE(LoadedFollow, std::vector<Mp::Pvp::Player>)
MESSAGE(RequestFriend, SCRequestFriend)
MESSAGE(FollowFriend, SCFollow)
MESSAGE(UnfollowFriend)
MESSAGE(LoadFriendshipStats)
MESSAGE(Unfriend, SCUnFriend)
}  // namespace LoadProfile

namespace InvitePopup {
MESSAGE(ShowInviteButton)
MESSAGE(PressInviteButton)
MESSAGE(ShowInvitePopup)
}  // namespace InvitePopup

namespace LoginFacebook {
MESSAGE(LoggedFacebook)
MESSAGE(CheckFriends)
}  // namespace LoginFacebook

namespace ChangeProperties {
MESSAGE(UpdatePlayerInfo)
MESSAGE(DisconnectFromServer)
MESSAGE(ChangeVipPoint)
MESSAGE(ChangeVip)
}  // namespace ChangeProperties

namespace PopupExtra {
MESSAGE(GoToPVP)
MESSAGE(DisablePopupExtra)
}  // namespace PopupExtra

namespace WatchVideo {
MESSAGE(WatchVideo)
}  // namespace WatchVideo

namespace GloryChest {
MESSAGE(CloseSelectLevel)
MESSAGE(TournamentInfo, SCTournamentInfo)
MESSAGE(TournamentClaim, SCTournamentClaim)
MESSAGE(LoadTournamentInfo, ::ClanInfo)
}  // namespace GloryChest

namespace PVP {
MESSAGE(StartGamePVP)
MESSAGE(InvitePVP)
MESSAGE(InvitePVPConfirm)
MESSAGE(SessionRewardedInfo, SCPvPSessionRewardedInfo)
MESSAGE(SessionRewardedClaim, SCPvPSessionRewardedClaim)
MESSAGE(CoopRoomInfo, SCCoopPvPRoomInfo)
MESSAGE(CSCoopPVPInvite)
MESSAGE(SCCoopPVPInvite)
MESSAGE(CSCoopPvPConfirm)
MESSAGE(SCCoopPvPConfirm)
MESSAGE(CSCoopPvPReady)
MESSAGE(SCCoopPvPReady)
MESSAGE(CSCoopPvPOut)
MESSAGE(SCCoopPvPOut, SCCoopPvPPlayerOut)
MESSAGE(CSCoopPvPDied)
MESSAGE(SCCoopPvPDied, SCCoopPvPPlayerDied)
MESSAGE(StartGamePVP2v2)
MESSAGE(SCCoopPvPRematch, ::SCCoopPvPRematch)
MESSAGE(CoopPvPTournamentInfo, SCCoopPvPTournamentInfo)
MESSAGE(CoopPvPSeasonRewardedInfo, SCCoopPvPSeasonRewardedInfo)
MESSAGE(CoopPvPSeasonRewardedClaim, SCCoopPvPSeasonRewardedClaim)
MESSAGE(CoopPvPEnemyDie, int32_t)
}  // namespace PVP

namespace UIHome {
MESSAGE(SetTurnOnTeamSCClientConfig)
MESSAGE(GiftCode, SCGiftcode)
}  // namespace UIHome

namespace Tournament {
MESSAGE(MegaTournament, SCMegaTournament)
MESSAGE(MegaTournamentInfo, SCMegaTournamentInfo)
MESSAGE(MegaTournamentClaim, SCMegaTournamentClaim)
MESSAGE(MegaTournamentUnlockBonus, SCMegaTournamentUnlockBonus)
MESSAGE(RefreshSelected)
}  // namespace Tournament

namespace SelectLevelEvent {
MESSAGE(SelectLvEvent, SCSelectLvEvent)
MESSAGE(SelectLvEventInfo, SCSelectLvEventInfo)
MESSAGE(SelectLvEventTicket, SCSelectLvEventTicket)
}  // namespace SelectLevelEvent

namespace Shop {
MESSAGE(MyShop, SCMyShop)
MESSAGE(ShopReset, SCShopReset)
MESSAGE(ShopBuyItem, SCShopBuyItem)
}  // namespace Shop

namespace RandomShop {
MESSAGE(MyRandomShop, SCMyRandomShop)
MESSAGE(RandomShopReset, SCRandomShopReset)
MESSAGE(RandomShopBuyItem, SCRandomShopBuyItem)
}  // namespace RandomShop

namespace RoyaltyPack {
MESSAGE(BuyRoyaltyPack, SCBuyRoyaltyPack)
MESSAGE(GetRoyaltyPackInfo, SCGetRoyaltyPackInfo)
MESSAGE(RoyaltyPackOpenChest, SCRoyaltyPackOpenChest)
}  // namespace RoyaltyPack

namespace UDP {
MESSAGE(ActiveSkill2v2, int32_t)  // the partner used a skill: 0 the ship's, 1 the wing's
MESSAGE(AddPowerUp, int32_t)      // the levels that the partner gained
}  // namespace UDP

namespace TeamMail {
MESSAGE(ClickContent, int32_t)
MESSAGE(SentMail, SCClanMailNotify)
}  // namespace TeamMail

namespace ClanWar {
MESSAGE(ClanWarChooseAirCraft, int32_t)  // the ship that was equipped
MESSAGE(ClanWarGetInfo)
MESSAGE(ClanwarLiveInfo, SCClanWarGetLiveInfo)
MESSAGE(ClanwarHistory, SCClanWarHistory)
MESSAGE(ClanwarHistoryDetail, SCClanWarHistoryDetail)
MESSAGE(ClanwarLoadedClanInfo, std::vector<ClanWarHistoryMemberInfo>)
MESSAGE(ClanwarGetRune, SCClanWarGetRunes)
MESSAGE(ClanwarGetContributor, SCClanWarGetContributor)
MESSAGE(ClanWarStartCollectionLevel, SCClanWarStartCollectionLevel)
MESSAGE(ClanWarStartKillBoss, SCClanWarStartKillBoss)
MESSAGE(ClanWarTakeDamage, SCClanWarTakeDamage)
MESSAGE(ClanWarLevelComplete, SCClanWarLevelComplete)
MESSAGE(ClanWarJoin, SCClanWarJoin)
MESSAGE(ClanWarWeekReward, SCClanWarClaimWeekReward)
MESSAGE(ClanWarSeasonReward, SCClanWarClaimSeasonReward)
}  // namespace ClanWar

// The amount of an event's resource has changed.
MESSAGE(OnChangeEventResourceAmount, EventItemType)
// The settings have changed: the side of the skill buttons, the ship's speed.
MESSAGE(OnChangecontrol)
MESSAGE(OnChangeSensitivity)
// The craft in a hangar has reached a new rank.
MESSAGE(OnEvolveSuccessed)
// Whether the button of the older upgrade shop glows.
MESSAGE(GlowBtnUpgradeEvent, bool)
// The quests have closed, so the pictures of what was just received go too.
MESSAGE(OnDisableShowReceiveItemFX)
// The equipped craft may have changed.
MESSAGE(OnSelectDeviceItemChange)
// A reward from the server has been claimed: its key and its amount.
MESSAGE(OnRewardSuccessed, int32_t, int32_t)

// Where a reward came from, and keys of popups.
inline constexpr const char *VIDEO_GIFT = "video_gift", *GLORY_CHEST = "glory_chest", *POPUP_MAIL = "popup_mail",
                            *POPUP_TOURNAMENT = "popup_tournament", *PVP_REWARD = "pvp_reward",
                            *GIFT_CODE = "gift_code", *CLAN_DONATE = "clan_donate",
                            *CLAN_SHOP_BUY_ITEM = "clan_shop_buy_item",
                            *PROMOTE_EVENT_NAME = "promote_event_ver1_drone6",
                            *POPUP_TOURNAMENT_2V2 = "popup_tournament_2v2";

}  // namespace EventName
