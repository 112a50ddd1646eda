// Reaper: lasers that turn together, homing missiles and boomerangs. The damaged form turns the lasers further and
// doubles the missiles.
#include "game/bosses/boss_bullets.h"
#include "game/bosses/boss_laser.h"

// Each weapon runs on its own repeating loop, and the form is not stored in the weapons: the
// missile count and the laser sweep read the boss's damaged flag when they are asked for. The
// missile gun and its salvo controller work as a pair, since the controller reports back to the
// gun when its last missile is away.
class Boss8Action : public BossAction {
 public:
  void ShootLaser(int timeDelay) {
    Repeat(isShootLaser, timeDelay, [this] { boss8LaserGun->ShootLaserStep1(); });
  }
  void ShootMissilleGun(int timeDelay) { Repeat(isShootMissilleGun, timeDelay, boss8MissileGun); }
  void ShootBoomerangGun(int timeDelay) { Repeat(isShootBoomerangGun, timeDelay, boss8BoomerangGun); }

  FIELDS_AND(BossAction, boss8LaserGun, boss8MissileGun, boss8BoomerangGun)
  OPERATIONS_AND(BossAction, ShootLaser, ShootMissilleGun, ShootBoomerangGun)

 private:
  Ref<BossLaserGun> boss8LaserGun;
  Ref<BossWeapon> boss8MissileGun, boss8BoomerangGun;
  bool isShootLaser = false, isShootMissilleGun = false, isShootBoomerangGun = false;
};
COMPONENT(Boss8Action)

BOSS_WEAPON(Boss8BoomerangGun)
BOSS_WEAPON(Boss8MissileGun, .windUp = 0.5f, .tidy = 0.5f)

// One missile, or two in the damaged form; the last one ends the gun's volley.
class CtrlMissileBoss8 : public MissileSalvo {
 public:
  FIELDS_AND(MissileSalvo, boss8MissileGunIns)

 private:
  // Looks for the boss among its parents, so the controller must sit below it in the tree.
  float MissileCount() const override { return object().GetInParents<BossAction>()->bossDamged ? 2 : 1; }
  void OnLaunched(bool last) override {
    // In the damaged form the first of the two launches passes false and leaves the volley
    // running.
    if (last) boss8MissileGunIns->ShootMainWeaponStep3();
  }

  Ref<BossWeapon> boss8MissileGunIns;
};
COMPONENT(CtrlMissileBoss8)

class Boss8LaserGun : public SweepingLaserGun {
 public:
  FIELDS_AND(SweepingLaserGun, laserRotationPhase1, laserRotationPhase2, durationRotationPhase1, durationRotationPhase2)

 private:
  float SweepAngle() const override { return boss().bossDamged ? laserRotationPhase2 : laserRotationPhase1; }
  float SweepSeconds() const override { return boss().bossDamged ? durationRotationPhase2 : durationRotationPhase1; }

  // Unless the template sets the angles, both sweeps have an angle of 0.
  float laserRotationPhase1 = 0, laserRotationPhase2 = 0;
  float durationRotationPhase1 = 1, durationRotationPhase2 = 1;
};
COMPONENT(Boss8LaserGun)
