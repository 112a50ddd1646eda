#pragma once
#include "game/enemies/enemy_collision_base.h"
#include "game/enemies/enemy_hp_bar.h"

class CheckEnemyInScene;

// The hit box of any enemy: a hit lowers hit points and shows the bar; the last one, or the dead zone, ends the enemy.
// Special kinds override only who owns the hit points, what a hit costs and shows, or what breaking means.
class EnemyCollision : public EnemyCollisionBase {
 public:
  Ref<EnemyHPbar> enemyHpBarIns;  // by default that of the generic enemy on the same object

  void OnCreated() override;
  void OnContact(Collider& other) override;

  void TakeDamage(int damage, bool fromServer) override;
  void LaserOnOnLaserHitTriggeredEnemy(int laserPower) override;
  void Pool_EffectDie() override;

  FIELDS_AND(EnemyCollisionBase, enemyHpBarIns)

 protected:
  struct HitPoints {
    int& left;
    int full;
  };

  virtual HitPoints hitPoints();
  virtual int Loss(int damage) const { return damage; }
  // After a hit that it survives.
  virtual void ShowHit();
  // After each hit that leaves it no hit points.
  virtual void Break(bool fromServer);

  Ref<Zorvik::BaseEnemy> enemyObj;  // on this object or above it

 private:
  Ref<CheckEnemyInScene> checkEnemyInScene;  // without one, lasers also hurt it outside the screen
  Ref<Tinted> spr;                           // what lights up: its own picture, or else that of the first child
};

// The hit box of a part with hit points of its own, which are full whenever its object is activated.
class EnemyPartCollision : public EnemyCollision {
 public:
  int currentHP = 0;

  void OnEnabled() override { Refill(); }

 protected:
  // As data says them; a level that makes the enemy tougher multiplies them.
  virtual int FullHitPoints() const = 0;
  void Refill() { currentHP = hitPoints().full; }
  HitPoints hitPoints() override;
  void ShowHit() override;
};

// The hit box of a shield or of an enemy that can't be shot down. It swallows shots and loses nothing; its enemy still
// ends in the dead zone.
class EnemyArmour : public EnemyCollisionBase {
 public:
  void OnContact(Collider& other) override;
  void TakeDamage(int, bool) override {}
  void LaserOnOnLaserHitTriggeredEnemy(int) override {}
};
