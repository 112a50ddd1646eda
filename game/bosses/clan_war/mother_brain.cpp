// The mother brain: an aimed gun, small satellites, a ring of large ones that speeds up and fires behind shields, and
// circles that grow over the screen, each with a gap.
#include <algorithm>

#include "engine/data/random.h"
#include "engine/draw/line.h"
#include "engine/object/scene.h"
#include "engine/world/collider.h"
#include "game/bosses/clan_war/clan_war_boss.h"
#include "game/bosses/satellite_ring.h"

BOSS_WEAPON(BossMotherFBrainTargetGun, .windUp = 2)

class BossMotherFBrainVeTinhNho : public BossWeapon {
 public:
  BossMotherFBrainVeTinhNho() : BossWeapon({.windUp = 2}) {}

  SECOND_ATTACK(ShootSecondWeapon, bulletDataSecondGun)
};
COMPONENT(BossMotherFBrainVeTinhNho)

// The gun of a large satellite. It fires as long as its shield is up.
class BossMotherFBrainVeTinhToMainGun : public Behaviour, public BossPart {
 public:
  void ShowShieldStep1() { Start(ShowShield()); }
  void OnDisabled() override { CeaseFire(); }
  void CeaseFire() override {
    StopRoutines();
    if (gun) gun->StopShotRoutine();
    SetShown(effectShield, false);
  }

  FIELDS(gun, effectShield, timeShowShield)
  OPERATIONS(ShowShieldStep1)

 private:
  Routine ShowShield() {
    SetShown(effectShield, true);
    co_await Seconds(0.75f);
    if (gun) {
      gun->m_loop = true;
      gun->StartShotRoutine();
    }
    co_await Seconds(timeShowShield);
    if (gun) gun->StopShotRoutine();
    SetShown(effectShield, false);
  }

  Ref<ZelbShotCtrl> gun;
  Ref<SceneObject> effectShield;
  float timeShowShield = 0;
};
COMPONENT(BossMotherFBrainVeTinhToMainGun)

class BossMotherFBrainVeTinhTo : public SatelliteRing {
 public:
  std::vector<Ref<BossMotherFBrainVeTinhToMainGun>> listVeTinhTo;
  FIELDS_AND(SatelliteRing, listVeTinhTo)
};
COMPONENT(BossMotherFBrainVeTinhTo)

// ---- the circles

class BossMotherFBrainCircleScale;

// One circle, with a gap that points down. Each run of its scale tween is a circle that grows over the screen; the
// tween's end calls DeActive.
class CircleScaleControll : public Behaviour {
 public:
  bool isDeActive = false;  // this run is its last
  float gap = 32;           // degrees

  void OnCreated() override {
    constexpr int kPoints = 120;
    std::vector<Vec2>& points = Get<Line>()->points;
    for (int k = 0; k <= kPoints; ++k) points.push_back(Turned({0, -1}, gap / 2 + (360 - gap) * float(k) / kPoints));
    Get<EdgeCollider>()->points = points;
  }
  void OnEnabled() override {
    tweenScale->Restart();
    tweenRotation->Restart();
  }
  void DeActive();

  FIELDS(gap, tweenScale, tweenRotation)
  OPERATIONS(DeActive)

 private:
  Ref<TweenScale> tweenScale;
  Ref<TweenRotation> tweenRotation;
};

// The attack: its circles grow one after the other, until as many have grown as the boss's phase says. With two circles
// both finish the run in which that number comes in sight.
class BossMotherFBrainCircleScale : public Behaviour {
 public:
  void OnEnabled() override {
    Count(0);
    Start(StartScaleCircle());
  }
  int Count() const { return count_; }
  void Count(int value) {
    count_ = value;
    if (count_ >= GetNumberCircleInPhase() - 2) EndCircleScale();
  }
  void EndCircleScale() {
    for (auto& circle : circleScaleElement) circle->isDeActive = true;
  }
  // A circle has gone out. The attack is over with the second one.
  void DeActive() {
    count_ = 0;
    auto isOut = [](const Ref<CircleScaleControll>& circle) { return !circle->object().active(); };
    if (std::all_of(circleScaleElement.begin(), circleScaleElement.begin() + 2, isOut)) object().SetActive(false);
  }
  void Stop() {
    for (auto& circle : circleScaleElement) {
      circle->isDeActive = false;
      circle->object().SetActive(false);
    }
    object().SetActive(false);
  }

