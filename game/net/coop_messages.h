#pragma once
#include "game/net/message.h"
#include "game/net/records/coop.h"
#include "game/net/records/match.h"
#include "game/net/records/rewards.h"

// Matches of two against two: finding them, invitations, the room and the season. What happens within a match travels
// as datagrams. The constructors and the bodies of OnData that drive screens stand in game/pvp; the other replies are
// posted on the event bus whatever their status, under EventName::PVP.

// ---- finding a match

// Building one introduces the game to the relay and sends the player's record.
struct CSCoopPvPMatching : CSMessage {
  CSCoopPvPMatching(int32_t goldBet, int32_t spaceship);
  int32_t goldBet, spaceship, waveCacheIndex = -1;
  std::string waveCacheData;
  CLIENT_MESSAGE("coop_pvp_matching", goldBet, spaceship, waveCacheIndex, waveCacheData)
};
struct SCCoopPvPMatching : SCMessage {
  static constexpr int32_t STATUS_DUPLICATE_REQUEST = 2;
  SERVER_MESSAGE("coop_pvp_matching", STATUS_DUPLICATE_REQUEST)
};

struct CSCoopPvPStopMatching : CSMessage {
  CLIENT_MESSAGE("coop_pvp_stop_matching")
};
struct SCCoopPvPStopMatching : SCMessage {
  SERVER_MESSAGE("coop_pvp_stop_matching")
};

// ---- invitations

// Asks a friend to join the own team.
struct CSCoopPvPInvite : CSMessage {
  CSCoopPvPInvite(std::string code, int32_t spaceship, int32_t gold);
  std::string code;
  int32_t spaceship, waveCacheIndex = -1;
  std::string waveCacheData;
  int32_t goldBet;
  CLIENT_MESSAGE("coop_pvp_invite", code, spaceship, waveCacheIndex, waveCacheData, goldBet)
};
// Goes to both: INVITING to the inviter, INVITED to the friend.
struct SCCoopPvPInvite : SCMessage {
  static constexpr int32_t INVITING = 2, INVITED = 3, OFFLINE = 5, BUSY = 6, PVP_MAINTAIN = 7, DUPLICATE = 8,
                           TIMEOUT = 9;
  int32_t timeout = 0;
  std::optional<Mp::Pvp::Player> player;
  int32_t goldBet = 0;
  SERVER_MESSAGE("coop_pvp_invite", INVITING, INVITED, OFFLINE, BUSY, PVP_MAINTAIN, DUPLICATE, TIMEOUT, timeout, player,
                 goldBet)
};
// Accepting introduces the game to the relay and sends the player's record first.
struct CSCoopPvPConfirm : CSMessage {
  CSCoopPvPConfirm(int32_t confirm, std::string code, int32_t gold);
  static constexpr int32_t ACCEPT = 0, DENIED = 1;
  std::string code;
  int32_t confirm, goldBet, spaceship = 0, waveCacheIndex = -1;
  std::string waveCacheData;
  CLIENT_MESSAGE("coop_pvp_confirm", ACCEPT, DENIED, code, confirm, goldBet, spaceship, waveCacheIndex, waveCacheData)
};
struct SCCoopPvPConfirm : SCMessage {
  static constexpr int32_t OFFLINE = 3, BUSY = 4, PVP_MAINTAIN = 5, TIMEOUT = 6, DENIDED = 7;
  std::optional<Mp::Pvp::Player> player;
  SERVER_MESSAGE("coop_pvp_confirm", OFFLINE, BUSY, PVP_MAINTAIN, TIMEOUT, DENIDED, player)
};

