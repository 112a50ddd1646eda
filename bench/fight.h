#pragma once
#include <memory>
#include <vector>

#include "engine/data/vec.h"

// A heavy fight, modelled as circles that fly through the play area and wrap around. Every contestant gets the same
// ones.
struct Flyer {
  enum Kind { kShip, kEnemy, kShot, kBullet } kind;
  Vec2 at, velocity;
  float radius;
};

constexpr Rect kArea{{-3.6f, -6.4f}, {3.6f, 6.4f}};
constexpr float kFrame = 0.02f;  // one physics step

// 40 enemies, 200 shots of the player and so many bullets of the enemies around the ship.
std::vector<Flyer> MakeFight(int bullets);

constexpr Vec2 Wrapped(Vec2 at) {
  Vec2 size = kArea.Size();
  if (at.x < kArea.low.x)
    at.x += size.x;
  else if (at.x > kArea.high.x)
    at.x -= size.x;
  if (at.y < kArea.low.y)
    at.y += size.y;
  else if (at.y > kArea.high.y)
    at.y -= size.y;
  return at;
}

// One implementation under test: it runs the fight frame by frame and counts new contacts. The plain-array one cannot
// tell new contacts from lasting ones.
class Contestant {
 public:
  virtual ~Contestant() = default;
  virtual void Frame() = 0;
  long contacts = 0;
  int drawCalls = 0;
};

std::unique_ptr<Contestant> MakeOurs(const std::vector<Flyer>& fight);
// Our engine, including the preparation of all pictures for drawing.
std::unique_ptr<Contestant> MakeDrawn(const std::vector<Flyer>& fight);
// Only guns that fire, and their bullets.
std::unique_ptr<Contestant> MakeFiring(const std::vector<Flyer>& fight);
std::unique_ptr<Contestant> MakeBox2d(const std::vector<Flyer>& fight);
std::unique_ptr<Contestant> MakeArrays(const std::vector<Flyer>& fight);

// Layers by kind, as content/layers.json has them.
int LayerOf(Flyer::Kind kind);

// The number of allocations since the program began.
long Allocations();
