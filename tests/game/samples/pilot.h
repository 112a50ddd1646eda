#pragma once
#include <algorithm>
#include <cmath>
#include <map>

#include "engine/draw/camera.h"
#include "engine/input/hand.h"
#include "engine/world/collider.h"
#include "engine/world/contacts.h"
#include "engine/world/layers.h"
#include "game/enemies/base_enemy.h"

// A scripted finger that steers any ship of the samples: below the nearest enemy, and away from what comes near.
class Pilot {
 public:
  // `lead` is the way from the ship to the finger.
  Pilot(Hand& hand, Ref<SceneObject> ship, Vec2 lead = {}) : hand_(hand), ship_(ship), lead_(lead) {}

  // Plays on until the test holds; says whether it did within so many seconds.
  template <class Test>
  bool PlayUntil(Test done, double atMost) {
    constexpr double kLook = 0.1;
    if (ship_) hand_.Down(Place(finger_ = ship_->position() + lead_));
    for (double time = 0; time < atMost && !done() && ship_; time += kLook) {
      finger_ += Choose() * float(kLook);
      finger_ = {std::clamp(finger_.x, -3.4f, 3.4f), std::clamp(finger_.y, -6.f + lead_.y, 6.f)};
      hand_.MoveTo(Place(finger_), kLook);
    }
    hand_.Up();
    return done();
  }

 private:
  static std::string Place(Vec2 world) {
    Vec2 pixel = Camera::MainView().ToPixels(world);
    return std::to_string(int(pixel.x)) + ',' + std::to_string(int(pixel.y));
  }

  // The velocity whose way is the least dangerous, and among those the one that leads below an enemy.
  Vec2 Choose() {
    struct Danger {
      Vec2 at, velocity;
      float radius;
    };
    std::vector<Danger> dangers;
    std::map<const Collider*, Vec2> seen;
    Vec2 ship = ship_->position();
    float column = 0, nearest = INFINITY;
    uint32_t enemies = 1u << LayerNumber("Enemy"), bullets = 1u << LayerNumber("EnemyBullet");
    for (auto& each : Contacts::Overlapping({{-4, -7}, {4, 6.3f}}, enemies | bullets)) {
      Vec2 at = each->position();
      auto before = seen_.find(&*each);
      Vec2 velocity = before == seen_.end() ? Vec2{0, -2} : (at - before->second) * 10;
      seen[&*each] = at;
      dangers.push_back({at, velocity, each->radius * std::abs(each->object().scale().x) + 0.16f});
      auto enemy = each->object().GetInParents<BaseEnemy>();
      bool isPrey = each->object().layer() == LayerNumber("Enemy") && at.y > ship.y + 1;
      if (enemy && enemy->currentHP > 1'000'000) isPrey = false;  // the body of a battleship
      if (isPrey && std::abs(at.x - ship.x) < nearest) nearest = std::abs(at.x - ship.x), column = at.x;
    }
    seen_ = seen;
    Vec2 best;
    float least = INFINITY;
    for (int way = -1; way < 16; ++way) {
      for (float speed : {2.5f, 6.f}) {
        Vec2 velocity = way < 0 ? Vec2{} : UpAt(float(way) * 22.5f) * speed;
        float risk = 0;
        for (float time = 0.1f; time < 0.9f; time += 0.1f) {
          Vec2 place = ship + velocity * std::min(time, 0.3f);
          if (std::abs(place.x) > 3.3f || place.y < -5.7f || place.y > 0) risk += 5;
          for (const Danger& danger : dangers) {
            float gap = Distance(place, danger.at + danger.velocity * time) - danger.radius;
            if (gap < 0.35f) risk += (gap < 0.08f ? 100 : (0.35f - gap) * 30) * (1 - time);
          }
        }
        Vec2 end = ship + velocity * 0.3f;
        risk += std::abs(end.x - column) + std::abs(end.y + 4.2f) * 0.5f;
        if (risk < least) least = risk, best = velocity;
      }
    }
    return best;
  }

  Hand& hand_;
  Ref<SceneObject> ship_;
  Vec2 lead_, finger_;
  std::map<const Collider*, Vec2> seen_;
};