// A push: a room has free seats.
struct SCCoopPvPNotify : SCMessage {
  std::string roomId;
  static constexpr int32_t FLAG_ON = 0, FLAG_OFF = 1;
  int32_t flag = FLAG_ON;  // FLAG_OFF withdraws the offer
  int32_t gold = 0;
  std::vector<CoopPvPPlayerData> players;
  SERVER_MESSAGE("coop_pvp_notify", roomId, FLAG_ON, FLAG_OFF, flag, gold, players)
};
// Accepting introduces the game to the relay and sends the player's record first.
struct CSCoopPvPNotifyConfirm : CSMessage {
  CSCoopPvPNotifyConfirm(std::string roomId, int32_t confirm, int32_t gold, int32_t spaceship, int32_t waveCacheIndex,
                         std::string waveCacheData);
  std::string roomId;
  static constexpr int32_t ACCEPT = 0, DENIED = 1;
  int32_t confirm, gold, spaceship, waveCacheIndex;
  std::string waveCacheData;
  CLIENT_MESSAGE("coop_pvp_notify_confirm", roomId, ACCEPT, DENIED, confirm, gold, spaceship, waveCacheIndex,
                 waveCacheData)
};
struct SCCoopPvPNotifyConfirm : SCMessage {
  static constexpr int32_t ROOM_NOT_EXIST = 2, DENIED_SUCCESS = 3;
  int32_t confirm = 0;
  SERVER_MESSAGE("coop_pvp_notify_confirm", ROOM_NOT_EXIST, DENIED_SUCCESS, confirm)
};

// ---- the room

// A push, whenever the room changes.
struct SCCoopPvPRoomInfo : SCMessage {
  std::optional<CoopPvPRoomData> data;
  SERVER_MESSAGE("coop_pvp_room_info", data)
};

struct CSCoopPvPPlayerReady : CSMessage {
  CLIENT_MESSAGE("coop_pvp_player_ready")
};
struct SCCoopPvPPlayerReady : SCMessage {
  SERVER_MESSAGE("coop_pvp_player_ready")
};

struct CSCoopPvPPlayerDied : CSMessage {
  CLIENT_MESSAGE("coop_pvp_player_died")
};
struct SCCoopPvPPlayerDied : SCMessage {
  std::string code;
  SERVER_MESSAGE("coop_pvp_player_died", code)
};

struct CSCoopPvPPlayerOut : CSMessage {
  CLIENT_MESSAGE("coop_pvp_player_out")
};
struct SCCoopPvPPlayerOut : SCMessage {
  static constexpr int32_t NOT_LOGGED_IN = 2, NOT_IN_ROOM = 3, OUT_WAIT_FOR_READY_SUCCESS = 4, OUT_START_SUCCESS = 5,
                           INVALID_GAME_STATE = 6;
  std::optional<Mp::Pvp::Player> player;
  SERVER_MESSAGE("coop_pvp_player_out", NOT_LOGGED_IN, NOT_IN_ROOM, OUT_WAIT_FOR_READY_SUCCESS, OUT_START_SUCCESS,
                 INVALID_GAME_STATE, player)
};

struct CSCoopPvPRematch : CSMessage {
  static constexpr int32_t TYPE_NOT_REMATCH = 0, TYPE_REMATCH = 1;
  int32_t type = TYPE_NOT_REMATCH;
  CLIENT_MESSAGE("coop_pvp_rematch", TYPE_NOT_REMATCH, TYPE_REMATCH, type)
};
struct SCCoopPvPRematch : SCMessage {
  std::string code;
  static constexpr int32_t TYPE_NOT_REMATCH = 0, TYPE_REMATCH = 1;
  int32_t type = TYPE_NOT_REMATCH;
  SERVER_MESSAGE("coop_pvp_rematch", code, TYPE_NOT_REMATCH, TYPE_REMATCH, type)
};

// No screen sends this one: deaths travel as datagrams.
struct CSCoopPvPEnemyDie : CSMessage {
  int32_t id = 0, score = 0, hp = 0;
  CLIENT_MESSAGE("coop_pvp_enemy_die", id, score, hp)
};
struct SCCoopPvPEnemyDie : SCMessage {
  int32_t id = 0;
  SERVER_MESSAGE("coop_pvp_enemy_die", id)
};

// ---- the season

struct CSCoopPvPTournamentInfo : CSMessage {
  CLIENT_MESSAGE("coop_pvp_tournament_info")
};
struct SCCoopPvPTournamentInfo : SCMessage {
  std::optional<PvP2vs2TournamentInfo> info;
  SERVER_MESSAGE("coop_pvp_tournament_info", info)
};

// A push: what the last season has earned.
struct SCCoopPvPSeasonRewardedInfo : SCMessage {
  std::vector<PromotionItem> items;
  SERVER_MESSAGE("coop_pvp_season_rewarded_info", items)
};
