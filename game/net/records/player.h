#pragma once
#include "engine/data/fields.h"

// The server's record of a player, and its parts. In all records a point in time is in milliseconds since 1970. Texts
// that are optional go out as null until the server has filled them.

// A player's membership of a clan.
struct PlayerClan {
  static constexpr int32_t STATE_WAITING_CONFIRM = 0, STATE_ACCEPTED = 1, STATE_REJECTED = -1, STATE_LEAVED = 2,
                           STATE_DESTROYED_JOIN_REQUEST = 3, STATE_KICKED = 4;
  int64_t id = 0;
  std::optional<std::string> name, country;
  int32_t status = STATE_WAITING_CONFIRM;
  int32_t type = 0;  // 0 member, 1 vice master, 2 master
  int64_t score = 0, scoreTournament = 0;
  FIELDS(STATE_WAITING_CONFIRM, STATE_ACCEPTED, STATE_REJECTED, STATE_LEAVED, STATE_DESTROYED_JOIN_REQUEST,
         STATE_KICKED, id, name, country, status, type, score, scoreTournament)
};

struct FriendshipStats {
  int32_t numFriend = 0, numRequested = 0, numFollow = 0, numFollower = 0, numFriendFb = 0;
  FIELDS(numFriend, numRequested, numFollow, numFollower, numFriendFb)
};

// A player's standing in the season of two against two.
struct PvP2vs2SeasonData {
  std::optional<std::string> chestName;  // the tier earned so far
  int32_t score = 0, win = 0, lose = 0;
  FIELDS(chestName, score, win, lose)
};

namespace Mp::Pvp {

// A rank in one kind of match.
struct PlayerLevel {
  std::string code = "BRONZE";
  std::optional<std::string> name;
  int32_t medal = 0, exp = 0, elo = 1000;
  FIELDS(code, name, medal, exp, elo)
};

struct Player {
  int32_t canReceiveNotify = 0;
  std::string code;  // the account's public id, in decimal digits
  std::string name, country, facebookId, appCenterId, avatar;
  int32_t win = 0, lose = 0;
  std::optional<PlayerLevel> playerLevel, megaPlayerLevel, pvp2vs2PlayerLevel;
  std::optional<PlayerClan> playerClan;
  std::optional<FriendshipStats> friendshipStats;
  std::optional<PvP2vs2SeasonData> pvP2vs2SeasonData;
  int32_t medal = 0, gold = 0, diamond = 0, energy = 0;
  int64_t endlessValue = 0;
  int64_t levelValue = 0;  // see PvpUtil::LevelValue
  int32_t ranking = 1, status = 0;
  int64_t createDate = 0, lastUpdate = 0;
  bool offline = false;
  std::string data;    // the rest of the saved game: PlayerDataUtil::PlayerProfileData as JSON
  bool debug = false;  // switches this player's log on
  int32_t vip = 0;     // points, not the level
  int64_t lastDisconnectedDate = 0;
  FIELDS(canReceiveNotify, code, name, country, facebookId, appCenterId, avatar, win, lose, playerLevel,
         megaPlayerLevel, pvp2vs2PlayerLevel, playerClan, friendshipStats, pvP2vs2SeasonData, medal, gold, diamond,
         energy, endlessValue, levelValue, ranking, status, createDate, lastUpdate, offline, data, debug, vip,
         lastDisconnectedDate)

  bool IsOffline() const { return offline; }
  // A game that ends in the tutorial leaves an account that has never been sent a saved game.
  bool HasProgress() const { return !data.empty() && data != "null"; }
  bool operator==(const Player& other) const { return code == other.code; }
};

}  // namespace Mp::Pvp

template <>
struct std::hash<Mp::Pvp::Player> {
  size_t operator()(const Mp::Pvp::Player& player) const { return hash<string>()(player.code); }
};

// An account of the server that is offered in place of the device's own progress.
struct DataSync {
  std::string token;  // empty when the account was found by a social network's id
  Mp::Pvp::Player player;
  bool fromGameCenter = false;  // found by the id of the device's game service
};
