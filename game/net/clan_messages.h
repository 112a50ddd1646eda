#pragma once
#include "game/net/message.h"
#include "game/net/records/clan.h"
#include "game/net/records/clan_war.h"
#include "game/net/records/social.h"

// Clans, the chat rooms, and the cards that members give each other. Replies are posted on the event bus under
// EventName::Clan. The bodies of OnData that open popups or change the player's cards stand in game/clans.

// ---- chat

struct CSClanJoinChat : CSMessage {
  static constexpr int32_t TYPE_JOIN_ROOM_CLAN = 0, TYPE_JOIN_ROOM_WORLD = 1, TYPE_JOIN_ROOM_FRIEND = 2,
                           TYPE_JOIN_ROOM_LOCAL = 3;
  int32_t type = TYPE_JOIN_ROOM_CLAN;
  CLIENT_MESSAGE("clan_join_chat", TYPE_JOIN_ROOM_CLAN, TYPE_JOIN_ROOM_WORLD, TYPE_JOIN_ROOM_FRIEND,
                 TYPE_JOIN_ROOM_LOCAL, type)
};
// Posted as LoadChat, or as LoadedChatError if it failed.
struct SCClanJoinChat : SCMessage {
  int32_t type = 0;
  std::vector<Chat> histories;  // the oldest line first
  SERVER_MESSAGE("clan_join_chat", type, histories)
};

struct CSClanLeaveChat : CSMessage {
  static constexpr int32_t TYPE_JOIN_ROOM_CLAN = 0, TYPE_JOIN_ROOM_WORLD = 1, TYPE_JOIN_ROOM_FRIEND = 2,
                           TYPE_JOIN_ROOM_LOCAL = 3;
  int32_t type = TYPE_JOIN_ROOM_CLAN;
  CLIENT_MESSAGE("clan_leave_chat", TYPE_JOIN_ROOM_CLAN, TYPE_JOIN_ROOM_WORLD, TYPE_JOIN_ROOM_FRIEND,
                 TYPE_JOIN_ROOM_LOCAL, type)
};
struct SCClanLeaveChat : SCMessage {
  int32_t type = 0;
  SERVER_MESSAGE("clan_leave_chat", type)
};

// A line, with its forbidden words masked.
struct CSClanChat : CSMessage {
  CSClanChat(int32_t type, const std::string& content);
  static constexpr int32_t CHAT_CLAN = 0, CHAT_WORLD = 1, CHAT_FRIEND = 2, CHAT_LOCAL = 3;
  int32_t type;
  std::string content;
  CLIENT_MESSAGE("clan_chat", CHAT_CLAN, CHAT_WORLD, CHAT_FRIEND, CHAT_LOCAL, type, content)
};
// A push to everybody in the room, the sender included.
struct SCClanChat : SCMessage {
  std::optional<Chat> chat;
  SERVER_MESSAGE("clan_chat", chat)
};

// ---- finding and founding clans

struct CSMyClan : CSMessage {
  CLIENT_MESSAGE("my_clan")
};
// The player's clan, if there is one, and what its war has earned. Also a push.
struct SCMyClan : SCMessage {
  std::optional<ClanInfo> info;
  std::optional<RankBattleReward> rankBattleReward;
  std::optional<ContributionReward> contributionReward;
  std::optional<ClanWarHistoryInfo> history;
  SERVER_MESSAGE("my_clan", info, rankBattleReward, contributionReward, history)
};

struct CSClanInfo : CSMessage {
  int64_t id = 0;
  CLIENT_MESSAGE("clan_info", id)
};
struct SCClanInfo : SCMessage {
  std::optional<ClanInfo> info;
  SERVER_MESSAGE("clan_info", info)
};

struct CSClanMember : CSMessage {
  int64_t clanId = 0;
  CLIENT_MESSAGE("clan_member", clanId)
};
struct SCClanMember : SCMessage {
  int64_t clanId = 0;
  std::vector<Mp::Pvp::Player> members;
  SERVER_MESSAGE("clan_member", clanId, members)
};

struct CSClanSearch : CSMessage {
  std::string name;
  CLIENT_MESSAGE("clan_search", name)
};
struct SCClanSearch : SCMessage {
  std::vector<ClanInfo> clans;
  SERVER_MESSAGE("clan_search", clans)
};

struct CSClanSuggestion : CSMessage {
  CLIENT_MESSAGE("clan_list_suggest")
};
struct SCClanSuggestion : SCMessage {
  static constexpr int32_t JOINED_CLAN = 2;
  std::vector<ClanInfo> clans;
  SERVER_MESSAGE("clan_list_suggest", JOINED_CLAN, clans)
};

