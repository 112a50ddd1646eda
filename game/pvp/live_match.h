#pragma once
#include <array>
#include <string>

#include "game/net/records/player.h"

struct CoopPvPRoomData;
namespace Mp::Pvp {
struct PlayerResult;
struct RoomInfo;
}  // namespace Mp::Pvp

// A match that others are fighting, as the live scores show it. It is made of either kind of room: one with two players
// or one with two teams of two.
struct LiveMatch {
  struct Pilot {
    Mp::Pvp::Player player;  // without a code: nobody has this seat
    std::string ship;        // its picture
    bool hasLeft = false;
  };
  struct Side {
    std::array<Pilot, 2> pilots;  // in a duel only the first
    int64_t score = 0;
    bool hasWon = false;
  };

  std::string id;
  bool isOver = false, isDraw = false;
  int64_t secondsLeft = 0;
  std::array<Side, 2> sides;

  explicit LiveMatch(const Mp::Pvp::RoomInfo& room);
  explicit LiveMatch(const CoopPvPRoomData& room);

  // Takes the time, the scores and the marks of a later state of the room. Who plays stays as it was.
  void Update(const Mp::Pvp::RoomInfo& room);
  void Update(const CoopPvPRoomData& room);

 private:
  void UpdatePlayer(const Mp::Pvp::PlayerResult& result);
};
