#pragma once
#include "engine/input/hand.h"

class PlayerInit;

// A scripted player who keeps below the enemies and avoids what would hit him soon, no faster than people do. It shows
// whether a fight is fair.
class Dodger {
 public:
  Dodger(Hand& hand, PlayerInit& player) : hand_(hand), player_(player) {}

  // Plays on for so many seconds, and returns how many lives that cost.
  int Play(double seconds);

 private:
  // Where to fly next, in units a second.
  Vec2 Choose() const;

  Hand& hand_;
  PlayerInit& player_;
};
