/*
 * Runs the summer boss's guns as timed routines: animation triggers or a warning effect come
 * first, and the guns start after a wait. A side gun's volley is split in two, with Volley playing
 * the first two triggers and step 3 firing. The centre gun runs each of its volleys in one
 * routine. The homing bullet moves itself every frame and switches between drifting and chasing.
 */
#include "game/bosses/summer/summer_weapons.h"

#include <algorithm>

#include "engine/time/time.h"
#include "game/enemies/ship_finder.h"
#include "game/player/ships/aircraft.h"

COMPONENT(BossEventSummerWeaponLeftRight)
COMPONENT(BossEventSummerWeaponCenter)

// ---- side guns

// The attack animation goes on with step 3.
Routine BossEventSummerWeaponLeftRight::Volley() {
  Trigger("isAttack1");
  co_await Seconds(0.3f);
  Trigger("isAttack2");
}

Routine BossEventSummerWeaponLeftRight::ShootMainWeaponStep3() {
  Trigger("isAttack3");
  co_await Seconds(0.5f);
  StartAll(gunCtrlList);
}

void BossEventSummerWeaponLeftRight::StopShootMainWeapon() { StopAll(gunCtrlList); }

// ---- centre gun

Routine BossEventSummerWeaponCenter::MixedVolley() {
  SetShown(effectGunMixed, true);
  co_await Seconds(1.5f);
  SetShown(effectGunMixed, false);
  co_await Seconds(0.2f);
  StartAll(gunCtrlMixed);
}

// The guns start 0.1 + 0.1 + 0.9 = 1.1 seconds after the first trigger, when the animation has
// already been sent back to idle.
Routine BossEventSummerWeaponCenter::SpawnVolley() {
  Trigger("isAttack1");
  co_await Seconds(0.1f);
  Trigger("isAttack2");
  Trigger("isAttack3");
  co_await Seconds(0.1f);
  Trigger("isIdle");
  co_await Seconds(0.9f);
  StartAll(gunCtrlSpawnEnemy);
}

void BossEventSummerWeaponCenter::StopShootMainWeapon() {
  StopAll(gunCtrlMixed);
  StopAll(gunCtrlSpawnEnemy);
}

void BossEventSummerWeaponCenter::CeaseFire() {
  StopRoutines();
  // Stopping the routines can cut MixedVolley off during its 1.5 seconds of warning, before it
  // hides the effect itself.
  SetShown(effectGunMixed, false);
}

// ---- its homing bullet

// From one second after its launch it chases the ship ever faster, besides what its pattern makes it do. While the ship
// is far away or respawning it drifts on. It is drawn pointing down.
class BulletBossEventSummerSpawn : public Behaviour {
 public:
  void OnEnabled() override {
    startFindPlayer = false;
    speedAdd = 1;
    Start(StartFindPlayerAction());
  }

  void OnFrame() override {
    Ref<SceneObject> ship = ship_.Find();
    if (!ship)
      Drift(object().up());
    else if (startFindPlayer)
      FollowTarget(*ship, 8);
  }

  FIELDS(normalSpeed)

 private:
  Routine StartFindPlayerAction() {
    co_await Seconds(1);
    startFindPlayer = true;
  }

  void FollowTarget(SceneObject& target, float distance) {
    Vec2 way = target.position() - position();
    auto aircraft = target.Get<Aircraft>();
    // A ship 8 or more units away, or one that is reloading, isn't chased. Drift also puts
    // speedAdd back to 1, so a later chase builds up its speed afresh.
    if (way.Length() >= distance || (aircraft && aircraft->aircraftIsReloading)) return Drift(-object().up());
    speedAdd += Time::Delta() * 1.2f;
    // After one second of chase speedAdd is 2.2, which makes 2.5 * 2.2 = 5.5 units a second at the
    // default speed. The step is capped at the remaining distance so that the bullet can't
    // overshoot.
    SetPosition(position() + way.Normalized() * std::min(way.Length(), Time::Delta() * normalSpeed * speedAdd));
    object().SetAngle(AngleOf(way) + 180);
  }

  void Drift(Vec2 direction) {
    SetPosition(position() + direction * (Time::Delta() * normalSpeed));
    speedAdd = 1;
  }

  float normalSpeed = 2.5f;
  float speedAdd = 1;
  bool startFindPlayer = false;
  ShipFinder ship_;
};
COMPONENT(BulletBossEventSummerSpawn)
