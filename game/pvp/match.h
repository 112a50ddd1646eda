#pragma once
#include <algorithm>
#include <cstdint>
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
  // The same for an invitation that the player accepts, or sends to this other player. It counts from the server's yes
  // on, which is its answer or a room with that player, whichever comes first.
  static void Propose(int32_t kind, int32_t stake, const std::string& other);
  static void Agree();
  static void Withdraw() { proposed.reset(); }
  // Whether an answer that names this player can be about the invitation. Some name nobody.
  static bool HasProposedTo(const std::string& other);
  // The player looks for a match, or has asked for one. After leaving the search or a match, rooms are ignored until
  // then. An invitation that was accepted before and never answered no longer counts.
  static void Await();

  // ---- its room

  // A room has opened for a duel, or a tournament's, with this opponent; or for two against two. The results of the
  // last match are forgotten. Each returns false if the room isn't for this player: another match is on, or the player
  // has left. A room may serve again for a rematch once the server has ruled.
  static bool OpenDuel(const std::string& roomId, const std::string& opponent);
  static bool OpenPair(const std::string& roomId);
  // The fight begins for this stake. Returns false if it had begun, or if there is no room.
  static bool Begin(int64_t stake);
  // The same, and takes the stake.
  static bool Start();
  // The part of a stake named by the server that was really taken: gold may have been spent before the start, or
  // another stake chosen. Only that is paid back, or doubled.
  static int64_t Taken(int64_t stake) { return std::clamp<int64_t>(stake, 0, taken); }
  // The server has ruled (CachePvp::MyResult): pays the stake back, twice for a win, and counts the quests.
  static void Settle();
  // The match is over. Returns whether the fight had begun, and so whether the stake was taken.
  static bool Close();
  // The player has left, or lost the connection. Nothing is taken or paid any more.
  static void Forfeit();
  // The same for a room that was still filling. It may be joined again once the server knows that the player has left:
  // it has said so, or the line was lost.
  static void Forfeit(const std::string& roomId);
  static void ForgetLeftRoom();
  // The time is over without a ruling, and the player goes on. A late one still pays, except during the next search.
  static void StopWaitingForRuling();
  // Whether there is a room that the server has yet to rule on.
  static bool IsOn() { return stage == Stage::Open || stage == Stage::Started; }
  static bool HasBegun() { return stage == Stage::Started; }
  // Whether the last room was for two against two, which has messages of its own.
  static bool IsPair() { return isPair; }
  // Whether a message is about the present room. Some name none.
  static bool IsIn(const std::string& roomId) { return IsOn() && IsNamed(roomId); }
  static bool CanBeRuled(const std::string& roomId);
  static bool HasLeft(const std::string& roomId);
  static bool IsAwaited() { return isAwaited; }

  // The player's rank before the ruling.
  static Mp::Pvp::PlayerLevel rankBefore;

 private:
  enum class Stage { Ruled, Left, Overdue, Open, Started };
  struct Proposal {
    int32_t kind, stake;
    std::string other;
  };
  static bool IsNamed(const std::string& roomId) { return roomId.empty() || roomId == room; }
  static bool CanOpen(const std::string& roomId) { return !IsOn() && isAwaited && !HasLeft(roomId); }
  static void Open(const std::string& roomId, int32_t kind);

  static inline Stage stage = Stage::Ruled;
  static inline std::string room;       // the last one
  static inline std::string leftRoom;   // one that was still filling
  static inline int32_t leftLogin = 0;  // the number of the log-in in which the player left it
  static inline int32_t stake_ = 0;     // of the present match, whatever is chosen for the next one
  static inline int64_t taken = 0;      // of the stake, at the start of the last match
  static inline std::optional<Proposal> proposed;
  static inline bool isAwaited = true, isPair = false;

  ACCOUNT_STATICS(stage, room, leftRoom, leftLogin, stake_, taken, proposed, isAwaited, isPair)
};
