#pragma once
#include "engine/draw/animator.h"
#include "engine/draw/sprite.h"
#include "game/enemies/enemy_collision.h"

class EnemyAction2017;
class EnemyOngShieldController;

// One of the two cores that hold up a shield. It has hit points of its own; hits on it never reach the enemy.
class EnemyOngShieldElement : public EnemyPartCollision {
 public:
  Ref<EnemyOngShieldController> shieldController;
  int hpShield = 100;
  PictureName sShieldCoreShow, sShieldCoreHide;  // whole and broken
  bool isShieldCoreDie = false;

  // Makes it whole.
  void RestartData();

  FIELDS_AND(EnemyCollision, shieldController, hpShield, sShieldCoreShow, sShieldCoreHide)

 protected:
  int FullHitPoints() const override { return hpShield; }
  void Break(bool fromServer) override;
};

// The shield of the shield-core enemy, on the object with its picture and collider. When both cores are broken it
// drops and the enemy is stunned; afterwards all is whole again.
class EnemyOngShieldController : public Behaviour {
 public:
  Ref<EnemyOngShieldElement> shieldElement1, shieldElement2;
  Ref<Animator> anim;
  float timeStun = 3, timeShootLoop = 3;
  bool isStun = false;

  void OnEnabled() override;

  // Shoots now and every timeShootLoop seconds while it is on screen, until it is stunned.
  void ShootLoop();
  // Starts the stun if both cores are broken.
  void HideShield();

  FIELDS(shieldElement1, shieldElement2, anim, timeStun, timeShootLoop)
  OPERATIONS(ShootLoop)

 private:
  Routine Stun();
  void RaiseShield();
  void SetStunned(bool stunned);

  Ref<EnemyAction2017> enemyOngObj;
  RoutineHandle shooting_;
};

// Marks the side guns of that enemy in data; it does nothing.
class EnemyOngGunLeftRight : public Behaviour {};
