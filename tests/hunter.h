#pragma once
#include <algorithm>
#include <map>

#include "game/levels/waves/level_manager.h"
#include "game/player/craft/all_player_manager.h"
#include "game/player/craft/player_init.h"
#include "game/player/ships/aircraft.h"
#include "tests/dodger.h"

// A scripted player whose ship is invulnerable and flies below its prey, as fast as a finger moves.
class Hunter {
 public:
  // Whether a ship can fly below this place and shoot at it, on the smallest screen.
  static bool IsInReach(Vec2 at) { return std::abs(at.x) < 3.5f && at.y > -4.5f && at.y < 6.4f; }
  static bool CanBeShot(const BaseEnemy& enemy) { return enemy.object().tag() != "Hazzard"; }

  // Moves the ship for one frame of this length.
  void Steer(float seconds) {
    constexpr float kSpeed = 14;
    Aircraft& ship = *AllPlayerManager::LocalPlayer()->Aircraft();
    ship.aircraftIsReloading = true;
    const BaseEnemy* prey = Prey();
    if (!prey) return;
    hunted_[prey->uid] += seconds;
    Vec2 place{Dodger::ColumnToHit(*prey, ship.position().x), std::clamp(prey->position().y - 2.5f, -5.8f, -2.f)};
    Vec2 way = place - ship.position();
    ship.SetPosition(ship.position() + way * std::min(kSpeed * seconds / std::max(way.Length(), 0.01f), 1.f));
  }

 private:
  // The enemy within reach that came first. One that has withstood a second of fire waits until no other is left.
  const BaseEnemy* Prey() {
    const BaseEnemy* tough = nullptr;
    for (BaseEnemy& enemy : LevelManager::aliveEnemy) {
      if (!CanBeShot(enemy) || !IsInReach(enemy.position())) continue;
      if (hunted_[enemy.uid] < 1) return &enemy;
      if (!tough) tough = &enemy;
    }
    return tough;
  }

  std::map<int, float> hunted_;  // seconds, by uid
};
