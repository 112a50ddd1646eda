// Behemoth: a main gun that halts the boss, homing missiles that leave burning clouds, and a head gun.
#include "engine/draw/particles.h"
#include "game/bosses/boss_bullets.h"
#include "game/bosses/boss_weapon.h"
#include "game/frame/effect_despawn_base.h"

class Boss2Action : public BossAction {
 public:
  bool boss2Pausing = false;  // the main gun holds the path

  void Restart() override {
    BossAction::Restart();
    boss2Pausing = false;
  }

  void ShootMainWeapon(int timeDelay) { Repeat(isShootMainWeapon, timeDelay, boss2MainWeanponGun); }
  void ShootMissile(int timeDelay) { Repeat(isShootMissile, timeDelay, boss2MissileGun); }
  void ShootMainWeaponHead(int timeDelay) { Repeat(isShootMainWeaponHead, timeDelay, boss2MainWeanponHead); }

  FIELDS_AND(BossAction, boss2MainWeanponGun, boss2MissileGun, boss2MainWeanponHead)
  OPERATIONS_AND(BossAction, ShootMainWeapon, ShootMissile, ShootMainWeaponHead)

 private:
  Ref<BossWeapon> boss2MainWeanponGun, boss2MissileGun, boss2MainWeanponHead;
  bool isShootMainWeapon = false, isShootMissile = false, isShootMainWeaponHead = false;
};
COMPONENT(Boss2Action)

BOSS_WEAPON(Boss2MainWeanponHead, .windUp = 2, .stop = 0.6f)

// The boss stands still from the first shot until 1 s after the last.
class Boss2MainWeanponGun : public BossWeapon {
 public:
  Boss2MainWeanponGun() : BossWeapon({.windUp = 2.8f, .tidy = 1}) {}

 private:
  void OnFire() override {
    boss().pathMover()->Pause(0);
    boss<Boss2Action>().boss2Pausing = true;
  }
  void OnRest() override {
    boss().pathMover()->Resume();
    boss<Boss2Action>().boss2Pausing = false;
  }
};
COMPONENT(Boss2MainWeanponGun)

// Halts the boss for the launch, unless the main gun holds the path already.
class Boss2MissileGun : public BossWeapon {
 public:
  Boss2MissileGun() : BossWeapon({.windUp = 0.1f, .shoot = 0.36f}) {}

 private:
  void OnFire() override {
    if (!boss<Boss2Action>().boss2Pausing) boss().pathMover()->Pause(0);
  }
  void OnRest() override {
    if (!boss<Boss2Action>().boss2Pausing) boss().pathMover()->Resume();
  }
};
COMPONENT(Boss2MissileGun)

class CtrlMissileBoss2 : public MissileSalvo {
 public:
  void OnFirstFrame() override {
    if (boss2MissileGunIns) boss2MissileGunIns->timeShoot = timeDelayResumeMove;
  }

  FIELDS_AND(MissileSalvo, effectStep1Gun, boss2MissileGunIns, numMissile, timeDelayResumeMove)

 private:
  float MissileCount() const override { return numMissile; }
  void OnLaunched(bool) override {
    if (effectStep1Gun) effectStep1Gun->Play();
  }

  Ref<Particles> effectStep1Gun;  // flashes with each missile
  Ref<Boss2MissileGun> boss2MissileGunIns;
  float numMissile = 1;
  float timeDelayResumeMove = 1;  // how long that gun halts the boss
};
COMPONENT(CtrlMissileBoss2)

// The cloud that a missile leaves. It hurts by its tag.
struct Boss2MissileExplosion : EffectDespawnBase {
  Boss2MissileExplosion() { timeDespawn = 4.5f; }
};
COMPONENT(Boss2MissileExplosion)
