// Widow: a fan of silk that opens into webs, two claws that fire together, and a brood of small spiders.
#include "engine/draw/animator.h"
#include "game/bosses/boss_bullets.h"
#include "game/bosses/boss_weapon.h"
#include "game/frame/effect_despawn_base.h"

// A fan of two bullets, or four in the damaged form. Its stop fires the fan once more.
class Boss4MainWeanponCenter : public BossWeapon {
 public:
  Boss4MainWeanponCenter() : BossWeapon({.windUp = 1.1f}) {}

  void SetNumBullet() { zelbNwayShot->m_bulletNum = boss().bossDamged ? 4 : 2; }
  void StopShootMainWeapon() override { StartGuns(); }

  FIELDS_AND(BossWeapon, zelbNwayShot)
  OPERATIONS_AND(BossWeapon, SetNumBullet)

 private:
  Ref<ZelbBaseShot> zelbNwayShot;
};
COMPONENT(Boss4MainWeanponCenter)

BOSS_WEAPON(Boss4MainWeanponLeftRight)

struct Boss4SpawnSpiderBaby : BossSpawner {
  Boss4SpawnSpiderBaby() : BossSpawner("BabySpiderBoss4", {}) {}
};
COMPONENT(Boss4SpawnSpiderBaby)

class Boss4Action : public BossAction {
 public:
  void Restart() override {
    BossAction::Restart();
    boss4MainWeanponCenter->SetNumBullet();
  }
  void OnDamagedForm() override {
    boss4MainWeanponCenter->SetNumBullet();
    animBoss4Head->SetTrigger("isForm2");
  }

  void ShootMainWeaponCenter(int timeDelay) { Repeat(isShootMainWeaponCenter, timeDelay, boss4MainWeanponCenter); }
  void ShootMainWeaponLeftRight(int timeDelay2Shoot) {
    Repeat(isShootGunLeftRight, timeDelay2Shoot, [this] {
      boss4MainWeanponLeft->ShootMainWeaponStep1();
      boss4MainWeanponRight->ShootMainWeaponStep1();
    });
  }
  // Has no guard: every call adds a loop.
  void SpawnBabyEnemy(int timeDelaySpawn) {
    Start(VolleyLoop(float(timeDelaySpawn), [this] { boss4SpawnSpiderBaby->ShootMainWeaponStep1(); }));
  }

  FIELDS_AND(BossAction, animBoss4Head, boss4MainWeanponCenter, boss4MainWeanponLeft, boss4MainWeanponRight,
             boss4SpawnSpiderBaby)
  OPERATIONS_AND(BossAction, ShootMainWeaponCenter, ShootMainWeaponLeftRight, SpawnBabyEnemy)

 private:
  Ref<Animator> animBoss4Head;
  Ref<Boss4MainWeanponCenter> boss4MainWeanponCenter;
  Ref<BossWeapon> boss4MainWeanponLeft, boss4MainWeanponRight, boss4SpawnSpiderBaby;
  bool isShootMainWeaponCenter = false, isShootGunLeftRight = false;
};
COMPONENT(Boss4Action)

struct Boss4BulletSpiderSilk : SilkBullet {
  Boss4BulletSpiderSilk() : SilkBullet(0.2f, 0.8f) {}
};
COMPONENT(Boss4BulletSpiderSilk)

// The web. It hurts the ship and stops its shots by its tag.
struct Boss4SpiderSilkDespawn : EffectDespawnBase {
  Boss4SpiderSilkDespawn() { timeDespawn = 5; }
};
COMPONENT(Boss4SpiderSilkDespawn)
