#pragma once
#include "game/net/message.h"
#include "game/net/records/match.h"

// Matches of one against one, and those of the mega tournament, which use the same messages with type 1. The
// constructors and the bodies of OnData stand with the screens in game/pvp.

// ---- the hub

struct CSCanPlayPVP : CSMessage {
  int32_t version = 15;
  CLIENT_MESSAGE("can_play_pvp", version)
};
struct SCCanPlayPVP : SCMessage {
  int64_t timeEndSession = 0;  // seconds left in the season
  SERVER_MESSAGE("can_play_pvp", timeEndSession)
};

// A push: what the last season has earned.
struct SCPvPSessionRewardedInfo : SCMessage {
  int32_t gold = 0, gem = 0, card = 0;
  SERVER_MESSAGE("pvp_session_rewarded_info", gold, gem, card)
};

// ---- finding an opponent

// Building one sends the player's record first.
struct CSFindOpponent : CSMessage {
  CSFindOpponent(int32_t goldBet, int32_t spaceship, int32_t type);
  int32_t goldBet, spaceship, waveCacheIndex = 0;
  std::string waveCacheData;
  static constexpr int32_t TYPE_PVP = 0, TYPE_MEGA = 1, TYPE_2V2 = 2;
  int32_t type;
  CLIENT_MESSAGE("find_opponent", goldBet, spaceship, waveCacheIndex, waveCacheData, TYPE_PVP, TYPE_MEGA, TYPE_2V2,
                 type)
};
struct SCFindOpponent : SCMessage {
  static constexpr int32_t WAITING = 2, TIMEOUT = 3, NOT_ENOUGH_MONEY = 4;
  std::vector<Mp::Pvp::Player> players;
  int32_t timeout = 0;  // seconds
  int32_t winEloPoint = 0, drawEloPoint = 0, loseEloPoint = 0;
  int32_t bet = 0;
  static constexpr int32_t TYPE_PVP = 0, TYPE_MEGA = 1;
  int32_t type = TYPE_PVP;
  SERVER_MESSAGE("find_opponent", WAITING, TIMEOUT, NOT_ENOUGH_MONEY, players, timeout, winEloPoint, drawEloPoint,
                 loseEloPoint, bet, TYPE_PVP, TYPE_MEGA, type)
};

struct CSCancelFindOpponent : CSMessage {
  int32_t type = 0;
  CLIENT_MESSAGE("cancel_find_opponent", type)
};
struct SCCancelFindOpponent : SCMessage {
  static constexpr int32_t TYPE_PVP = 0, TYPE_MEGA = 1;
  int32_t type = TYPE_PVP;
  SERVER_MESSAGE("cancel_find_opponent", TYPE_PVP, TYPE_MEGA, type)
};

// ---- invitations

// A push: another player searches, and offers a match for so much gold.
struct SCOpponentWaitingNotify : SCMessage {
  std::string token;
  std::optional<Mp::Pvp::Player> player;
  static constexpr int32_t FLAG_ON = 0, FLAG_OFF = 1;
  int32_t flag = FLAG_ON;  // FLAG_OFF withdraws the offer
  int32_t gold = 0;
  static constexpr int32_t TYPE_PVP = 0, TYPE_MEGA = 1;
  int32_t type = TYPE_PVP;
  SERVER_MESSAGE("opponent_finding_notify", token, player, FLAG_ON, FLAG_OFF, flag, gold, TYPE_PVP, TYPE_MEGA, type)
};
// Accepting sends the player's record first.
struct CSConfirmOpponentFindingNotify : CSMessage {
  CSConfirmOpponentFindingNotify(int32_t confirm, int32_t gold, std::string token, int32_t spaceship, int32_t type);
  static constexpr int32_t ACCEPT = 0, DENIED = 1;
  int32_t confirm, gold;
  std::string token;
  int32_t spaceship, waveCacheIndex = 0;
  std::string waveCacheData;
  static constexpr int32_t TYPE_PVP = 0, TYPE_MEGA = 1;
  int32_t type;
  CLIENT_MESSAGE("confirm_opponent_finding_notify", ACCEPT, DENIED, confirm, gold, token, spaceship, waveCacheIndex,
                 waveCacheData, TYPE_PVP, TYPE_MEGA, type)
};
struct SCConfirmOpponentFidingNotify : SCMessage {
  static constexpr int32_t RIVAL_BUSY = 2, TIMEOUT = 3, DENIED_SUCCESS = 4, ACCEPT_SUCESS = 5;
  static constexpr int32_t TYPE_PVP = 0, TYPE_MEGA = 1;
  int32_t type = TYPE_PVP;
  SERVER_MESSAGE("confirm_opponent_finding_notify", RIVAL_BUSY, TIMEOUT, DENIED_SUCCESS, ACCEPT_SUCESS, TYPE_PVP,
                 TYPE_MEGA, type)
};

