// The angel: beams and arrows that sweep to the right and to the left in turn, feathers that hang and swing out,
// boomerangs, and salvos of missiles.
#include "engine/time/tween.h"
#include "game/bosses/boss_bullets.h"
#include "game/bosses/boss_laser.h"
#include "game/bosses/clan_war/clan_war_boss.h"
#include "game/enemies/ship_finder.h"

BOSS_WEAPON(BossThienSuBoomerangGun, .windUp = 0.2f)
BOSS_WEAPON(BossThienSuMissileGun, .windUp = 0.2f, .tidy = 0.5f, .stops = false)

struct BossThienSuAmingGun : BossWeapon {
  BossThienSuAmingGun() : BossWeapon({.windUp = 0.2f, .tidy = 0.5f, .stops = false}) {}
  WEAPON_STEPS(ShootAmingWeaponStep1, ShootAmingWeaponStep2, ShootAmingWeaponStep3)
};
COMPONENT(BossThienSuAmingGun)

class BossThienSuLaserGun : public SweepingLaserGun {
 public:
  FIELDS_AND(SweepingLaserGun, laserRotationPhase1, durationRotationPhase1)

 private:
  float SweepAngle() const override { return laserRotationPhase1; }
  float SweepSeconds() const override { return durationRotationPhase1; }

  float laserRotationPhase1 = 0, durationRotationPhase1 = 1;
};
COMPONENT(BossThienSuLaserGun)

// Sweeps as the lasers do, but with controllers in place of beams.
class BossThienSuArrowGun : public BossThienSuLaserGun {
 public:
  BossThienSuArrowGun() { timeAfterSweep = 1.8f; }

  void ShootArrow(const std::vector<BulletData>& list) {
    bulletDataArrow = &list;
    ShootArrowStep1();
  }
  void ShootArrowStep1() { ShootLaserStep1(); }
  // The sweep has ended; the arrows go on for a moment.
  void ShootArrowStep3() {
    Trigger("isLaserIdle");
    FinishTweenShootLaser();
  }

  OPERATIONS_AND(BossLaserGun, ShootArrowStep1, ShootArrowStep3)

 private:
  Routine Shot() override {
    co_await BossThienSuLaserGun::Shot();
    if (bulletDataArrow) Start(ShootBullet(*bulletDataArrow));
  }
  void OnRest() override {
    if (bulletDataArrow) StopAll(*bulletDataArrow);
    BossThienSuLaserGun::OnRest();
  }

  const std::vector<BulletData>* bulletDataArrow = nullptr;
};
COMPONENT(BossThienSuArrowGun)

// Throws boomerangs, and then lets others fall from above the screen. Their patterns are the children of the second
// controller's child for the boss's phase.
class BossThienSuBoomerangRandom : public BossWeaponWithRain {
 public:
  BossThienSuBoomerangRandom() : BossWeaponWithRain({.windUp = 0.5f, .tidy = 1.5f}) {}
  void OnFirstFrame() override { PlaceAbove(gunBoomerangRandomPrefab, {}); }

  FIELDS_AND(BossWeapon, gunBoomerangRandomPrefab)
  WEAPON_STEPS(ShootBoomerangRandomStep1, ShootBoomerangRandomStep2, ShootBoomerangRandomStep3)

 private:
  void Prepare(ZelbShotCtrl& above) override {
    Ref<SceneObject> patterns = above.object().child(boss<PhasedBoss>().phase);
    if (!patterns) return;
    for (int i = 0; auto& shot : above.m_shotList) shot.m_shotObj = patterns->child(i++)->Get<ZelbBaseShot>();
  }

  Template gunBoomerangRandomPrefab;
};
COMPONENT(BossThienSuBoomerangRandom)

class BossThienSuClanWarAction : public ClanWarBoss {
 public:
  void ShootLaser() { bossThienSuLaserGun->ShootLaserStep1(); }
  void ShootMissilleGun() { Shoot("ShootMissilleGun", {bossThienSuMissileGun}); }
  void ShootBoomerangGun() { Shoot("ShootBoomerangGun", {bossThienSuBoomerangGun}); }
  void ShootArrow() { bossThienSuArrowGun->ShootArrow(GetBulletDataAction("ShootArrow")); }
  void ShootBoomerangRandom() { bossThienSuBoomerangRandom->ShootMainWeaponStep1(); }
  void ShootAmingBullet() { Shoot("ShootAmingBullet", {bossThienSuAmingGun}); }

  FIELDS_AND(ClanWarBoss, bossThienSuLaserGun, bossThienSuMissileGun, bossThienSuBoomerangGun, bossThienSuAmingGun,
             bossThienSuArrowGun, bossThienSuBoomerangRandom)
  OPERATIONS_AND(ClanWarBoss, ShootLaser, ShootMissilleGun, ShootBoomerangGun, ShootArrow, ShootBoomerangRandom,
                 ShootAmingBullet)

 private:
  Ref<BossThienSuLaserGun> bossThienSuLaserGun;
  Ref<BossThienSuArrowGun> bossThienSuArrowGun;
  Ref<BossWeapon> bossThienSuMissileGun, bossThienSuBoomerangGun, bossThienSuAmingGun, bossThienSuBoomerangRandom;
};
COMPONENT(BossThienSuClanWarAction)

// ---- what it fires

// A salvo of m_bulletNum missiles; the last one closes the launchers.
class CtrMissileBossThienSuClanWar : public MissileSalvo {
 public:
  FIELDS_AND(MissileSalvo, bossMissileGunIns)

 private:
  float MissileCount() const override { return float(m_bulletNum); }
  void OnLaunched(bool last) override {
    if (last) bossMissileGunIns->ShootMainWeaponStep3();
  }

  Ref<BossWeapon> bossMissileGunIns;
};
COMPONENT(CtrMissileBossThienSuClanWar)

// A feather: it sinks a little, draws back, and swings out along the line from the middle of the screen through itself.
// The lower the ship is below it, the further it flies.
class BulletBossThienSuAming : public Behaviour {
 public:
  void OnEnabled() override { Start(SwingOut()); }

 private:
  Routine SwingOut() {
    const Vec2 start = position() - Vec2{0, 0.5f};
    Tween sinking = MoveTo(&object(), start, 1.5f).OwnedBy(this);
    co_await NextFrame();
    Get<ZelbBullet>()->Stop();  // its gun has launched it after this routine began
    co_await sinking;
    Ref<SceneObject> ship = player_.Find();
    const float reach = ship ? std::abs(ship->position().y - start.y) : 1;
    co_await MoveTo(&object(), start * reach, 1.75f).Ease(Ease::InBack).OwnedBy(this);
    ZelbObjectPool::Instance()->ReleaseBullet(Get<ZelbBullet>());
  }

  ShipFinder player_;
};
COMPONENT(BulletBossThienSuAming)
