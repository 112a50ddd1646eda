#include "tests/dodger.h"

#include <algorithm>
#include <cmath>

#include "engine/world/layers.h"
#include "game/enemies/patterns/zelb_bullet.h"
#include "game/levels/waves/level_manager.h"
#include "game/player/craft/player_init.h"
#include "game/player/ships/aircraft.h"

namespace {

constexpr double kReaction = 0.3, kFrame = 1 / 60.0;
constexpr float kHalfWidth = 3.3f, kLowest = -5.8f, kHighest = 3, kHome = -4;

Vec2 Within(Vec2 place) {
  return {std::clamp(place.x, -kHalfWidth, kHalfWidth), std::clamp(place.y, kLowest, kHighest)};
}

// The risk of flying this way: hits count fully and near misses a little, and both count more the sooner they come.
float Risk(Vec2 from, Vec2 way, const auto& dangers) {
  float risk = 0;
  for (float time = 0.05f; time < 0.8f; time += 0.05f) {
    Vec2 place = Within(from + way * std::min(time, 0.4f));
    for (const auto& each : dangers) {
      float gap = Distance(place, each.at + each.velocity * time) - each.radius;
      if (gap < 0.3f) risk += (gap < 0.05f ? 100 : (0.3f - gap) * 10) * (1 - time);
    }
  }
  return risk;
}

}  // namespace

// Assumes that bullets fly straight, and that enemies keep their velocity since the last look.
std::vector<Dodger::Danger> Dodger::DangersInSight() {
  constexpr float kShip = 0.14f;
  const int bullets = LayerNumber("EnemyBullet"), enemies = LayerNumber("Enemy");
  auto before = std::exchange(seen_, {});
  std::vector<Danger> dangers;
  for (auto& each : Contacts::Overlapping({{-4, -7}, {4, 7}}, 1u << bullets | 1u << enemies)) {
    Vec2 at = seen_[each.Get()] = each->position(), velocity{0, -2};
    if (auto bullet = each->object().GetInParents<ZelbBullet>())
      velocity = bullet->object().up() * bullet->m_speed;
    else if (before.contains(each.Get()))
      velocity = (at - before[each.Get()]) / float(kReaction);
    dangers.push_back({at, velocity, each->radius * each->object().localScale().x + kShip});
  }
  return dangers;
}

Vec2 Dodger::Choose() {
  Vec2 from = player_.Aircraft()->position(), home{from.x, kHome};
  for (BaseEnemy& enemy : LevelManager::aliveEnemy) {
    if (enemy.position().y > kHighest) home.x = enemy.position().x;
  }
  auto dangers = DangersInSight();
  Vec2 best;
  float least = INFINITY;
  for (float speed : {0.f, 1.5f, 3.5f}) {
    for (int direction = 0; direction < 8; ++direction) {
      Vec2 way = Vec2{std::cos(float(direction) * 0.785f), std::sin(float(direction) * 0.785f)} * speed;
      Vec2 away = from + way * 0.4f - home;
      float cost = Risk(from, way, dangers) + std::abs(away.x) * 0.6f + std::abs(away.y) * 0.8f;
      if (cost < least) least = cost, best = way;
    }
  }
  return best;
}

int Dodger::Play(double seconds) {
  int lives = player_.Life();
  for (double time = 0; time < seconds; time += kReaction) {
    Vec2 way = Choose();
    for (double frame = 0; frame < kReaction; frame += kFrame) {
      auto& ship = player_.Aircraft()->object();
      ship.SetPosition(Within(ship.position() + way * float(kFrame)));
      hand_.Wait(kFrame);
    }
  }
  return lives - player_.Life();
}
