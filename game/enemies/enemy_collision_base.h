#pragma once
#include "engine/draw/tinted.h"
#include "engine/object/behaviour.h"

enum class Outcome;
namespace Zorvik {
class BaseEnemy;
}

struct SCClanWarTakeDamage;

// The hit box of an enemy or boss: it stands on the object with the enemy's collider and decides what a touch does. Who
// derives from it owns the hit points: its TakeDamage lowers them, shows it, starts the death once, and calls this one
// last. Its own OnContact calls HandleContact first.
class EnemyCollisionBase : public Behaviour {
 public:
  Ref<Zorvik::BaseEnemy> baseEnemy;  // by default the one on the same object

  void OnEnabled() override;
  void OnDisabled() override;
  void OnContact(Collider& other) override { HandleContact(other); }

  virtual void OnClanWarTakeDamage(const SCClanWarTakeDamage& reply);
  virtual void HandleContact(Collider& other);
  // The one way to hurt an enemy. A hit from the partner's side of a match (fromServer) is not reported back to it.
  virtual void TakeDamage(int damage, bool fromServer);
  virtual void LaserOnOnLaserHitTriggeredEnemy(int laserPower);
  virtual void Pool_EffectTriggerBullet(SceneObject& bullet);
  virtual void Pool_EffectTriggerBurstShot(SceneObject& bullet);
  virtual void Pool_EffectDie() {}

  // Lights the picture up for a moment.
  void PoolExplosiveSmall(Ref<Tinted> sprite);

  FIELDS(baseEnemy)

 protected:
  // Whether hits count now: not after the level has ended, nor while it is stopping.
  static bool LevelIsOn();

 private:
  void Follow(Outcome step, Collider& other);

  Ref<Tinted> sprAnim;                   // the picture lit up last
  bool isTriggerWing2SmallBird = false;  // one bird has just hurt it; others only spark
};

// Names the hit box that pays for a lasting touch of its collider, such as a laser's.
class EnemyCollisionManager : public Behaviour {
 public:
  Ref<EnemyCollisionBase> enemyCollisionBase;
  FIELDS(enemyCollisionBase)
};