struct CSClanTopWorld : CSMessage {
  CLIENT_MESSAGE("clan_list_top_world")
};
struct SCClanListTopWorld : SCMessage {
  std::vector<ClanInfo> clans;
  SERVER_MESSAGE("clan_list_top_world", clans)
};

struct CSClanCreate : CSMessage {
  int32_t avatar = 0;
  std::string name;
  int32_t type = 0, requiredLevel = 0;
  CLIENT_ORDER("clan_create", SCClanCreate, avatar, name, type, requiredLevel)
};
struct SCClanCreate : SCMessage {
  static constexpr int32_t JOINED_CLAN = 2, NOT_ENOUGHT_GEM = 3, NOT_ENOUGHT_LEVEL = 4, NAME_IS_EMPTY = 5,
                           LENGTH_NAME_INVALID = 6;
  std::optional<ClanInfo> info;
  SERVER_MESSAGE("clan_create", JOINED_CLAN, NOT_ENOUGHT_GEM, NOT_ENOUGHT_LEVEL, NAME_IS_EMPTY, LENGTH_NAME_INVALID,
                 info)
};

struct CSClanEdit : CSMessage {
  int64_t id = 0;
  std::string name;
  int32_t avatar = 0, type = 0, requiredLevel = 0;
  CLIENT_ORDER("clan_edit", SCClanEdit, id, name, avatar, type, requiredLevel)
};
struct SCClanEdit : SCMessage {
  static constexpr int32_t CLAN_NOT_EXIST = 10, NOT_A_MASTER_CLAN = 14;
  std::optional<ClanInfo> info;
  SERVER_MESSAGE("clan_edit", CLAN_NOT_EXIST, NOT_A_MASTER_CLAN, info)
};

// ---- joining: requests of players, and invitations of clans

struct CSClanJoinRequest : CSMessage {
  int64_t id = 0;
  CLIENT_ORDER_ABOUT(id, "clan_join_request", SCClanJoinRequest, id)
};
struct SCClanJoinRequest : SCMessage {
  int64_t id = 0;
  static constexpr int32_t JOINED_CLAN = 3, JOIN_REQUEST_EXISTED = 4, CLAN_NOT_EXIST = 10, CLAN_FULL_MEMBER = 11,
                           NOT_ENOUGH_LEVEL = 20;
  SERVER_MESSAGE("clan_join_request", id, JOINED_CLAN, JOIN_REQUEST_EXISTED, CLAN_NOT_EXIST, CLAN_FULL_MEMBER,
                 NOT_ENOUGH_LEVEL)
};

// The clans that the player has asked.
struct CSMyClanRequest : CSMessage {
  CLIENT_MESSAGE("my_clan_request")
};
struct SCMyClanRequest : SCMessage {
  std::vector<ClanInfo> clans;
  SERVER_MESSAGE("my_clan_request", clans)
};

// The players who have asked the clan.
struct CSClanMemberRequest : CSMessage {
  int64_t clanId = 0;
  CLIENT_MESSAGE("clan_member_request", clanId)
};
struct SCClanMemberRequest : SCMessage {
  static constexpr int32_t CLAN_NOT_FOUND = 2, UNAUTHORITY = 3;
  std::vector<Mp::Pvp::Player> players;
  SERVER_MESSAGE("clan_member_request", CLAN_NOT_FOUND, UNAUTHORITY, players)
};

// Posted as ConfirmJoinRequest, or as ConfirmJoinRequestError if it failed.
struct CSClanConfirmJoinRequest : CSMessage {
  static constexpr int32_t ACCEPT = 0, REJECT = 1;
  int32_t action = ACCEPT;
  std::string code;
  CLIENT_ORDER_ABOUT(code, "clan_confirm_join_request", SCClanConfirmJoinRequest, ACCEPT, REJECT, action, code)
};
struct SCClanConfirmJoinRequest : SCMessage {
  static constexpr int32_t ACCEPT = 0, REJECT = 1;
  int32_t action = ACCEPT;
  std::string code;
  SERVER_MESSAGE("clan_confirm_join_request", ACCEPT, REJECT, action, code)
};

// Invites a player.
struct CSClanInvitation : CSMessage {
  std::string member;
  CLIENT_ORDER_ABOUT(member, "clan_invitation", SCClanInvitation, member)
};
struct SCClanInvitation : SCMessage {
  static constexpr int32_t NOT_IN_CLAN = 2, IS_MEMBER = 4, MEMBER_HAS_CLAN = 5, MEMBER_NOT_EXIST = 7,
                           CLAN_NOT_EXIST = 10, FULL_MEMBER = 11, UNAUTHORITY = 12;
  std::string member;
  SERVER_MESSAGE("clan_invitation", NOT_IN_CLAN, IS_MEMBER, MEMBER_HAS_CLAN, MEMBER_NOT_EXIST, CLAN_NOT_EXIST,
                 FULL_MEMBER, UNAUTHORITY, member)
};

