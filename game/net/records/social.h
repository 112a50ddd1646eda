#pragma once
#include "game/net/records/player.h"

// The records of leaderboards, chats and friends.

namespace Mp::Pvp {

struct Leaderboard {
  int32_t type = 0;              // the ranking that was asked for
  std::optional<Player> player;  // the asking player's own entry
  std::vector<Player> topRanking;
  FIELDS(type, player, topRanking)
};

// A range of a ranking. No message carries it.
struct Rank {
  int32_t myRank = 0, type = 0, from = 0, to = 0;
  std::vector<Player> players;
  FIELDS(myRank, type, from, to, players)
};

// An entry of a ranking. No message carries it.
struct PlayerRanking {
  std::string id, code, name, country, facebookId, avatar;
  int32_t win = 0, lose = 0, exp = 0, medal = 0, gold = 0;
  int64_t levelValue = 0;
  int32_t ranking = 0;
  FIELDS(id, code, name, country, facebookId, avatar, win, lose, exp, medal, gold, levelValue, ranking)

  bool operator==(const PlayerRanking& other) const { return id == other.id; }
};

// Saved keys and the default name of the game kit's older multiplayer client.
struct Const {
  static constexpr const char *KEY_TOKEN = "MultiplayerToken", *KEY_NAME = "MultiplayerName",
                              *KEY_USE_FB = "MultiplayerUseFB", *DEFAULT_NAME = "User";
};

}  // namespace Mp::Pvp

// One line of a chat.
struct Chat {
  static constexpr int32_t CONTENT_TYPE_CHAT = 0, CONTENT_TYPE_DONATE = 1, CONTENT_TYPE_SYSTEM = 2;
  std::string id;
  int32_t type = 0;                                 // 0 clan, 1 world, 3 local
  std::string code, name, facebookId, appCenterId;  // of the sender
  int32_t contentType = CONTENT_TYPE_CHAT;
  std::string content;
  int64_t time = 0;
  bool isDeleted = false;
  FIELDS(CONTENT_TYPE_CHAT, CONTENT_TYPE_DONATE, CONTENT_TYPE_SYSTEM, id, type, code, name, facebookId, appCenterId,
         contentType, content, time, isDeleted)
};

// What the player is to another player.
struct FriendshipStatus {
  std::string code;  // the other player's
  bool isFriend = false, isRequesting = false, isFollowing = false;
  FIELDS(code, isFriend, isRequesting, isFollowing)
};
