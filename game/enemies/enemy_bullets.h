#pragma once
#include <vector>

#include "engine/ui/tweens.h"
#include "game/enemies/enemy_change_gun.h"
#include "game/enemies/enemy_collision.h"

// Bullets of enemies that do more than fly.

// Pulses in size.
class BulletEnemyController : public Behaviour {
 public:
  enum class TypeEnemyBullet { MainWeapon, EchGreen };  // only the latter pulses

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

  // Never the same set twice in a row.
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

// The hit box of a bullet that can be shot down; it lies on a child of the bullet, beside the enemy that holds its hit
// points.
class BulletHealthCollision : public EnemyCollision {
 public:
  void OnEnabled() override;
  void TakeDamage(int damage, bool fromServer) override;
};

// A pause in a gun's list that tells its listeners, a while after it was asked to, that it is time to clean up.
class DeActiveBulletSlyte4 : public ZelbBaseShot {
 public:
  void Shot() override {}
  void DeActive();
  OPERATIONS_AND(ZelbBaseShot, DeActive)

 protected:
  bool Aim(int, ZelbFlight&) override { return false; }
};
