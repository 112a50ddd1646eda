#pragma once
#include <vector>

#include "engine/ui/tweens.h"
#include "game/enemies/enemy_change_gun.h"
#include "game/enemies/enemy_collision.h"

// Bullets of enemies that do more than fly.

// Pulses in size.
class BulletEnemyController : public Behaviour {
 public:
  enum class TypeEnemyBullet { MainWeapon, EchGreen };  // only EchGreen pulses

  void OnEnabled() override;
  void OnDisabled() override;

  TypeEnemyBullet typeEnemyBullet = TypeEnemyBullet::MainWeapon;
  Ref<TweenScale> tweenScaleEchGreen;
  FIELDS(typeEnemyBullet, tweenScaleEchGreen)
};

// Stops after a moment, spins, fires one of its sets of guns and vanishes.
class BulletEnemy_307BolantoaController : public Behaviour {
 public:
  using TypeGunMainWeapon = TypeGunEnemy;

  void OnEnabled() override { Start(SetShootFromBullet()); }
  void OnDisabled() override;

  // Picks a random set of guns, never the same one twice in a row.
  void GetTypeGunToShoot();
  void ShootMainWeaponStep3();
  void FinishTweenShootMainWeapon() { StopShootMainWeapon(); }
  void StopShootMainWeapon();

  Ref<TweenRotation> tweenBulletRotation;
  std::vector<TypeGunMainWeapon> listTypeGun;
  FIELDS(tweenBulletRotation, listTypeGun)
  OPERATIONS(ShootMainWeaponStep3, FinishTweenShootMainWeapon, StopShootMainWeapon)

 private:
  Routine SetShootFromBullet();

  int valueChooseOld = 0;
};

// Splits into one of its patterns.
class Bullet_EnemyW10_SplitshotAlien : public Behaviour {
 public:
  void OnEnabled() override { Start(SetShootFromBullet()); }
  void OnDisabled() override { StopMainWeapon(); }
  void StopMainWeapon();

  std::vector<Ref<ZelbShotCtrl>> gunCtrlListUse;
  FIELDS(gunCtrlListUse)

 private:
  Routine SetShootFromBullet();
};

// Bends towards the ship for a moment, then flies straight on.
class BulletHomingPlayer : public Behaviour {
 public:
  void OnEnabled() override;
  void OnFrame() override;

  float timeFollow = 1;
  float speed = 90;  // degrees a second
  FIELDS(timeFollow, speed)

 private:
  Ref<SceneObject> target;
  float followed_ = 0;
};

// The hit box of a bullet that can be shot down. It is on a child of the bullet, with the enemy component that holds
// the hit points.
class BulletHealthCollision : public EnemyCollision {
 public:
  void OnEnabled() override;

 protected:
  void ShowHit() override;
  void Break(bool fromServer) override;
};

// A pattern that fires nothing: a while after it is started, it raises its event so that listeners can clean up.
class DeActiveBulletSlyte4 : public ZelbBaseShot {
 public:
  void Shot() override {}
  void DeActive();
  OPERATIONS_AND(ZelbBaseShot, DeActive)

 protected:
  bool Aim(int, ZelbFlight&) override { return false; }
};
