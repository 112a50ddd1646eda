#pragma once
#include <vector>

#include "game/enemies/patterns/zelb_shot.h"

// The secondary guns of the older player set-up. The lightning kind stands in lightning.h.

class SecondaryWeaponGun : public Behaviour {
 public:
  virtual void SecondaryWeaponStopShoot() {}
  virtual void SecondaryWeaponStartShoot() {}
};

// Fires its patterns every few seconds, each time after a warm-up effect.
class SecondaryWeaponGunBulletHell : public SecondaryWeaponGun {
 public:
  void SecondaryWeaponStartShoot() override;
  void SecondaryWeaponStopShoot() override;

  FIELDS(mainWeaponZelb, fxBeforeShoot, timeHideFx, timeDelayShootLoop)

 private:
  Routine StartShoot();
  Routine WarmUpAndFire();

  Ref<ZelbShotCtrl> mainWeaponZelb;
  Ref<SceneObject> fxBeforeShoot;  // may be missing
  float timeHideFx = 1;            // seconds of warm-up
  float timeDelayShootLoop = 6;    // seconds from one warm-up to the next
};

// Names the gun of a secondary weapon's object.
class SecondaryWeaponShootManager : public Behaviour {
 public:
  Ref<SecondaryWeaponGun> secondaryWeaponGunIns;
  FIELDS(secondaryWeaponGunIns)
};

// Starts and stops the secondary weapon that the ship uses, if it has one.
class SecondaryWeaponController : public Behaviour {
 public:
  Ref<SceneObject> secondaryWeaponUse;

  void SecondaryWeaponStartShoot();
  void SecondaryWeaponStopShoot();
  void SetSecondaryWeaponStart() {}  // an entry point for scenes, without effect

  FIELDS(secondaryWeaponUse)
  OPERATIONS(SecondaryWeaponStartShoot, SecondaryWeaponStopShoot, SetSecondaryWeaponStart)

 private:
  Ref<SecondaryWeaponGun> Gun() const;
};
