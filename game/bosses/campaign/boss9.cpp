// Medusa: an aimed gun, two feelers, a centre gun, and side guns whose bullets split. The aimed gun and the centre gun
// fire other patterns in the damaged form.
#include "engine/data/random.h"
#include "engine/object/statics.h"
#include "game/bosses/boss_bullets.h"
#include "game/bosses/boss_weapon.h"

class Boss9Action : public BossAction {
 public:
  void ShootTargetDuoi(int timeDelay) { Repeat(isShootTargetDuoi, timeDelay, boss9TargetGun); }
  void ShootRau(int timeDelay) { Repeat(isShootRau, timeDelay, boss9MainWeanponRau); }
  void ShootMainWeanponCenter(int timeDelay) { Repeat(isShootMainWeanponCenter, timeDelay, boss9MainWeanponCenter); }
  void ShootMainWeanponLeftRight(int timeDelay) {
    Repeat(isShootMainWeanponLeftRight, timeDelay, boss9MainWeanponLeftRight);
  }

  FIELDS_AND(BossAction, boss9TargetGun, boss9MainWeanponRau, boss9MainWeanponCenter, boss9MainWeanponLeftRight)
  OPERATIONS_AND(BossAction, ShootTargetDuoi, ShootRau, ShootMainWeanponCenter, ShootMainWeanponLeftRight)

 private:
  Ref<BossWeapon> boss9TargetGun, boss9MainWeanponRau, boss9MainWeanponCenter, boss9MainWeanponLeftRight;
  bool isShootTargetDuoi = false, isShootRau = false;
  bool isShootMainWeanponCenter = false, isShootMainWeanponLeftRight = false;
};
COMPONENT(Boss9Action)

BOSS_WEAPON(Boss9TargetGun, .windUp = 1.36f, .tidy = 1)
BOSS_WEAPON(Boss9MainWeanponRau, .windUp = 2, .stop = 0.3f)
BOSS_WEAPON(Boss9MainWeanponCenter)

class Boss9MainWeanponLeftRight : public BossWeapon {
 public:
  // The pattern, 1 or 2, into which all bullets split until the next volley.
  static inline int tyleShootRandomInBullet = 0;
  STATICS(tyleShootRandomInBullet)

  Boss9MainWeanponLeftRight() : BossWeapon({.windUp = 0.6f, .tidy = 0.6f}) {}

 private:
  void OnFire() override { tyleShootRandomInBullet = Random::Through(1, 2); }
};
COMPONENT(Boss9MainWeanponLeftRight)

// A bullet of the side guns.
class Boss9BulletX2 : public BurstingBullet {
  size_t Choose() const override { return size_t(Boss9MainWeanponLeftRight::tyleShootRandomInBullet - 1); }
};
COMPONENT(Boss9BulletX2)
