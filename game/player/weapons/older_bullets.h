#pragma once
#include "engine/ui/tweens.h"
#include "game/enemies/patterns/zelb_bullet.h"

// A bullet that grows as it flies, and is reset for its next use.
class BulletPlayerScale : public Behaviour {
 public:
  void OnEnabled() override;
  void OnDisabled() override { object().SetLocalScale(sizeStart); }

  FIELDS(tweenScaleBullet, sizeStart)

 private:
  Ref<TweenScale> tweenScaleBullet;
  Vec2 sizeStart{1, 1};
};

// A bullet of the guns whose strength comes from the upgrade shop.
class BulletPlayerController : public Behaviour {
 public:
  enum class TypeBullet {
    MainWeapon,
    MissileHoming,
    Laser,
    WindSlash,
    WingMan1Galting,
    WingMan2AutoGalting,
    SecondaryWeaponBurstShot,
    SecondaryWeaponChainsaw,
    Wingman4DouleGalting,
    WingMan5HomingMissile,
    SecondaryWeaponSuperSonic,
    MainWeaponScale
  };

  TypeBullet typeBullet = TypeBullet::MainWeapon;
  int power = 0;

  // Takes its power as the shop has it now.
  void SetValueStart();
  void Despawn();

  void OnCreated() override;
  void OnEnabled() override { SetValueStart(); }
  void OnContact(Collider& other) override;

  FIELDS(typeBullet, power, scaleWindSlash)

 private:
  Ref<ZelbBullet> zelbBulletIns;
  Ref<TweenScale> scaleWindSlash;
};