  FIELDS(circleScaleElement, timeBetween, numberCircle_Phase1, numberCircle_Phase2, numberCircle_Phase3)

 private:
  Routine StartScaleCircle() {
    for (auto& circle : circleScaleElement) {
      circle->object().SetActive(true);
      co_await Seconds(timeBetween);
    }
  }
  int GetNumberCircleInPhase() const {
    auto brain = Scenes::FindWithTag("Boss10");
    auto boss = brain ? brain->Get<ClanWarBoss>() : nullptr;
    int phase = boss ? boss->phase : 0;
    return phase == 1 ? numberCircle_Phase2 : phase == 2 ? numberCircle_Phase3 : numberCircle_Phase1;
  }

  std::vector<Ref<CircleScaleControll>> circleScaleElement;
  float timeBetween = 3;
  int numberCircle_Phase1 = 0, numberCircle_Phase2 = 0, numberCircle_Phase3 = 0;
  int count_ = 0;  // circles that have grown in this attack
};
COMPONENT(BossMotherFBrainCircleScale)

void CircleScaleControll::DeActive() {
  auto attack = object().GetInParents<BossMotherFBrainCircleScale>();
  if (!std::exchange(isDeActive, false)) {
    attack->Count(attack->Count() + 1);
    return tweenScale->Restart();
  }
  object().SetActive(false);
  attack->DeActive();
}
COMPONENT(CircleScaleControll)

// ---- the boss

class BossMotherFBrainClanWarAction : public ClanWarBoss {
 public:
  void OnFirstFrame() override {
    bossCircleScale = Instantiate(bossCircleScalePrefab, Place{})->Get<BossMotherFBrainCircleScale>();
    bossCircleScale->Stop();
    ClanWarBoss::OnFirstFrame();
  }
  void CeaseFire() override {
    ClanWarBoss::CeaseFire();
    if (bossCircleScale) bossCircleScale->Stop();
  }

  void ShootTarget() { Shoot("ShootTarget", {bossGunTarger}); }
  void ShootVeTinhNho() { Shoot("ShootVeTinhNho", {bossVeTinhNho}); }
  void ShootVeTinhNhoSecondGun() { bossVeTinhNho->ShootSecondWeapon(GetBulletDataAction("ShootVeTinhNhoSecondGun")); }
  void AddVeTinhTo() { bossVeTinhTo->AddVeTinhPhare2(); }
  void ChangeSpeedVeTinhTo() { bossVeTinhTo->ChangeDurationRotation(); }
  void ShowShieldVeTinhTo() {
    for (auto& satellite : bossVeTinhTo->listVeTinhTo) {
      if (satellite->object().activeInTree()) satellite->ShowShieldStep1();
    }
  }
  void CircleScale() {
    if (listPointAround.empty()) return;
    bossCircleScale->SetPosition(Random::Pick(listPointAround));
    bossCircleScale->object().SetActive(true);
  }

  FIELDS_AND(ClanWarBoss, bossGunTarger, bossVeTinhNho, bossVeTinhTo, listPointAround, bossCircleScalePrefab)
  OPERATIONS_AND(ClanWarBoss, ShootTarget, ShootVeTinhNho, ShootVeTinhNhoSecondGun, AddVeTinhTo, ChangeSpeedVeTinhTo,
                 ShowShieldVeTinhTo, CircleScale)

 private:
  Ref<BossWeapon> bossGunTarger;
  Ref<BossMotherFBrainVeTinhNho> bossVeTinhNho;
  Ref<BossMotherFBrainVeTinhTo> bossVeTinhTo;
  std::vector<Vec2> listPointAround;  // where the circles may begin
  Template bossCircleScalePrefab;
  Ref<BossMotherFBrainCircleScale> bossCircleScale;
};
COMPONENT(BossMotherFBrainClanWarAction)
