// Orrery: an aimed gun, the guns of its small satellites, and a ring of large ones that speeds up now and then. The
// damaged form changes both guns' patterns and adds two large satellites.
#include "game/bosses/boss_weapon.h"
#include "game/bosses/satellite_ring.h"

BOSS_WEAPON(Boss10GunTarger, .windUp = 2)
BOSS_WEAPON(Boss10VeTinhNho, .windUp = 2)

struct Boss10VeTinhTo : SatelliteRing {};
COMPONENT(Boss10VeTinhTo)

class Boss10Action : public BossAction {
 public:
  void OnDamagedForm() override { boss10VeTinhTo->AddVeTinhPhare2(); }

  void ShootTarget(int timeDelay) { Repeat(isShootTarget, timeDelay, boss10GunTarger); }
  void ShootVeTinhNho(int timeDelay) { Repeat(isShootVeTinhNho, timeDelay, boss10VeTinhNho); }
  void ChangeSpeedVeTinhTo(int timeDelay) {
    Repeat(isChangeSpeedVeTinhTo, timeDelay, [this] { boss10VeTinhTo->ChangeDurationRotation(); });
  }

  FIELDS_AND(BossAction, boss10GunTarger, boss10VeTinhNho, boss10VeTinhTo)
  OPERATIONS_AND(BossAction, ShootTarget, ShootVeTinhNho, ChangeSpeedVeTinhTo)

 private:
  Ref<BossWeapon> boss10GunTarger, boss10VeTinhNho;
  Ref<Boss10VeTinhTo> boss10VeTinhTo;
  bool isShootTarget = false, isShootVeTinhNho = false, isChangeSpeedVeTinhTo = false;
};
COMPONENT(Boss10Action)
