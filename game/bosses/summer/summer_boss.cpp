// Heatwave, the boss of the summer event. Its body takes no damage. Three cores do, while their shields are off; when
// the last is destroyed the boss flies away into the dead zone.
#include "engine/data/random.h"
#include "engine/device/log.h"
#include "engine/draw/animator.h"
#include "engine/world/collider.h"
#include "game/bosses/boss_body.h"
#include "game/bosses/shot_absorber.h"
#include "game/bosses/summer/summer_weapons.h"
#include "game/enemies/enemy_drop_item.h"
#include "game/frame/extension_methods.h"
#include "game/levels/panel_boss_healbar.h"

// Passing false selects the shield column of the absorber's table: a PlayerMissile, for instance,
// leads to GiveBackMissile alone, with none of the mirror's spark and sound.
struct BossEventSummerShieldCoreCollision : ShotAbsorber {
  BossEventSummerShieldCoreCollision() : ShotAbsorber(false) {}
};
COMPONENT(BossEventSummerShieldCoreCollision)

class BossEventSummerShieldCore : public EnemyPartCollision {
 public:
  void OnContact(Collider& other) override { HandleContact(other); }
  void TakeDamage(int damage, bool fromServer) override {
    EnemyPartCollision::TakeDamage(damage, fromServer);
    // Each hit schedules its own trigger. The animator is looked up when the 0.2 seconds are over,
    // and a core without one is skipped.
    ExtensionMethods::Delay(*this, 0.2f, [this] {
      if (auto anim = Get<Animator>()) anim->SetTrigger("unDamage");
    });
  }

  void HideShield() { SetShielded(false); }
  void ActiveShield() { SetShielded(true); }
  void ResetData() { Refill(); }
  void DropItem() { Get<EnemyDropItem>()->Drop(); }

  FIELDS_AND(EnemyPartCollision, hpShieldCore, shield)

 private:
  int FullHitPoints() const override { return hpShieldCore; }
  void Break(bool fromServer) override;
  // Keeps the shield and the core's own collider opposite: one is on exactly when the other is
  // off. Break reads the collider to learn whether the core is bare, so both must be switched
  // together.
  void SetShielded(bool shielded) {
    shield->SetActive(shielded);
    Get<Collider>()->SetEnabled(!shielded);
  }

  int hpShieldCore = 0;
  Ref<SceneObject> shield;
};
COMPONENT(BossEventSummerShieldCore)

// Decides which of the cores are bare.
class BossEventSummerSheildController : public Behaviour {
 public:
  void ChangeShieldStep1();
  void ShowParticle() { SetAllShown(particleSmoke, true); }
  void HideParticle() { HideAll(particleSmoke); }

  // All cores are whole and shielded.
  void Reset() {
    // With the count back at 0, the two-core stage of every life begins with the first remaining
    // core bare.
    count = 0;
    for (auto& core : shieldCore) {
      // Break deactivates a destroyed core, and ChangeShieldStep1 counts only active ones, so each
      // must be switched on again to take part in the new life.
      core->object().SetActive(true);
      core->ActiveShield();
    }
  }

  FIELDS(shieldCore, particleSmoke)
  OPERATIONS(ChangeShieldStep1)

 private:
  std::vector<Ref<BossEventSummerShieldCore>> shieldCore;
  std::vector<Ref<SceneObject>> particleSmoke;
  int count = 0;  // turns with two cores
};
COMPONENT(BossEventSummerSheildController)

// Its loops wait for one period before their first volley.
class BossEventSummerAction : public BossAction {
 public:
  void OnCreated() override {
    // Remembers the configured speed before GoOutMap can change it; Restart puts it back for the
    // next life.
    BossAction::OnCreated();
    speedStart_ = pathMover()->speed;
  }
  void OnEnabled() override {
    BossAction::OnEnabled();
    // Must be set before the routine starts, because CountDownTime ends at once if it finds less
    // than 1.
    time = 60;
    Start(CountDownTime());
  }

  void Restart() override {
    BossAction::Restart();
    bossEventShieldController->Reset();
    pathMover()->speed = speedStart_;
    pathMover()->loop = PathLoop::Loop;
    // Both flags guard things done once in a life. If they stayed true, the next life could
    // neither leave the map nor change speed.
    speedChanged = leaving_ = false;
  }
  void Die(EnemyKilledBy type) override {
    BossAction::Die(type);
    bossEventShieldController->HideParticle();
    PanelBossHealbar::Instance()->HideTimer();
  }

  void ShootWeaponLeftRightLoop(float timeDelay) {
    Every(isShootWeaponLeftRight, timeDelay, [this] {
      bossEventSummerWeaponLeft->ShootMainWeaponStep1();
      bossEventSummerWeaponRight->ShootMainWeaponStep1();
    });
  }
  void ShootWeaponMixedLoop(float timeLoop) {
    Every(isShootWeaponMixed, timeLoop, [this] { bossEventSummerWeaponCenter->ShootWeaponMixedStep1(); });
  }
  void ShootWeaponSpawnEnemyLoop(float timeLoop) {
    Every(isShootWeaponSpawnEnemy, timeLoop, [this] { bossEventSummerWeaponCenter->ShootWeaponSpawnEnemyStep1(); });
  }
  void ChangeShieldGoldLoop(float timeLoop) {
    Every(isChangeShieldGoldLoop, timeLoop, [this] { bossEventShieldController->ChangeShieldStep1(); });
  }

