#pragma once
#include "engine/world/collider.h"
#include "engine/world/layers.h"
#include "game/enemies/base_enemy.h"
#include "game/enemies/enemy_collision_base.h"
#include "game/frame/game_context.h"
#include "game/player/craft/all_player_manager.h"
#include "game/player/craft/player_init.h"
#include "game/player/ships/aircraft.h"
#include "game/state/cache_game.h"
#include "game/state/craft_entry.h"
#include "tests/play.h"

// A target that counts the damage it takes.
class Target : public EnemyCollisionBase {
 public:
  int hits = 0, damage = 0;
  void TakeDamage(int taken, bool) override { ++hits, damage += taken; }
  void LaserOnOnLaserHitTriggeredEnemy(int power) override { TakeDamage(power, false); }
};

// A play with the player's craft in an empty level.
class ShipTest : public Play {
 protected:
  ShipTest() {
    GameContext::modeGamePlay = GameContext::ModeGamePlay::Campaign;
    CacheGame::SetSpeedPlayer(0);
    Fly(AircraftTypeEnum::BataFD, Rank::C, 0);
  }

  static void Fly(AircraftTypeEnum type, Rank rank, int level) {
    CacheGame::SetSpaceShipUserSelected(int(type));
    CacheGame::SetSpaceShipRank(type, int(rank));
    CacheGame::SetSpaceShipLevel(type, level);
  }

  // Takes a wingman or a wing along.
  static void Take(CraftEntry craft, Rank rank, int level, WingmanPosType place = WingmanPosType::LeftWingman) {
    craft.SetRank(rank);
    craft.SetLevel(level);
    craft.Equip(place);
  }

  // A level in which the ship has arrived and follows the finger.
  void Arrive() {
    Open("Ship");
    hand.Wait(3);
  }

  static PlayerInit& Player() { return *AllPlayerManager::LocalPlayer(); }
  static Aircraft& Ship() { return *Player().Aircraft(); }

  // Something with this tag lies on the ship from now on.
  static Ref<SceneObject> Touch(const char* tag, const char* layer, Vec2 offset = {}) {
    auto thing = SceneObject::Make("thing");
    thing->SetTag(tag);
    thing->SetLayer(LayerNumber(layer));
    thing->SetPosition(Ship().position() + offset);
    thing->Add<CircleCollider>();
    return thing;
  }

  static Ref<Target> MakeTarget(Vec2 position, float radius) {
    auto enemy = SceneObject::Make("target");
    enemy->SetTag("Enemy");
    enemy->SetLayer(LayerNumber("Enemy"));
    enemy->SetPosition(position);
    auto target = enemy->Add<Target>();
    enemy->Add<EnemyCollisionManager>()->enemyCollisionBase = target;
    enemy->Add<CircleCollider>()->radius = radius;
    return target;
  }
};
