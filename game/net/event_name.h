#pragma once

// What screens and the server's answers tell each other. The name of a value is the type of a message:
// Messages::Send(EventName::LoadProfile::LoadedProfile).
struct EventName {
  // clang-format off
  enum class LoadLeaderboard { LoadWorldRank, LoadedWorldRank, LoadedCacheWorldRank, LoadLocalRank, LoadedLocalRank,
      LoadedCacheLocalRank, LoadFacebookRank, LoadedFacebookRank, LoadedCacheFacebookRank, LoadWorldMegaRank,
      LoadedWorldMegaRank, LoadedCacheWorldMegaRank, LoadLocalMegaRank, LoadedLocalMegaRank, LoadedCacheLocalMegaRank,
      LoadFacebookMegaRank, LoadedFacebookMegaRank, LoadedCacheFacebookMegaRank, LoadWorldRankClanWar,
      LoadedWorldRankClanWar, LoadedCacheWorldRankClanWar, LoadLocalRankClanWar, LoadedLocalRankClanWar,
      LoadedCacheLocalRankClanWar };
  enum class LiveScore { LoadListRoom, LoadedListRoom, LoadedRoomInfo };
  enum class Clan { ChangeNewMemberClan, LoadJoinRequest, LoadedJoinRequest, LoadSearchClan, LoadedSearchClan,
      LoadChat, LoadedChat, LoadedChatError, InputChatSubmitClan, InputChatSubmitWorld, LoadMyClan, LoadedMyClan,
      LoadedSuggestClan, LoadedSuggestClanForList, RequestedJoinClan, RequestedJoinClanError, CreatedClan, LeaveClan,
      KickClan, ConfirmJoinRequest, ConfirmJoinRequestError, LoadClanInvite, LoadedClanInvite, LoadedClanInfo,
      AcceptClanInvitation, AcceptedClanInvitation, RejectClanInvitation, RejectedClanInvitation, MyClanRequest,
      ClanInvitation, PlayerInfo, GrantViceMaster, RevokeViceMaster, GrantMaster, LoadListClanTopWorld,
      LoadedListClanTopWorld, EditedClan, ClanMember, ClanInfo, RequestItem, DonateRequest, CSDonate, SCDonate,
      DonateLog, DonateNotify, DonateQueue, ShowButtonRequestChat, ChangeTopChat, ChangeBottomChat, ChangeMedal };
  enum class LoadMailBox { LoadedMailBox, ChangeNewMailNumber };
  enum class SyncData { NoSync, SyncFromClientToServer, SyncFromServerToClient, StopCoroutineWait };
  enum class LoadProfile { LoadProfile, LoadProfileLocal, LoadedProfile, RefreshAvatar, LoadListFriends,
      LoadedListFriends, LoadFriendshipStatus, LoadFriendRequest, LoadFollow, LoadedFriendRequest, LoadedFollow,
      RequestFriend, FollowFriend, UnfollowFriend, LoadFriendshipStats, Unfriend };
  enum class InvitePopup { ShowInviteButton, PressInviteButton, ShowInvitePopup };
  enum class LoginFacebook { LoggedFacebook, CheckFriends };
  enum class ChangeProperties { UpdatePlayerInfo, DisconnectFromServer, ChangeVipPoint, ChangeVip };
  enum class PopupExtra { GoToPVP, DisablePopupExtra };
  enum class WatchVideo { WatchVideo };
  enum class GloryChest { CloseSelectLevel, TournamentInfo, TournamentClaim, LoadTournamentInfo };
  enum class PVP { StartGamePVP, InvitePVP, InvitePVPConfirm, SessionRewardedInfo, SessionRewardedClaim, CoopRoomInfo,
      CSCoopPVPInvite, SCCoopPVPInvite, CSCoopPvPConfirm, SCCoopPvPConfirm, CSCoopPvPReady, SCCoopPvPReady,
      CSCoopPvPOut, SCCoopPvPOut, CSCoopPvPDied, SCCoopPvPDied, StartGamePVP2v2, SCCoopPvPRematch,
      CoopPvPTournamentInfo, CoopPvPSeasonRewardedInfo, CoopPvPSeasonRewardedClaim, CoopPvPEnemyDie };
  enum class UIHome { SetTurnOnTeamSCClientConfig, GiftCode };
  enum class Tournament { MegaTournament, MegaTournamentInfo, MegaTournamentClaim, MegaTournamentUnlockBonus,
      RefreshSelected };
  enum class SelectLevelEvent { SelectLvEvent, SelectLvEventInfo, SelectLvEventTicket };
  enum class Shop { MyShop, ShopReset, ShopBuyItem };
  enum class RandomShop { MyRandomShop, RandomShopReset, RandomShopBuyItem };
  enum class RoyaltyPack { BuyRoyaltyPack, GetRoyaltyPackInfo, RoyaltyPackOpenChest };
  enum class UDP { ActiveSkill2v2, AddPowerUp };
  enum class TeamMail { ClickContent, SentMail };
  enum class ClanWar { ClanWarChooseAirCraft, ClanWarGetInfo, ClanwarLiveInfo, ClanwarHistory, ClanwarHistoryDetail,
      ClanwarLoadedClanInfo, ClanwarGetRune, ClanwarGetContributor, ClanWarStartCollectionLevel, ClanWarStartKillBoss,
      ClanWarTakeDamage, ClanWarLevelComplete, ClanWarJoin, ClanWarWeekReward, ClanWarSeasonReward };
  // clang-format on

  // Where a reward came from, and keys of popups.
  static constexpr const char *VIDEO_GIFT = "video_gift", *GLORY_CHEST = "glory_chest", *POPUP_MAIL = "popup_mail",
                              *POPUP_TOURNAMENT = "popup_tournament", *PVP_REWARD = "pvp_reward",
                              *GIFT_CODE = "gift_code", *CLAN_DONATE = "clan_donate",
                              *CLAN_SHOP_BUY_ITEM = "clan_shop_buy_item",
                              *PROMOTE_EVENT_NAME = "promote_event_ver1_drone6",
                              *POPUP_TOURNAMENT_2V2 = "popup_tournament_2v2";
};
