// The spider-crab: crossing streams from its legs, silk, missiles and mines, rain from above the screen, and a brood.
#include "engine/data/random.h"
#include "engine/object/scene.h"
#include "game/bosses/boss_bullets.h"
#include "game/bosses/clan_war/clan_war_boss.h"
#include "game/enemies/missiles/missiles.h"
#include "game/frame/fu.h"

BOSS_WEAPON(BossNhenClanWarMainWeapon, .windUp = 1.1f)
BOSS_WEAPON(BossNhenClanWarMainWeaponLeftRight, .windUp = 0.15f)

struct BossNhenCuaClanWarMissileLeftRight : BossWeapon {
  BossNhenCuaClanWarMissileLeftRight() : BossWeapon({.windUp = 0.15f, .delay = 0.5f, .shoot = 0.5f}) {}
  WEAPON_STEPS(ShootMissileWeaponStep1, ShootMissileWeaponStep2, ShootMissileWeaponStep3)
};
COMPONENT(BossNhenCuaClanWarMissileLeftRight)

struct BossNhenClanWarSpawnSpiderBaby : BossSpawner {
  BossNhenClanWarSpawnSpiderBaby() : BossSpawner("BabySpiderBoss4", {.windUp = 0.5f, .shoot = 0.75f}) {}
};
COMPONENT(BossNhenClanWarSpawnSpiderBaby)

// Spits upwards; what it spat rains down in columns, at other intervals each time.
class BossNhenCuaShootRandomBullet : public BossWeaponWithRain {
 public:
  BossNhenCuaShootRandomBullet() : BossWeaponWithRain({.windUp = 0.5f, .delay = 1.5f, .tidy = 2, .stops = false}) {}
  void OnFirstFrame() override { PlaceAbove(randomBulletPrefab, {0, 2}); }

  FIELDS_AND(BossWeapon, randomBulletPrefab)
  WEAPON_STEPS(ShootBulletRandomStep1, ShootBulletRandomStep2, ShootBulletRandomStep3)

 private:
  void Prepare(ZelbShotCtrl& above) override {
    for (auto& drop : above.m_shotList) drop.m_afterDelay = Random::Between(0, 0.75f);
  }

  Template randomBulletPrefab;
};
COMPONENT(BossNhenCuaShootRandomBullet)

class BossNhenCuaClanWarAction : public ClanWarBoss {
 public:
  void ShootMainWeaponCenter() { Shoot("ShootMainWeaponCenter", {bossMainWeanponCenter}); }
  void ShootMainWeaponLeftRight() { Shoot("ShootMainWeaponLeftRight", {bossMainWeanponLeft, bossMainWeanponRight}); }
  void ShootMissile() { Shoot("ShootMissile", {bossNhenCuaMissileLeft, bossNhenCuaMissileRight}); }
  void SpawnBabyEnemy() { bossSpawnSpiderBaby->ShootMainWeaponStep1(); }
  void ShootRandomBullet() { bossNhenCuaShootRandom->ShootMainWeaponStep1(); }

  FIELDS_AND(ClanWarBoss, bossMainWeanponCenter, bossMainWeanponLeft, bossMainWeanponRight, bossNhenCuaMissileLeft,
             bossNhenCuaMissileRight, bossNhenCuaShootRandom, bossSpawnSpiderBaby)
  OPERATIONS_AND(ClanWarBoss, ShootMainWeaponCenter, ShootMainWeaponLeftRight, ShootMissile, SpawnBabyEnemy,
                 ShootRandomBullet)

 private:
  Ref<BossWeapon> bossMainWeanponCenter, bossMainWeanponLeft, bossMainWeanponRight, bossNhenCuaMissileLeft,
      bossNhenCuaMissileRight, bossNhenCuaShootRandom, bossSpawnSpiderBaby;
};
COMPONENT(BossNhenCuaClanWarAction)

// ---- what it fires

class BossNhenCuaBulletSilk : public SilkBullet {
 public:
  BossNhenCuaBulletSilk() : SilkBullet(0.5f, 0.8f) {}
  FIELDS(particleExplosive_Step1)

 private:
  void Open() override { Fu::SpawnExplosion(particleExplosive_Step1, position()); }

  Template particleExplosive_Step1;
};
COMPONENT(BossNhenCuaBulletSilk)

struct CtrMissileBossNhenClanWarControll : CtrlMissile {};
COMPONENT(CtrMissileBossNhenClanWarControll)

// A mine: it chases the ship for `timeFollow` seconds, stops dead, and bursts after as long as it lies in the way.
class BossNhenCuaBulletMissileControll : public Seeker {
 public:
  void FindTarget() override { Start(FindPlayer()); }

  FIELDS_AND(Seeker, timeMine, burst)
  OPERATIONS(FindPlayer)

 private:
  Routine FindPlayer() {
    Launch();
    m_target = Scenes::FindWithTag("player");
    co_await Seconds(timeFollow);
    Halt();
    co_await Seconds(timeMine);
    Fu::SpawnExplosion(burst, position());
    Release();
  }
  // It waits where it is for a ship that has become inactive.
  void LoseTarget() override {}

  float timeMine = 2.5f;
  Template burst;
};
COMPONENT(BossNhenCuaBulletMissileControll)
