// The firefly: its lantern lights before each attack. Sparks that burst, lasers that are drawn in two strokes, and a
// plasma gun that loops.
#include "engine/data/random.h"
#include "engine/draw/animator.h"
#include "engine/draw/line.h"
#include "game/bosses/boss_bullets.h"
#include "game/bosses/clan_war/clan_war_boss.h"
#include "game/bosses/growing_line.h"
#include "game/enemies/ship_finder.h"

BOSS_WEAPON(BossDomDomChuaMainWeaponCenter, .windUp = 0.2f)
BOSS_WEAPON(BossDomDomMainWeaponLeftRight, .windUp = 0.6f, .tidy = 0.6f)
BOSS_WEAPON(BossDomDomChuaMainWeaponRau, .windUp = 2, .stop = 0.3f)

struct BossDomDomChuaLaserGunLeftRight : BossWeapon {
  BossDomDomChuaLaserGunLeftRight() : BossWeapon({.windUp = 0.6f, .tidy = 0.6f}) {}
  const BulletList*& bulletdata = bulletData;
};
COMPONENT(BossDomDomChuaLaserGunLeftRight)

class BossDomDomChuaTargetGun : public BossWeapon {
 public:
  BossDomDomChuaTargetGun() : BossWeapon({.windUp = 1.36f, .tidy = 1}) {}

  SECOND_ATTACK(ShootPlasma, bulletDataPlasma)
};
COMPONENT(BossDomDomChuaTargetGun)

// A gun that begins to loop some time after its object is shown, and hides it in the end. The plasma list shows it.
class BossDomDomChuaGunPlasma : public Behaviour, public BossPart {
 public:
  void OnEnabled() override { Start(ShootGun()); }
  void CeaseFire() override { object().SetActive(false); }
  void Show() { object().SetActive(true); }

  FIELDS(gun, timeShoot)
  OPERATIONS(Show)

 private:
  Routine ShootGun() {
    gun->m_loop = true;
    co_await Seconds(2.5f);
    gun->StartShotRoutine();
    co_await Seconds(timeShoot);
    object().SetActive(false);
  }

  Ref<ZelbShotCtrl> gun;
  float timeShoot = 4;
};
COMPONENT(BossDomDomChuaGunPlasma)

class BossDomDomClanWarAction : public ClanWarBoss {
 public:
  void ShootTargetDuoi() { Light("ShootTargetDuoi", bossTargetGun); }
  void ShootRau() { Light("ShootRau", bossMainWeanponRau); }
  void ShootMainWeanponCenter() { Light("ShootMainWeanponCenter", bossMainWeanponCenter); }
  void ShootMainWeanponLeftRight() { Light("ShootMainWeanponLeftRight", bossMainWeanponLeftRight); }
  void ShootLaserLeftRight() { Light("ShootLaserLeftRight", bossDomDomChuaLaserLeftRight); }
  void ShootPlasma() {
    lantern->SetTrigger("isAttack1");
    bossTargetGun->ShootPlasma(GetBulletDataAction("ShootPlasma"));
  }

  FIELDS_AND(ClanWarBoss, bossTargetGun, bossMainWeanponCenter, bossMainWeanponLeftRight, bossDomDomChuaLaserLeftRight,
             bossMainWeanponRau, lantern)
  OPERATIONS_AND(ClanWarBoss, ShootTargetDuoi, ShootRau, ShootMainWeanponCenter, ShootMainWeanponLeftRight,
                 ShootLaserLeftRight, ShootPlasma)

 private:
  void Light(const char* actionName, Ref<BossWeapon> weapon) {
    lantern->SetTrigger("isAttack1");
    Shoot(actionName, {weapon});
  }

  Ref<BossDomDomChuaTargetGun> bossTargetGun;
  Ref<BossWeapon> bossMainWeanponCenter, bossMainWeanponLeftRight, bossDomDomChuaLaserLeftRight, bossMainWeanponRau;
  Ref<Animator> lantern;
};
COMPONENT(BossDomDomClanWarAction)

// ---- what it fires

// A spark that bursts into one of its first two patterns.
class BossDomDomBulletMiniGun : public BurstingBullet {
  size_t Choose() const override { return gunCtrlListUse.size() < 2 ? 0 : size_t(Random::Below(2)); }
};
COMPONENT(BossDomDomBulletMiniGun)

// A laser that is drawn in two strokes and erased behind its tip: down to the ship's height, and from there on parallel
// to the line from the middle of the screen to the ship. Both lines run upwards in its own space, as it is fired down.
// The second stroke is quick, so `guide` shows its way during the first.
class BossDomDomLaserBullet : public Behaviour {
 public:
  void OnEnabled() override { Start(Draw()); }
  void OnDisabled() override {
    for (auto& each : {line, lineStep2}) each->Clear();
    guide->points.clear();
  }
  void OnFrame() override {
    if (!guides_) return;
    Ref<SceneObject> ship = player_.Find();
    if (ship) guide->points = {{}, ship->position() * (kPoints - 1) / 5};
  }

  FIELDS(line, lineStep2, guide, effect)

 private:
  static constexpr int kPoints = 16;

  Routine Draw() {
    constexpr float kLowest = -4, kHighest = 2;
    constexpr float kSecondsPerPoint = 0.04f;
    co_await NextFrame();
    Get<ZelbBullet>()->Stop();
    Ref<SceneObject> ship = player_.Find();
    const float height = ship && ship->position().y <= kHighest ? ship->position().y : kLowest;
    lineStep2->SetPosition(position() + Vec2{0, height});
    effect->SetPosition(lineStep2->position());
    guide->SetPosition(lineStep2->position());
    guide->object().SetAngle(0);
    guides_ = true;
    co_await Stroke(line, Vec2{0, -height} / kPoints);
    guides_ = false;
    guide->points.clear();
    effect->SetActive(true);
    co_await Seconds(kSecondsPerPoint);
    ship = player_.Find();
    co_await Stroke(lineStep2, (ship ? ship->position() : Vec2{0, kLowest}) / -5);
    co_await hiding_;
    effect->SetActive(false);
    co_await Seconds(0.5f);
    ZelbObjectPool::Instance()->ReleaseBullet(Get<ZelbBullet>(), true);
  }

  // Once ten points are drawn, the first ones go again.
  Routine Stroke(Ref<GrowingLine> drawn, Vec2 step) {
    constexpr int kLong = 10;
    constexpr float kSecondsPerPoint = 0.04f;
    std::vector<Vec2> points;
    for (int k = 1; k < kPoints - 1; ++k) points.push_back(step * float(k));
    drawn->Clear();
    drawn->Add({});
    co_await drawn->Grow({points.begin(), points.begin() + kLong}, kSecondsPerPoint);
    hiding_ = Start(drawn->Erase(kSecondsPerPoint));
    co_await drawn->Grow({points.begin() + kLong, points.end()}, kSecondsPerPoint);
  }

  Ref<GrowingLine> line, lineStep2;
  Ref<Line> guide;
  Ref<SceneObject> effect;  // where the strokes meet
  bool guides_ = false;
  RoutineHandle hiding_;
  ShipFinder player_;
};
COMPONENT(BossDomDomLaserBullet)