// Challenges a friend.
struct CSPvPInvite : CSMessage {
  std::string code;
  int32_t spaceship = 0, waveCacheIndex = 0;
  std::string waveCacheData;
  CLIENT_MESSAGE("pvp_invite", code, spaceship, waveCacheIndex, waveCacheData)
};
// Goes to both: INVITING to the inviter, INVITED to the friend.
struct SCPvPInvite : SCMessage {
  static constexpr int32_t INVITING = 2, INVITED = 3, OFFLINE = 5, BUSY = 6, PVP_MAINTAIN = 7, DUPLICATE = 8,
                           TIMEOUT = 9;
  int32_t timeout = 0;
  std::optional<Mp::Pvp::Player> player;
  SERVER_MESSAGE("pvp_invite", INVITING, INVITED, OFFLINE, BUSY, PVP_MAINTAIN, DUPLICATE, TIMEOUT, timeout, player)
};
// Accepting sends the player's record first.
struct CSPvPConfirm : CSMessage {
  CSPvPConfirm(std::string code, int32_t confirm, int32_t spaceship, int32_t waveCacheIndex, std::string waveCacheData);
  static constexpr int32_t ACCEPT = 0, DENIED = 1;
  int32_t confirm;
  std::string code;
  int32_t spaceship, waveCacheIndex;
  std::string waveCacheData;
  CLIENT_MESSAGE("pvp_invite_confirm", ACCEPT, DENIED, confirm, code, spaceship, waveCacheIndex, waveCacheData)
};
struct SCPvPConfirm : SCMessage {
  static constexpr int32_t OFFLINE = 3, BUSY = 4, PVP_MAINTAIN = 5, TIMEOUT = 6, DENIDED = 7;
  std::optional<Mp::Pvp::Player> player;
  SERVER_MESSAGE("pvp_invite_confirm", OFFLINE, BUSY, PVP_MAINTAIN, TIMEOUT, DENIDED, player)
};

// ---- the match

// A push: the match is agreed, and the level can load.
struct SCWaitForReady : SCMessage {
  std::string roomId;
  int32_t delayTime = 0, map = 0;
  std::vector<Mp::Pvp::Player> players;
  int32_t playTime = 0;  // seconds
  int32_t waveCacheIndex = 0;
  std::string waveCacheData;
  SERVER_MESSAGE("wait_for_ready", roomId, delayTime, map, players, playTime, waveCacheIndex, waveCacheData)
};

// The own ship has flown in.
struct CSPlayerReady : CSMessage {
  std::optional<std::string> levelZigzagFixedData;
  int32_t levelIndex = 0;
  CLIENT_MESSAGE("player_ready", levelZigzagFixedData, levelIndex)
};
struct SCPlayerReady : SCMessage {
  SERVER_MESSAGE("player_ready")
};

// A push: both are ready.
struct SCStartGame : SCMessage {
  std::string roomId;
  int32_t playTime = 0;
  std::optional<Mp::Pvp::RoomInfo> info;
  SERVER_MESSAGE("start_game", roomId, playTime, info)
};