  // Acts once in a life.
  void GoOutMap() {
    // Tests and sets the flag in one step. The gold shield loop may go on calling
    // ChangeShieldStep1 after the last core is gone, and each such call ends up here again.
    if (std::exchange(leaving_, true)) return;
    // Ends the countdown without stopping its routine: on its next wake it counts to -1, shows
    // nothing, leaves the loop and hides the timer.
    time = 0;
    bossEventShieldController->ShowParticle();
    FinishEntrance();
    ChangeSpeed();
    // The way out is flown once; a looping path would bring the boss back instead of leaving it in
    // the dead zone.
    pathMover()->loop = PathLoop::None;
    TakePath(pathGoOutMap);
  }

  FIELDS_AND(BossAction, bossEventSummerWeaponLeft, bossEventSummerWeaponRight, bossEventSummerWeaponCenter,
             bossEventShieldController, pathGoOutMap)
  OPERATIONS_AND(BossAction, ShootWeaponLeftRightLoop, ShootWeaponMixedLoop, ShootWeaponSpawnEnemyLoop,
                 ChangeShieldGoldLoop)

 private:
  bool HasBar() const override { return false; }

  // Starts nothing while the guard is set, so an operation that is called again doesn't double the
  // volleys. The period is passed twice, as the wait before the first step and as the gap between
  // steps.
  void Every(bool& guard, float period, std::function<void()> step) {
    if (!guard) Start(GuardedLoop(guard, period, period, std::move(step)));
  }

  // Only counts: nothing happens when it ends.
  Routine CountDownTime() {
    // From 60, the first number shown is 59, after one second, and the last is 1. Reaching 0 shows
    // no number and hides the timer.
    while (time >= 1) {
      co_await Seconds(1);
      if (--time >= 1) PanelBossHealbar::Instance()->ShowTimer(float(time));
    }
    PanelBossHealbar::Instance()->HideTimer();
  }

  void ChangeSpeed() {
    if (speedChanged) return;
    // A newSpeed of 0 counts as not set: the error is logged and the boss leaves at its present
    // speed.
    if (newSpeed == 0) return Log::Error("Chua truyen` newSpeed vao` turn manager");
    pathMover()->ChangeSpeed(newSpeed);
    speedChanged = true;
  }

  Ref<BossEventSummerWeaponLeftRight> bossEventSummerWeaponLeft, bossEventSummerWeaponRight;
  Ref<BossEventSummerWeaponCenter> bossEventSummerWeaponCenter;
  Ref<BossEventSummerSheildController> bossEventShieldController;
  Template pathGoOutMap;  // must reach a dead zone
  int time = 0;           // seconds left on the countdown
  float speedStart_ = 0;
  bool speedChanged = false, leaving_ = false;
  bool isShootWeaponLeftRight = false, isShootWeaponMixed = false;
  bool isShootWeaponSpawnEnemy = false, isChangeShieldGoldLoop = false;
};
COMPONENT(BossEventSummerAction)

// Only a hit on a bare core destroys it.
void BossEventSummerShieldCore::Break(bool) {
  // The collider is off while the shield is on, so this core is still covered: it shows the hit
  // and survives.
  if (!Get<Collider>()->enabled()) return ShowHit();
  // Also keeps a second call from dropping the item again, as it would now return at the check
  // above.
  Get<Collider>()->SetEnabled(false);
  DropItem();
  Pool_EffectDie();
  // Has to precede ChangeShieldStep1, which counts active cores; otherwise the destroyed core
  // would still be counted and could even be chosen as the bare one.
  object().SetActive(false);
  enemyObj->object().GetInChildren<BossEventSummerSheildController>()->ChangeShieldStep1();
}

// One of three cores is bare, by chance; of two, one after the other; the last one always.
void BossEventSummerSheildController::ChangeShieldStep1() {
  // Filters a copy, so that shieldCore keeps the destroyed cores for Reset and its size stays the
  // total for the damage share. With one of three gone, the body is shown at 2/3.
  auto listShieldCore = shieldCore;
  std::erase_if(listShieldCore, [](auto& core) { return !core->object().active(); });
  const int left = int(listShieldCore.size());
  auto boss = object().GetInParents<BossEventSummerAction>();
  if (auto body = boss->object().GetInChildren<BossBody>()) body->ShowDamage(float(left) / float(shieldCore.size()));
  if (left == 0) return boss->GoOutMap();
  if (left > 3) return;
  // An index into the remaining cores, not into shieldCore. With two left, count goes to 1 and
  // gives 1 - 1 = 0, then to 2 and gives 1 - 0 = 1, and so on in turn. A single core has index 0,
  // so it stays bare.
  int bare = left == 3 ? Random::Below(3) : left == 2 ? 1 - ++count % 2 : 0;
  for (int i = 0; i < left; ++i) {
    BossEventSummerShieldCore& core = *listShieldCore[size_t(i)];
    i == bare ? core.HideShield() : core.ActiveShield();
  }
}
