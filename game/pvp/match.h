#pragma once
#include <string>
#include <utility>

#include "game/state/account_memory.h"

namespace Mp::Pvp {
struct PlayerLevel;
}

// What a match changes in the saved game. The server's messages call these; each acts once for a room, however often
// its message comes. The result screen only shows what has been settled.
class Match {
 public:
  // A room has opened. The results of the last match are forgotten. Returns false if the room is known already.
  static bool Open(const std::string& roomId);
  // The fight begins. Returns false if it had begun, or if there is no room.
  static bool Begin();
  // The same, and takes the stake.
  static bool Start();
  // The server has ruled (CachePvp::MyResult): pays the stake back, twice for a win, and counts the quests.
  static void Settle();
  // The match is over. Returns whether the fight had begun, and so whether the stake was taken.
  static bool Close() { return std::exchange(stage, Stage::Over) == Stage::Started; }
  // The player has left, or lost the connection. Nothing is taken or paid any more.
  static void Forfeit() { stage = Stage::Over; }
  // Whether there is a room that the server has yet to rule on.
  static bool IsOn() { return stage != Stage::Over; }
  static bool IsIn(const std::string& roomId) { return IsOn() && roomId == room; }
  // Whether a message is about another room than the last one. Some name none.
  static bool IsOther(const std::string& roomId) { return !roomId.empty() && !room.empty() && roomId != room; }
  // Whether the last match was in this room, and is over.
  static bool WasIn(const std::string& roomId) { return !IsOn() && !roomId.empty() && roomId == room; }

  // The player's rank before the ruling.
  static Mp::Pvp::PlayerLevel rankBefore;

 private:
  enum class Stage { Over, Open, Started };
  static inline Stage stage = Stage::Over;
  static inline std::string room;  // the last one

  ACCOUNT_STATICS(stage, room)
};
