#pragma once
#include <unordered_map>
#include <vector>

#include "engine/input/hand.h"
#include "engine/world/contacts.h"

class PlayerInit;

// A scripted player that stays below the enemies and dodges what would hit it soon, no faster than a person could. It
// shows whether a fight is fair.
class Dodger {
 public:
  Dodger(Hand& hand, PlayerInit& player) : hand_(hand), player_(player) {}

  // Plays on for so many seconds, and returns how many lives that cost.
  int Play(double seconds);

 private:
  struct Danger {
    Vec2 at, velocity;
    float radius;
  };

  std::vector<Danger> DangersInSight();
  // Where to fly next, in units a second.
  Vec2 Choose();

  Hand& hand_;
  PlayerInit& player_;
  std::unordered_map<const Collider*, Vec2> seen_;  // the positions at the last look
};
