#pragma once
#include <unordered_map>
#include <vector>

#include "engine/input/hand.h"
#include "engine/world/contacts.h"

namespace Zorvik {
class BaseEnemy;
}
class PlayerInit;
struct LevelBalance;

// A scripted player that stays below the enemies, catches pick-ups and dodges what would hit it soon, no faster than a
// person could: bullets, enemies, beams and the lines that warn of them. It shows whether a fight is fair.
class Dodger {
 public:
  Dodger(Hand& hand, PlayerInit& player) : hand_(hand), player_(player) {}

  // Gives the first ship an upgrade level, and the rank that goes with it. Call it before the level opens.
  static void TakeShip(int level);
  // Selects the ship and the wingmen that a level is made for.
  static void TakeShip(const LevelBalance& balance);

  // Where a ship must fly to hurt an enemy: below the nearest of its parts that can be shot off, else below its middle.
  static float ColumnToHit(const Zorvik::BaseEnemy& enemy, float present);

  // Plays on for so many seconds, and returns how many lives that cost.
  int Play(double seconds);

 private:
  // A circle, or with `along` a thick line from `at` on, whose far end may move otherwise than its start.
  struct Danger {
    Vec2 at, velocity;
    float radius = 0;
    Vec2 along, alongVelocity;
    bool isWarning = false;  // it does no harm yet, so it may be crossed
    float widening = 0;      // a wedge has so much more radius at its far end

    float GapTo(Vec2 place, float inSeconds) const;
  };
  struct Remembered {
    Danger danger;
    double until;
  };

  std::vector<Danger> DangersInSight();
  // The danger with the velocities that follow from where the same thing was at the last look.
  Danger Tracked(const Behaviour& thing, Danger danger);
  void AddLines(std::vector<Danger>& dangers);
  void RememberFlashedWarnings();
  // Where to fly next, in units a second.
  Vec2 Choose();

  Hand& hand_;
  PlayerInit& player_;
  std::unordered_map<const Behaviour*, Danger> seen_, seenBefore_;  // at this look and the one before
  std::vector<Remembered> remembered_;
  double time_ = 0;
};