struct CSScore : CSMessage {
  int32_t score = 0, scoreBonus = 0, wave = -1;
  std::string datas;  // the lives that are left
  CLIENT_MESSAGE("score", score, scoreBonus, wave, datas)
};
struct SCScore : SCMessage {
  static constexpr int32_t INVALID_REQUEST = 2;
  std::string code;
  int32_t score = 0, scoreBonus = 0, wave = 0;
  std::string datas;
  SERVER_MESSAGE("score", INVALID_REQUEST, code, score, scoreBonus, wave, datas)
};

struct CSPlayerDied : CSMessage {
  CLIENT_MESSAGE("player_died")
};
struct SCPlayerDied : SCMessage {
  std::string code;
  SERVER_MESSAGE("player_died", code)
};

// Leaves the match.
struct CSPlayerOut : CSMessage {
  CLIENT_MESSAGE("player_out")
};
struct SCPlayerOut : SCMessage {
  std::optional<Mp::Pvp::Player> player;
  int32_t NOT_LOGGED_IN = 2, NOT_IN_ROOM = 3, OUT_WAIT_FOR_READY_SUCCESS = 4, OUT_START_SUCCESS = 5,
          INVALID_GAME_STATE = 6;
  SERVER_MESSAGE("player_out", player, NOT_LOGGED_IN, NOT_IN_ROOM, OUT_WAIT_FOR_READY_SUCCESS, OUT_START_SUCCESS,
                 INVALID_GAME_STATE)
};

struct SCPVPTimeRemaining : SCMessage {
  int32_t amount = 0;  // seconds
  SERVER_MESSAGE("pvp_time_remaining", amount)
};

struct SCEndGame : SCMessage {
  std::string roomId;
  std::vector<Mp::Pvp::PlayerResult> infos;
  static constexpr int32_t TYPE_PVP = 0, TYPE_MEGA = 1;
  int32_t type = TYPE_PVP;
  SERVER_MESSAGE("end_game", roomId, infos, TYPE_PVP, TYPE_MEGA, type)
};

struct SCRoomDestroy : SCMessage {
  std::string roomId;
  SERVER_MESSAGE("room_destroy", roomId)
};

// ---- No screen sends the rest, and their replies are only logged.

struct CSPlayerExit : CSMessage {
  CLIENT_MESSAGE("player_exit")
};
struct SCPlayerExit : SCMessage {
  std::string code;
  SERVER_MESSAGE("player_exit", code)
};

struct CSPlayerWin : CSMessage {
  CLIENT_MESSAGE("player_win")
};
struct SCPlayerWin : SCMessage {
  SERVER_MESSAGE("player_win")
};

struct SCNetworkProblem : SCMessage {
  std::string token;
  std::optional<Mp::Pvp::RoomInfo> roomInfo;
  SERVER_MESSAGE("network problem", token, roomInfo)
};

struct CSReplay : CSMessage {
  CLIENT_MESSAGE("replay")
};
struct SCReplay : SCMessage {
  std::string code;
  SERVER_MESSAGE("replay", code)
};

struct CSCreateRoom : CSMessage {
  std::string name;
  CLIENT_MESSAGE("create_room", name)
};
struct SCCreateRoom : SCMessage {
  static constexpr int32_t JOINED_ROOM = 2, EXISTED_ROOM = 3;
  SERVER_MESSAGE("create_room", JOINED_ROOM, EXISTED_ROOM)
};

struct CSJoinRoom : CSMessage {
  std::string name;
  CLIENT_MESSAGE("join_room", name)
};
struct SCJoinRoom : SCMessage {
  static constexpr int32_t JOINED_ROOM = 2, NOT_EXIST_ROOM = 3;
  SERVER_MESSAGE("join_room", JOINED_ROOM, NOT_EXIST_ROOM)
};

struct CSLeaveRoom : CSMessage {
  CLIENT_MESSAGE("leave_room")
};
struct SCLeaveRoom : SCMessage {
  static constexpr int32_t NOT_IN_ROOM = 2;
  SERVER_MESSAGE("leave_room", NOT_IN_ROOM)
};
