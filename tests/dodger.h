#pragma once
#include <climits>
#include <deque>
#include <random>
#include <unordered_map>
#include <vector>

#include "engine/input/hand.h"
#include "engine/world/contacts.h"

namespace Zorvik {
class BaseEnemy;
}
class PlayerInit;
struct LevelBalance;

// What a player can't do. The defaults are those of a machine that sees everything at once and never errs. A unit is
// about a centimetre of a phone's screen.
struct Limits {
  double reaction = 0;      // it acts on the screen as it was so many seconds ago
  double interval = 0.3;    // seconds between its decisions
  float misjudging = 0;     // the spread of the velocities that it sees, as a share of their speed
  float topSpeed = 3.5f;    // of its finger, in units a second
  float scatter = 0;        // the spread of a stroke's end, as a share of its length
  int attention = INT_MAX;  // it minds so many of the nearest bullets and enemies; lines are too large to overlook
};

// People answer a sight in 200 to 250 ms, or in 350 if they must choose, correct a movement three to five times a
// second, misjudge a speed by 5 to 10 %, follow four or five things (more if they see figures in them), and end a quick
// stroke of 2 cm after about 0.3 s and 2 mm from its aim.
constexpr Limits kBeginner{0.35, 0.3, 0.12f, 5, 0.16f, 4};
constexpr Limits kRegular{0.28, 0.25, 0.08f, 7, 0.11f, 6};
constexpr Limits kSkilled{0.22, 0.18, 0.05f, 9, 0.07f, 10};

// A scripted player that stays below the enemies, catches pick-ups and dodges what would hit it soon: bullets, enemies,
// beams and the lines that warn of them. Without limits it shows whether a fight is fair, with them how hard it is.
class Dodger {
 public:
  Dodger(Hand& hand, PlayerInit& player, Limits limits = {}, unsigned seed = 1)
      : hand_(hand), player_(player), limits_(limits), luck_(seed) {}

  // Gives the first ship an upgrade level, and the rank that goes with it. Call it before the level opens.
  static void TakeShip(int level);
  // Selects the ship and the wingmen that a level is made for.
  static void TakeShip(const LevelBalance& balance);

  // Where a ship must fly to hurt an enemy: below the nearest of its parts that can be shot off, else below its middle.
  static float ColumnToHit(const Zorvik::BaseEnemy& enemy, float present);

  // Plays on for so many seconds, and returns how many lives that cost.
  int Play(double seconds);
  // Seconds since it had anything to dodge in the lower half of the screen.
  double quiet() const { return time_ - lastDanger_; }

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
  struct Sight {
    std::vector<Danger> dangers;  // where it expects them when it acts
    float column;                 // where it wants to be
  };

  Sight Look();
  std::vector<Danger> DangersInSight();
  // The danger with the velocities that follow from where the same thing was at the last look.
  Danger Tracked(const Behaviour& thing, Danger danger);
  void AddLines(std::vector<Danger>& dangers);
  // As straight pieces. `before` is where its owner was at the last look: a circle may grow or turn.
  void AddCurve(std::vector<Danger>& dangers, const Transform& now, const Transform& before,
                const std::vector<Vec2>& points, float radius) const;
  void RememberFlashedWarnings();
  // Where to fly next, in units a second.
  Vec2 Choose(const Sight& sight) const;
  // The vector with a random error in each axis, whose spread is this share of its length.
  Vec2 Blurred(Vec2 exact, float share);

  Hand& hand_;
  PlayerInit& player_;
  Limits limits_;
  std::mt19937 luck_;         // its own, so that its errors leave the game's random numbers alone
  std::deque<Sight> sights_;  // not yet acted on
  std::unordered_map<const Behaviour*, Danger> seen_, seenBefore_;         // at this look and the one before
  std::unordered_map<const Behaviour*, Transform> places_, placesBefore_;  // of curves, likewise
  std::vector<Remembered> remembered_;
  double time_ = 0, lastDanger_ = 0;
};
