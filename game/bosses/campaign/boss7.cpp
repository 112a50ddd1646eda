// Hammerhead: a centre gun, a pair of side guns and a head gun, each on a loop of its own.
#include "game/bosses/boss_weapon.h"

class Boss7Action : public BossAction {
 public:
  void ShootMainWeaponCenter(int timeDelay) { Repeat(isShootMainWeaponCenter, timeDelay, boss7MainWeanponCenter); }
  void ShootMainWeaponLeftRight(int timeDelay2Shoot) {
    Repeat(isShootGunLeftRight, timeDelay2Shoot, [this] {
      boss7MainWeanponLeft->ShootMainWeaponStep1();
      boss7MainWeanponRight->ShootMainWeaponStep1();
    });
  }
  void ShootMainWeaponHead(int timeDelay) { Repeat(isShootMainWeaponHead, timeDelay, boss7MainWeanponHead); }

  FIELDS_AND(BossAction, boss7MainWeanponCenter, boss7MainWeanponLeft, boss7MainWeanponRight, boss7MainWeanponHead)
  OPERATIONS_AND(BossAction, ShootMainWeaponCenter, ShootMainWeaponLeftRight, ShootMainWeaponHead)

 private:
  Ref<BossWeapon> boss7MainWeanponCenter, boss7MainWeanponLeft, boss7MainWeanponRight, boss7MainWeanponHead;
  bool isShootMainWeaponCenter = false, isShootGunLeftRight = false, isShootMainWeaponHead = false;
};
COMPONENT(Boss7Action)

BOSS_WEAPON(Boss7MainWeanponCenter)
BOSS_WEAPON(Boss7MainWeanponLeftRight)
BOSS_WEAPON(Boss7MainWeanponHead, .windUp = 2, .shoot = 0, .stop = 2)

// Marks the boss's own bullets.
struct Boss7Bullet : Behaviour {};
COMPONENT(Boss7Bullet)