// The clans that have invited the player.
struct CSMyClanInvitation : CSMessage {
  CLIENT_MESSAGE("my_clan_invitation")
};
struct SCMyClanInvitation : SCMessage {
  std::vector<ClanInfo> clans;
  SERVER_MESSAGE("my_clan_invitation", clans)
};

struct CSClanInvitationAccept : CSMessage {
  int64_t clanId = 0;
  CLIENT_ORDER("clan_invitation_accept", SCClanInvitationAccept, clanId)
};
struct SCClanInvitationAccept : SCMessage {
  static constexpr int32_t INVITATION_NOT_EXIST = 2, CLAN_NOT_FOUND = 3, FULL_MEMBER = 4, JOINED_CLAN = 5;
  SERVER_MESSAGE("clan_invitation_accept", INVITATION_NOT_EXIST, CLAN_NOT_FOUND, FULL_MEMBER, JOINED_CLAN)
};

struct CSClanInvitationReject : CSMessage {
  int64_t clanId = 0;
  CLIENT_ORDER_ABOUT(clanId, "clan_invitation_reject", SCClanInvitationReject, clanId)
};
struct SCClanInvitationReject : SCMessage {
  int64_t clanId = 0;
  SERVER_MESSAGE("clan_invitation_reject", clanId)
};

// ---- roles and mail. `member` is a player's code.

struct CSClanGrantMaster : CSMessage {
  std::string member;
  CLIENT_ORDER_ABOUT(member, "clan_grant_master", SCClanGrantMaster, member)
};
struct SCClanGrantMaster : SCMessage {
  std::string member;
  SERVER_MESSAGE("clan_grant_master", member)
};

struct CSClanGrantViceMaster : CSMessage {
  std::string member;
  CLIENT_ORDER_ABOUT(member, "clan_grant_vice_master", SCClanGrantViceMaster, member)
};
struct SCClanGrantViceMaster : SCMessage {
  std::string member;
  SERVER_MESSAGE("clan_grant_vice_master", member)
};

struct CSClanRevokeViceMaster : CSMessage {
  std::string member;
  CLIENT_ORDER_ABOUT(member, "clan_revoke_vice_master", SCClanRevokeViceMaster, member)
};
struct SCClanRevokeViceMaster : SCMessage {
  std::string member;
  SERVER_MESSAGE("clan_revoke_vice_master", member)
};

struct CSClanKickMember : CSMessage {
  std::string member;
  CLIENT_ORDER_ABOUT(member, "clan_kick_member", SCClanKickMember, member)
};
struct SCClanKickMember : SCMessage {
  static constexpr int32_t CLAN_NOT_EXIST = 10, UNAUTHORITY = 12, NOT_CLAN_MEMBER = 13;
  std::string member;
  SERVER_MESSAGE("clan_kick_member", CLAN_NOT_EXIST, UNAUTHORITY, NOT_CLAN_MEMBER, member)
};

struct CSClanLeave : CSMessage {
  CLIENT_ORDER("clan_leave", SCClanLeave)
};
struct SCClanLeave : SCMessage {
  static constexpr int32_t CLAN_NOT_EXIST = 10, NOT_A_MEMBER = 13, GRANT_MASTER_BEFORE_LEAVE = 16;
  SERVER_MESSAGE("clan_leave", CLAN_NOT_EXIST, NOT_A_MEMBER, GRANT_MASTER_BEFORE_LEAVE)
};

// Sends one of six fixed texts to members.
struct CSClanMailNotify : CSMessage {
  static constexpr int32_t TYPE_ENCOURAGE = 1, TYPE_WARNING = 2, TYPE_THREAT = 3, TYPE_TEAM_MISSION = 4,
                           TYPE_POST_WAR_BOOST = 5, TYPE_WAR_NOTIFY = 6;
  int32_t type = TYPE_ENCOURAGE;
  std::vector<std::string> members;
  CLIENT_ORDER("clan_mail_notify", SCClanMailNotify, TYPE_ENCOURAGE, TYPE_WARNING, TYPE_THREAT, TYPE_TEAM_MISSION,
               TYPE_POST_WAR_BOOST, TYPE_WAR_NOTIFY, type, members)
};
struct SCClanMailNotify : SCMessage {
  static constexpr int32_t STATUS_UNAUTHORITY = 12;
  SERVER_MESSAGE("clan_mail_notify", STATUS_UNAUTHORITY)
};

