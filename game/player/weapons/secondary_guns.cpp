/*
 * Runs a secondary gun in cycles of waiting, warming up and firing, and lets a controller pass
 * start and stop on to the gun in use. Without such a gun both calls do nothing.
 */
#include "game/player/weapons/secondary_guns.h"

#include "game/player/shown.h"

COMPONENT(SecondaryWeaponGunBulletHell)
COMPONENT(SecondaryWeaponShootManager)
COMPONENT(SecondaryWeaponController)

void SecondaryWeaponGunBulletHell::SecondaryWeaponStartShoot() {
  StopRoutines();
  if (mainWeaponZelb) Start(StartShoot());
}

void SecondaryWeaponGunBulletHell::SecondaryWeaponStopShoot() {
  StopRoutines();
  // A shot pattern that has already started is not one of these routines and must be stopped
  // separately.
  if (mainWeaponZelb) mainWeaponZelb->StopShotRoutine();
}

Routine SecondaryWeaponGunBulletHell::StartShoot() {
  for (;;) {
    co_await Seconds(timeDelayShootLoop);
    // Started as its own routine so that the loop does not wait for it: with a delay of 3 and
    // timeHideFx of 1, shots start at 4, 7 and 10 seconds.
    Start(WarmUpAndFire());
  }
}

Routine SecondaryWeaponGunBulletHell::WarmUpAndFire() {
  Shown warmUp(fxBeforeShoot);
  co_await Seconds(timeHideFx);
  mainWeaponZelb->StartShotRoutine();
}

Ref<SecondaryWeaponGun> SecondaryWeaponController::Gun() const {
  return secondaryWeaponUse ? secondaryWeaponUse->Get<SecondaryWeaponShootManager>()->secondaryWeaponGunIns : nullptr;
}

void SecondaryWeaponController::SecondaryWeaponStartShoot() {
  if (auto gun = Gun()) gun->SecondaryWeaponStartShoot();
}

void SecondaryWeaponController::SecondaryWeaponStopShoot() {
  if (auto gun = Gun()) gun->SecondaryWeaponStopShoot();
}
