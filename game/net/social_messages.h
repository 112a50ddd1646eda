#pragma once
#include "game/net/message.h"
#include "game/net/records/mail.h"
#include "game/net/records/social.h"

// Friends, profiles, leaderboards and mail. Replies are posted on the event bus whatever their status, most of them
// under EventName::LoadProfile.

// ---- friends and follows

struct CSMyFriends : CSMessage {
  CLIENT_MESSAGE("my_friends")
};
struct SCMyFriends : SCMessage {
  int32_t total = 0;
  std::vector<Mp::Pvp::Player> players;
  SERVER_MESSAGE("my_friends", total, players)
};

// The players who want to be friends.
struct CSMyRequests : CSMessage {
  CLIENT_MESSAGE("my_requests")
};
struct SCMyRequests : SCMessage {
  int32_t total = 0;
  std::vector<Mp::Pvp::Player> players;
  SERVER_MESSAGE("my_requests", total, players)
};

struct CSMyFollows : CSMessage {
  CLIENT_MESSAGE("my_follows")
};
struct SCMyFollow : SCMessage {
  int32_t total = 0;
  std::vector<Mp::Pvp::Player> players;
  SERVER_MESSAGE("my_follows", total, players)
};

struct CSRequestFriend : CSMessage {
  static constexpr int32_t REQUEST = 0, ACCEPT = 1, REJECT = 2;
  int32_t type = REQUEST;
  std::string code;
  CLIENT_ORDER_ABOUT(code, "request_friend", SCRequestFriend, REQUEST, ACCEPT, REJECT, type, code)
};
struct SCRequestFriend : SCMessage {
  static constexpr int32_t ERROR_CODE_WAS_FRIEND = 21, ERROR_CODE_DUPLICATE_REQUEST = 22, BE_FRIEND = 23;
  int32_t type = 0;
  std::string code;
  SERVER_MESSAGE("request_friend", ERROR_CODE_WAS_FRIEND, ERROR_CODE_DUPLICATE_REQUEST, BE_FRIEND, type, code)
};

struct CSUnFriend : CSMessage {
  std::string code;
  CLIENT_ORDER_ABOUT(code, "unfriend", SCUnFriend, code)
};
struct SCUnFriend : SCMessage {
  std::string code;
  SERVER_MESSAGE("unfriend", code)
};

struct CSFollow : CSMessage {
  static constexpr int32_t FOLLOW = 0, UNFOLLOW = 1;
  int32_t type = FOLLOW;
  std::string code;
  CLIENT_ORDER_ABOUT(code, "follow", SCFollow, FOLLOW, UNFOLLOW, type, code)
};
struct SCFollow : SCMessage {
  static constexpr int32_t ERROR_FOLLOW_MY_SEFL = 20;
  int32_t type = 0;
  std::string code;
  SERVER_MESSAGE("follow", ERROR_FOLLOW_MY_SEFL, type, code)
};

// The counts of a player's friends and follows. Only the own ones are kept.
struct CSFriendshipStats : CSMessage {
  std::string code;
  CLIENT_MESSAGE("stats_friendship", code)
};
struct SCFriendshipStats : SCMessage {
  std::string code;
  std::optional<FriendshipStats> friendshipStats;
  SERVER_MESSAGE("stats_friendship", code, friendshipStats)
};

struct CSFriendshipStatus : CSMessage {
  std::string code;
  CLIENT_MESSAGE("friendship_status", code)
};
struct SCFriendshipStatus : SCMessage {
  std::optional<FriendshipStatus> friendshipStatus;
  SERVER_MESSAGE("friendship_status", friendshipStatus)
};

// Tells the server who of the social network's friends plays too.
struct CSFacebookFriends : CSMessage {
  std::string facebookIds;  // a JSON list
  CLIENT_MESSAGE("facebook_friends", facebookIds)
};
struct SCFacebookFriends : SCMessage {
  SERVER_MESSAGE("facebook_friends")
};

// ---- players and leaderboards

// Looks up a player by code.
struct CSPlayerInfo : CSMessage {
  std::string code;
  CLIENT_MESSAGE("player_info", code)
};
struct SCPlayerInfo : SCMessage {
  std::optional<Mp::Pvp::Player> player;
  SERVER_MESSAGE("player_info", player)
};

// Types 0 to 2 are one against one, 3 to 5 the campaign, 6 to 8 the mega tournament, 9 to 11 two against two; in each
// group the world, the own country and the social network's friends.
struct CSLeaderboard : CSMessage {
  int32_t type = 0;
  CLIENT_MESSAGE("leaderboard", type)
};
struct SCLeaderboard : SCMessage {
  std::optional<Mp::Pvp::Leaderboard> leaderboard;
  SERVER_MESSAGE("leaderboard", leaderboard)
};

// ---- mail

struct CSMail : CSMessage {
  CLIENT_MESSAGE("tormek_mail")
};
struct SCMail : SCMessage {
  std::vector<Mail> listMailbox;  // the newest first
  int32_t type = 0;               // 1: a push, which the player has not asked for
  SERVER_MESSAGE("tormek_mail", listMailbox, type)
};

// Announces one more mail.
struct SCNewMailNotify : SCMessage {
  SERVER_MESSAGE("new_mail_notify")
};
struct SCNewMailNumber : SCMessage {
  int32_t numMail = 0;
  SERVER_MESSAGE("new_mail_num", numMail)
};

// A message to the makers of the game.
struct CSMailToServer : CSMessage {
  std::string content;
  CLIENT_MESSAGE("feedback_to_system", content)
};

// ---- The server knows the rest, but no screen sends them, and their replies are only logged.

struct CSAppCenterFriends : CSMessage {
  std::string ids;
  CLIENT_MESSAGE("app_center_friends", ids)
};
struct SCAppCenterFriends : SCMessage {
  SERVER_MESSAGE("app_center_friends")
};

struct CSTranslator : CSMessage {
  std::string langFrom, langTo, text;
  CLIENT_MESSAGE("translate", langFrom, langTo, text)
};
struct SCTranslator : SCMessage {
  std::string langFrom, langTo, text;
  SERVER_MESSAGE("translate", langFrom, langTo, text)
};

struct CSPing : CSMessage {
  std::string message;
  CLIENT_MESSAGE("ping_", message)
};
struct SCPong : SCMessage {
  SERVER_MESSAGE("pong_")
};

struct CSRankMe : CSMessage {
  int32_t type = 0;
  CLIENT_MESSAGE("my ranking", type)
};
struct SCRankMe : SCMessage {
  int32_t type = 0, ranking = 0;
  SERVER_MESSAGE("my ranking", type, ranking)
};

struct CSRankings : CSMessage {
  int32_t type = 0, from = 0, to = 0;
  CLIENT_MESSAGE("ranking", type, from, to)
};
struct SCRankings : SCMessage {
  int32_t type = 0;
  std::vector<Mp::Pvp::Player> players;
  SERVER_MESSAGE("ranking", type, players)
};
