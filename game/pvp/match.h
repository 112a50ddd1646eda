#pragma once
#include <optional>
#include <string>
#include <utility>

#include "game/state/account_memory.h"

namespace Mp::Pvp {
struct PlayerLevel;
}

// Which match is meant, and what it changes in the saved game. The server's messages call these; each acts once for a
// room, however often its message comes, and what they say about another room changes nothing. The result screen only
// shows what has been settled.
class Match {
 public:
  // ---- the next one

  // Sets the kind and the stake of the next match: CachePvp::typePVP and the saved stake of duels, which nothing else
  // changes. Without a stake that stays.
  static void Choose(int32_t kind, std::optional<int32_t> stake = {});
  // The same for an invitation that the player accepts. It counts from the server's yes on, which is its answer or the
  // room, whichever comes first.
  static void Propose(int32_t kind, int32_t stake);
  static void Agree();
  static void Withdraw() { proposed.reset(); }
  // The player looks for a match, or has asked for one. After leaving the search or a match, rooms are ignored until
  // then.
  static void Await() { isAwaited = true; }

  // ---- its room

  // A room has opened. The results of the last match are forgotten. Returns false if it isn't for this player: another
  // match is on, or the player has left. A room may serve again for a rematch once the server has ruled.
  static bool Open(const std::string& roomId);
  // The fight begins. Returns false if it had begun, or if there is no room.
  static bool Begin();
  // The same, and takes the stake.
  static bool Start();
  // The server has ruled (CachePvp::MyResult): pays the stake back, twice for a win, and counts the quests.
  static void Settle();
  // The match is over. Returns whether the fight had begun, and so whether the stake was taken.
  static bool Close();
  // The player has left, or lost the connection. Nothing is taken or paid any more.
  static void Forfeit();
  // The same for a room that was still filling.
  static void Forfeit(const std::string& roomId);
  // Whether there is a room that the server has yet to rule on.
  static bool IsOn() { return stage == Stage::Open || stage == Stage::Started; }
  // Whether a message is about the present room. Some name none.
  static bool IsIn(const std::string& roomId) { return IsOn() && (roomId.empty() || roomId == room); }
  static bool HasLeft(const std::string& roomId) { return stage == Stage::Left && !roomId.empty() && roomId == room; }
  static bool IsAwaited() { return isAwaited; }

  // The player's rank before the ruling.
  static Mp::Pvp::PlayerLevel rankBefore;

 private:
  enum class Stage { Ruled, Left, Open, Started };
  static inline Stage stage = Stage::Ruled;
  static inline std::string room;    // the last one
  static inline int32_t stake_ = 0;  // of the present match, whatever is chosen for the next one
  static inline std::optional<std::pair<int32_t, int32_t>> proposed;  // kind and stake
  static inline bool isAwaited = true;

  ACCOUNT_STATICS(stage, room, stake_, proposed, isAwaited)
};
