/*
 * Keeps a fixed stock of ice spirits and hit zones that is filled once and drawn on by number. The
 * controller makes a row of sleeping copies for each template; a call then picks a row and a
 * number, places that copy and wakes it. The woken object does the rest from OnEnabled, resetting
 * what its last use left behind, running its timers and hiding itself, which returns it to the
 * stock. The two mirror groups are also made here, and other code reaches them through the public
 * references.
 */
#include "game/bosses/war_turtle/ice_spirits.h"

#include "engine/data/random.h"
#include "engine/world/collider.h"
#include "game/bosses/boss_parts.h"
#include "game/enemies/enemy_action_2017.h"
#include "game/enemies/ship_finder.h"
#include "game/frame/extension_methods.h"
#include "game/frame/helper_halk.h"

COMPONENT(IceSpiritController)

void IceSpiritController::OnCreated() {
  // A row is added even for an empty template, so that the index of a row stays equal to the
  // phase.
  for (const Template& spirit : icySpiritBullet) arrIcySpiritBullet.push_back(MakeRow(spirit));
  arrBulletInOverride = MakeRow(bulletInOverridePrefab);
  auto makeGroup = [](const Template& from) {
    return from ? Instantiate(from, {{0, 5}})->Get<MirrorController>() : nullptr;
  };
  mirrorController = makeGroup(mirrorParentPrefab);
  mirrorControllerOverride = makeGroup(mirrorParentOverridePrefab);
  // Mirrors read this flag in OnEnabled, so it has to be set before they are shown for a fight.
  if (mirrorControllerOverride) mirrorControllerOverride->inOverride = true;
}

IceSpiritController::Row IceSpiritController::MakeRow(const Template& from) {
  constexpr int kEach = 5;
  Row row;
  // An empty template gives an empty row, and Show then ignores every number for it.
  for (int i = 0; from && i < kEach; ++i) row.push_back(InstantiateAsleep(from));
  for (const Ref<SceneObject>& each : row) {
    auto spirit = each->Get<EnemyAction2017>();
    // Scaled once, when the copy is made. Each later showing refills from maxHP, so the scaling
    // doesn't add up.
    if (spirit) spirit->maxHP = object().GetInParents<BaseEnemy>()->HitPointsOfPart(spirit->maxHP);
  }
  return row;
}

void IceSpiritController::Show(const Row& row, int number, Vec2 position) {
  // As an unsigned value -1 is huge, so this one test rejects negative numbers too; a full row
  // accepts 0 to 4.
  if (size_t(number) >= row.size()) return;
  row[size_t(number)]->SetPosition(position);
  row[size_t(number)]->SetActive(true);
}

void IceSpiritController::ActiveBullet(int phase, int number, Vec2 position) {
  if (size_t(phase) >= arrIcySpiritBullet.size()) return;
  Show(arrIcySpiritBullet[size_t(phase)], number, listPositionIce.empty() ? position : Random::Pick(listPositionIce));
}

void IceSpiritController::ActiveBulletInOverride(int number, Vec2 position) {
  Show(arrBulletInOverride, number, position);
}

void IceSpiritController::SetInPlay(bool inPlay) {
  for (const Row& row : arrIcySpiritBullet) HideAll(row);
  HideAll(arrBulletInOverride);
  for (auto& group : {mirrorController, mirrorControllerOverride}) {
    if (!group) continue;
    // Mirrors are switched off one by one, so a group that is shown again starts without the
    // mirrors of the last fight.
    for (auto& mirror : group->object().GetAll<MirrorElementControll>()) mirror->DeActiveShield();
    group->object().SetActive(inPlay);
  }
}

// A small turret that fires at the ship until it is shot down or its time is over. The generic enemy beside it holds
// its hit points.
class IceSpiritBullet : public Behaviour {
 public:
  void OnEnabled() override {
    EnemyAction2017& enemyIns = *Get<EnemyAction2017>();
    // The same object serves many times, so the damage and the death mark of its last use are
    // cleared here.
    enemyIns.currentHP = enemyIns.maxHP;
    enemyIns.fxDie = false;
    SetShown(effect, true);
    // The spirit can't be hit during its first 0.75 s. With a timeHide of 5 that leaves 4.25 s to
    // shoot it down.
    Get<Collider>()->SetEnabled(false);
    ExtensionMethods::Delay(*this, 0.75f, [this] { Get<Collider>()->SetEnabled(true); });
    ExtensionMethods::Delay(*this, timeHide, [this] { HideBullet(); });
    Start(StartShoot());
  }

  void OnFrame() override {
    if (auto player = ship_.Find()) HelperHalk::LookAtToDirection(player->position() - child->position(), child, 1000);
    if (Get<EnemyAction2017>()->currentHP <= 0) HideBullet();
  }

  void HideBullet() { object().SetActive(false); }

  FIELDS(gun, effect, child, effectShoot, timeHide, timeDelayShoot)
  OPERATIONS(HideBullet)

 private:
  Routine StartShoot() {
    // The loop has no exit and runs until the object is hidden. The effect warns timeDelayShoot
    // ahead of each shot: with the defaults, shots come at about 1, 2, 3 and 4 s, and the spirit
    // goes at 5.
    for (;;) {
      if (effectShoot) effectShoot->Play();
      co_await Seconds(timeDelayShoot);
      if (gun) gun->StartShotRoutine();
    }
  }

  Ref<ZelbShotCtrl> gun;
  Ref<SceneObject> effect;  // of its arrival
  Ref<SceneObject> child;   // the turret
  Ref<Particles> effectShoot;
  float timeHide = 5, timeDelayShoot = 1;
  ShipFinder ship_;
};
COMPONENT(IceSpiritBullet)

// A circle that warns, then hurts for one second.
class BulletInOverrideController : public Behaviour {
 public:
  void OnEnabled() override { Start(StartShoot()); }
  void HideBullet() { object().SetActive(false); }

  FIELDS(timeNextStep, effect, child)
  OPERATIONS(HideBullet)

 private:
  Routine StartShoot() {
    // The last use ended with the child switched on, so it must go off first or the zone would
    // hurt during its warning.
    child->SetActive(false);
    SetShown(effect, true);
    co_await Seconds(timeNextStep);
    child->SetActive(true);
    co_await Seconds(1);
    HideBullet();
  }

  float timeNextStep = 0.75f;
  Ref<SceneObject> effect;  // the warning
  Ref<SceneObject> child;   // carries the collider
};
COMPONENT(BulletInOverrideController)
