#pragma once
#include <cstdint>

#include "engine/object/message_type.h"

enum class EventItemType;
struct DataSync;
struct SCBuyRoyaltyPack;
struct SCClanWarTakeDamage;
struct SCGetRoyaltyPackInfo;
struct SCGiftcode;
struct SCPvPSessionRewardedClaim;
struct SCCoopPvPSeasonRewardedClaim;
struct SCMyRandomShop;
struct SCMyShop;
struct SCRandomShopBuyItem;
struct SCRandomShopReset;
struct SCRoyaltyPackOpenChest;
struct SCSelectLvEvent;
struct SCSelectLvEventInfo;
struct SCSelectLvEventTicket;
struct SCShopBuyItem;
struct SCShopReset;

// The vocabulary of the event bus: what screens and the server's replies tell each other, and what each message
// carries. Messages::Send(EventName::UDP::AddPowerUp, 2). A type that nothing sends yet is declared without a payload.
namespace EventName {

namespace LoadLeaderboard {
MESSAGE(LoadWorldRank)
MESSAGE(LoadedWorldRank)
MESSAGE(LoadedCacheWorldRank)
MESSAGE(LoadLocalRank)
MESSAGE(LoadedLocalRank)
MESSAGE(LoadedCacheLocalRank)
MESSAGE(LoadFacebookRank)
MESSAGE(LoadedFacebookRank)
MESSAGE(LoadedCacheFacebookRank)
MESSAGE(LoadWorldMegaRank)
MESSAGE(LoadedWorldMegaRank)
MESSAGE(LoadedCacheWorldMegaRank)
MESSAGE(LoadLocalMegaRank)
MESSAGE(LoadedLocalMegaRank)
MESSAGE(LoadedCacheLocalMegaRank)
MESSAGE(LoadFacebookMegaRank)
MESSAGE(LoadedFacebookMegaRank)
MESSAGE(LoadedCacheFacebookMegaRank)
MESSAGE(LoadWorldRankClanWar)
MESSAGE(LoadedWorldRankClanWar)
MESSAGE(LoadedCacheWorldRankClanWar)
MESSAGE(LoadLocalRankClanWar)
MESSAGE(LoadedLocalRankClanWar)
MESSAGE(LoadedCacheLocalRankClanWar)
}  // namespace LoadLeaderboard

namespace LiveScore {
MESSAGE(LoadListRoom)
MESSAGE(LoadedListRoom)
MESSAGE(LoadedRoomInfo)
}  // namespace LiveScore

namespace Clan {
MESSAGE(ChangeNewMemberClan)
MESSAGE(LoadJoinRequest)
MESSAGE(LoadedJoinRequest)
MESSAGE(LoadSearchClan)
MESSAGE(LoadedSearchClan)
MESSAGE(LoadChat)
MESSAGE(LoadedChat)
MESSAGE(LoadedChatError)
MESSAGE(InputChatSubmitClan)
MESSAGE(InputChatSubmitWorld)
MESSAGE(LoadMyClan)
MESSAGE(LoadedMyClan)
MESSAGE(LoadedSuggestClan)
MESSAGE(LoadedSuggestClanForList)
MESSAGE(RequestedJoinClan)
MESSAGE(RequestedJoinClanError)
MESSAGE(CreatedClan)
MESSAGE(LeaveClan)
MESSAGE(KickClan)
MESSAGE(ConfirmJoinRequest)
MESSAGE(ConfirmJoinRequestError)
MESSAGE(LoadClanInvite)
MESSAGE(LoadedClanInvite)
MESSAGE(LoadedClanInfo)
MESSAGE(AcceptClanInvitation)
MESSAGE(AcceptedClanInvitation)
MESSAGE(RejectClanInvitation)
MESSAGE(RejectedClanInvitation)
MESSAGE(MyClanRequest)
MESSAGE(ClanInvitation)
MESSAGE(PlayerInfo)
MESSAGE(GrantViceMaster)
MESSAGE(RevokeViceMaster)
MESSAGE(GrantMaster)
MESSAGE(LoadListClanTopWorld)
MESSAGE(LoadedListClanTopWorld)
MESSAGE(EditedClan)
MESSAGE(ClanMember)
MESSAGE(ClanInfo)
MESSAGE(RequestItem)
MESSAGE(DonateRequest)
MESSAGE(CSDonate)
MESSAGE(SCDonate)
MESSAGE(DonateLog)
MESSAGE(DonateNotify)
MESSAGE(DonateQueue)
MESSAGE(ShowButtonRequestChat)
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
MESSAGE(LoadProfile)
MESSAGE(LoadProfileLocal)
MESSAGE(LoadedProfile)
MESSAGE(RefreshAvatar)
MESSAGE(LoadListFriends)
MESSAGE(LoadedListFriends)
MESSAGE(LoadFriendshipStatus)
MESSAGE(LoadFriendRequest)
MESSAGE(LoadFollow)
MESSAGE(LoadedFriendRequest)
MESSAGE(LoadedFollow)
MESSAGE(RequestFriend)
MESSAGE(FollowFriend)
MESSAGE(UnfollowFriend)
MESSAGE(LoadFriendshipStats)
MESSAGE(Unfriend)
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
MESSAGE(TournamentInfo)
MESSAGE(TournamentClaim)
MESSAGE(LoadTournamentInfo)
}  // namespace GloryChest

namespace PVP {
MESSAGE(StartGamePVP)
MESSAGE(InvitePVP)
MESSAGE(InvitePVPConfirm)
MESSAGE(SessionRewardedInfo)
MESSAGE(SessionRewardedClaim, SCPvPSessionRewardedClaim)
MESSAGE(CoopRoomInfo)
MESSAGE(CSCoopPVPInvite)
MESSAGE(SCCoopPVPInvite)
MESSAGE(CSCoopPvPConfirm)
MESSAGE(SCCoopPvPConfirm)
MESSAGE(CSCoopPvPReady)
MESSAGE(SCCoopPvPReady)
MESSAGE(CSCoopPvPOut)
MESSAGE(SCCoopPvPOut)
MESSAGE(CSCoopPvPDied)
MESSAGE(SCCoopPvPDied)
MESSAGE(StartGamePVP2v2)
MESSAGE(SCCoopPvPRematch)
MESSAGE(CoopPvPTournamentInfo)
MESSAGE(CoopPvPSeasonRewardedInfo)
MESSAGE(CoopPvPSeasonRewardedClaim, SCCoopPvPSeasonRewardedClaim)
MESSAGE(CoopPvPEnemyDie)
}  // namespace PVP

namespace UIHome {
MESSAGE(SetTurnOnTeamSCClientConfig)
MESSAGE(GiftCode, SCGiftcode)
}  // namespace UIHome

namespace Tournament {
MESSAGE(MegaTournament)
MESSAGE(MegaTournamentInfo)
MESSAGE(MegaTournamentClaim)
MESSAGE(MegaTournamentUnlockBonus)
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
MESSAGE(ClickContent)
MESSAGE(SentMail)
}  // namespace TeamMail

namespace ClanWar {
MESSAGE(ClanWarChooseAirCraft, int32_t)  // the ship that was equipped
MESSAGE(ClanWarGetInfo)
MESSAGE(ClanwarLiveInfo)
MESSAGE(ClanwarHistory)
MESSAGE(ClanwarHistoryDetail)
MESSAGE(ClanwarLoadedClanInfo)
MESSAGE(ClanwarGetRune)
MESSAGE(ClanwarGetContributor)
MESSAGE(ClanWarStartCollectionLevel)
MESSAGE(ClanWarStartKillBoss)
MESSAGE(ClanWarTakeDamage, SCClanWarTakeDamage)
MESSAGE(ClanWarLevelComplete)
MESSAGE(ClanWarJoin)
MESSAGE(ClanWarWeekReward)
MESSAGE(ClanWarSeasonReward)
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
