#pragma once
#include "engine/draw/tinted.h"
#include "engine/object/behaviour.h"

enum class Outcome;
namespace Zorvik {
class BaseEnemy;
}

struct SCClanWarTakeDamage;

// The hit box of an enemy or boss: it is on the object with the enemy's collider, and decides what a contact does. A
// subclass owns the hit points: its TakeDamage lowers them, shows the hit, starts the death once, and calls the base
// version last. Its OnContact calls HandleContact first.
class EnemyCollisionBase : public Behaviour {
 public:
  Ref<Zorvik::BaseEnemy> baseEnemy;  // by default the one on the same object

  void OnEnabled() override;
  void OnDisabled() override;
  void OnContact(Collider& other) override { HandleContact(other); }

  virtual void OnClanWarTakeDamage(const SCClanWarTakeDamage& reply);
  virtual void HandleContact(Collider& other);
  // All damage to an enemy goes through here. A hit reported by the partner in a match (fromServer) is not sent back.
  virtual void TakeDamage(int damage, bool fromServer);
  virtual void LaserOnOnLaserHitTriggeredEnemy(int laserPower);
  virtual void Pool_EffectTriggerBullet(SceneObject& bullet);
  virtual void Pool_EffectTriggerBurstShot(SceneObject& bullet);
  virtual void Pool_EffectDie() {}

  // Flashes the sprite briefly.
  void PoolExplosiveSmall(Ref<Tinted> sprite);

  // Whether hits count now: not after the level has ended, nor while it is paused.
  static bool LevelIsOn();

  FIELDS(baseEnemy)

 protected:
  void Follow(Outcome step, Collider& other);

  bool isTriggerWing2SmallBird = false;  // one bird has just hurt it; others only spark

 private:
  Ref<Tinted> sprAnim;  // the sprite that flashed last
};

// Points to the hit box that takes the damage of a continuous contact with this collider, such as a laser's.
class EnemyCollisionManager : public Behaviour {
 public:
  Ref<EnemyCollisionBase> enemyCollisionBase;
  FIELDS(enemyCollisionBase)
};
