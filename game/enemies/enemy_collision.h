#pragma once
#include "game/enemies/enemy_collision_base.h"

class CheckEnemyInScene;
class EnemyAction2017;

// The hit box of a generic enemy.
class EnemyCollision : public EnemyCollisionBase {
 public:
  void OnCreated() override;
  void OnContact(Collider& other) override;

  void TakeDamage(int damage, bool fromServer) override;
  void LaserOnOnLaserHitTriggeredEnemy(int laserPower) override;
  void Pool_EffectDie() override;

 protected:
  Ref<EnemyAction2017> enemyObj;
  Ref<CheckEnemyInScene> checkEnemyInScene;
  Ref<Tinted> spr;  // the picture of the first child, which lights up when it is hit
};