// ---- cards for members. `planeId` and `cardType` are TormekMail's card keys.

struct CSDonateRequest : CSMessage {
  int32_t planeId = 0;
  CLIENT_ORDER("donate_request", SCDonateRequest, planeId)
};
struct SCDonateRequest : SCMessage {
  int32_t NOT_JOINED_CLAN = 2, DUPLICATED_REQUEST = 3;
  int32_t planeId = 0;
  SERVER_MESSAGE("donate_request", NOT_JOINED_CLAN, DUPLICATED_REQUEST, planeId)
};

// Gives a card to the request in a line of the chat.
struct CSDonate : CSMessage {
  std::string chatId;
  CLIENT_ORDER_ABOUT(chatId, "donate", SCDonate, chatId)
};
struct SCDonate : SCMessage {
  static constexpr int32_t NOT_EXIST = 2, EXPIRED = 3, FULLY = 4, NOT_ENOUNGH_QUOTA = 5, DUPLICATE = 6;
  std::string chatId;
  int32_t planeId = 0;
  int32_t medal = 0;           // the clan medals that the player has now
  int32_t incrementMedal = 0;  // those earned by this card
  SERVER_MESSAGE("donate", NOT_EXIST, EXPIRED, FULLY, NOT_ENOUNGH_QUOTA, DUPLICATE, chatId, planeId, medal,
                 incrementMedal)
};

// A push: cards for the player.
struct SCDonateCardQueue : SCMessage {
  std::string chatId;
  int32_t cardType = 0, cardAmount = 0;
  bool realTime = false;  // whether the player is in the clan's room
  SERVER_MESSAGE("donate_card_queue", chatId, cardType, cardAmount, realTime)
};

// The open requests, and who has given cards.
struct CSDonateLog : CSMessage {
  int64_t clanId = 0;
  CLIENT_MESSAGE("donate_log", clanId)
};
struct SCDonateLog : SCMessage {
  std::vector<ClanDonateData> logs;
  SERVER_MESSAGE("donate_log", logs)
};

// A push: a request in the chat is new, has changed or is gone.
struct SCDonateNotify : SCMessage {
  static constexpr int32_t ACTION_INSERT = 1, ACTION_UPDATE = 2, ACTION_DELETE = 3;
  std::string id;  // of the line
  int32_t action = 0;
  std::optional<Chat> data;
  SERVER_MESSAGE("donate_notify", ACTION_INSERT, ACTION_UPDATE, ACTION_DELETE, id, action, data)
};

// ---- the clan's tournament. Replies are posted under EventName::GloryChest.

struct CSTournamentInfo : CSMessage {
  CLIENT_MESSAGE("clan_tournament_info")
};
struct SCTournamentInfo : SCMessage {
  static constexpr int32_t CLAN_NOT_EXIST = 10;
  int64_t remainTime = 0;  // seconds
  bool endTournament = false, rewarded = false, canReward = false;
  std::optional<ClanAchievement> achievement;
  std::vector<Chest> chests;
  std::optional<ClanInfo> clanInfo;
  std::optional<Chest> chest;  // the one that the clan has reached
  SERVER_MESSAGE("clan_tournament_info", CLAN_NOT_EXIST, remainTime, endTournament, rewarded, canReward, achievement,
                 chests, clanInfo, chest)
};

struct CSTournamentClaim : CSMessage {
  bool reward = false;  // whether there is one to grant
  CLIENT_ORDER("clan_tournament_claim", SCTournamentClaim, reward)
};
struct SCTournamentClaim : SCMessage {
  std::optional<Chest> chest;
  bool reward = false;
  SERVER_MESSAGE("clan_tournament_claim", chest, reward)
};

// ---- No screen sends the rest.

struct CSClanDestroyJoinRequest : CSMessage {
  CLIENT_ORDER("clan_destroy_join_request", SCClanDestroyJoinRequest)
};
struct SCClanDestroyJoinRequest : SCMessage {
  SERVER_MESSAGE("clan_destroy_join_request")
};

struct CSClanListInvitation : CSMessage {
  CLIENT_MESSAGE("clan_list_invitation")
};
struct SCClanListInvitation : SCMessage {
  static constexpr int32_t HAS_UNAUTHORITY = 2;
  std::vector<Mp::Pvp::Player> players;
  SERVER_MESSAGE("clan_list_invitation", HAS_UNAUTHORITY, players)
};
