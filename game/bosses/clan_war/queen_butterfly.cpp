// The queen butterfly: two beams that follow the ship, after which she jumps; plasma guns that turn while she stands
// still; and a swarm.
#include "game/bosses/blinking_boss.h"
#include "game/bosses/boss_laser.h"
#include "game/bosses/clan_war/clan_war_boss.h"
#include "game/enemies/ship_finder.h"
#include "game/frame/extension_methods.h"
#include "game/frame/helper_halk.h"

BOSS_WEAPON(BossBuomChuaMainWeaponMiniGun)

class BossBuomChuaMainWeaponCenter : public BossWeapon {
 public:
  BossBuomChuaMainWeaponCenter() : BossWeapon({.windUp = 0.25f, .stops = false}) {}

  void ShootBulletAfterBlink() { Start(Arrive()); }

  FIELDS_AND(BossWeapon, gunAfterBlink, effectBlink)
  OPERATIONS_AND(BossWeapon, ShootBulletAfterBlink)

 private:
  // The effect stays up for 0.7 seconds and the gun starts halfway through. A gun that is still
  // shooting is left to finish, not started again.
  Routine Arrive() {
    SetShown(effectBlink, true);
    co_await Seconds(0.35f);
    if (gunAfterBlink && !gunAfterBlink->shooting()) gunAfterBlink->StartShotRoutine();
    co_await Seconds(0.35f);
    SetShown(effectBlink, false);
  }

  Ref<ZelbShotCtrl> gunAfterBlink;
  Ref<SceneObject> effectBlink;
};
COMPONENT(BossBuomChuaMainWeaponCenter)

struct BossBuomChuaSpawnBuffterFly : BossSpawner {
  BossBuomChuaSpawnBuffterFly() : BossSpawner("SpawnBuffterFly", {.windUp = 0.25f, .shoot = 0.25f}) {}
  WEAPON_STEPS(SpawnButtterflyStep1, SpawnButtterflyStep2, SpawnButtterflyStep3)
};
COMPONENT(BossBuomChuaSpawnBuffterFly)

// Holds the boss while two tweens turn its laser guns, from which the plasma comes. The template calls step 3, which
// lets the boss go on.
class BossBuomChuaPlasmaGunLeftRight : public BossArmament {
 public:
  // True from step 1 until Rest, not just while Volley runs. Meanwhile the lasers leave their
  // angle alone, and a new laser attack is put off.
  bool isRotationGunPlasma = false;

  // On an inactive object nothing happens at all, so the path isn't paused and the flag stays
  // down.
  void ShootPlasmaStep1() {
    if (object().activeInTree()) Start(Volley());
  }
  void ShootPlasmaStep3() {
    boss().pathMover()->Resume();
    Rest();
  }
  // The routine has to stop first, or a volley still waiting would show the effect and start the
  // gun after Rest had tidied up.
  void CeaseFire() override {
    StopRoutines();
    Rest();
  }

  FIELDS(effect, gun, tweenLaserLeft, tweenLaserRight)
  OPERATIONS(ShootPlasmaStep1, ShootPlasmaStep3)

 private:
  // The flag goes up before the first wait, so a laser attack asked for during the warm-up already
  // sees it. The effect appears after 0.6 seconds and the gun starts at 3.8. The routine ends
  // there with the boss still held; step 3 releases it.
  Routine Volley() {
    isRotationGunPlasma = true;
    for (auto& tween : {tweenLaserLeft, tweenLaserRight}) tween->Restart();
    boss().pathMover()->Pause(0);
    co_await Seconds(0.6f);
    SetShown(effect, true);
    co_await Seconds(3.2f);
    if (gun) gun->StartShotRoutine();
  }
  void Rest() {
    isRotationGunPlasma = false;
    SetShown(effect, false);
    for (auto& tween : {tweenLaserLeft, tweenLaserRight}) {
      // The tween is switched off before the angle is reset, as a running one would turn the gun
      // away again.
      tween->SetEnabled(false);
      tween->object().SetLocalAngle(0);
    }
  }

  Ref<SceneObject> effect;
  Ref<ZelbShotCtrl> gun;
  Ref<TweenRotation> tweenLaserLeft, tweenLaserRight;
};
COMPONENT(BossBuomChuaPlasmaGunLeftRight)

class BossBuomChuaLaserGun;

class BossBuomChuaClanWarAction : public BlinkingBoss<ClanWarBoss> {
 public:
  void ShootMainWeapon() { Shoot("ShootMainWeapon", {bossMainWeanponCenter}); }
  void ShootMainMiniGun() { Shoot("ShootMainMiniGun", {bossMainWeanponMiniGunLeft, bossMainWeanponMiniGunRight}); }
  // The plasma guns and the lasers put each other off once, and then fire in any case.
  void ShootGunPlasma();
  void ShootLaser();
  void SpawBuffterfly() { bossSpawnBuffterfly->ShootMainWeaponStep1(); }
  void ShootBulletAfterBlink() { bossMainWeanponCenter->ShootBulletAfterBlink(); }
  bool IsPlasmaTurning() const { return bossPlasmaGun->isRotationGunPlasma; }

  FIELDS_AND(BlinkingBoss, bossMainWeanponCenter, bossMainWeanponMiniGunLeft, bossMainWeanponMiniGunRight,
             bossLaserGunLeft, bossLaserGunRight, bossSpawnBuffterfly, bossPlasmaGun)
  OPERATIONS_AND(ClanWarBoss, ShootMainWeapon, ShootMainMiniGun, ShootGunPlasma, ShootLaser, SpawBuffterfly,
                 ShootBulletAfterBlink)

 private:
  Ref<BossBuomChuaMainWeaponCenter> bossMainWeanponCenter;
  Ref<BossWeapon> bossMainWeanponMiniGunLeft, bossMainWeanponMiniGunRight, bossSpawnBuffterfly;
  Ref<BossBuomChuaLaserGun> bossLaserGunLeft, bossLaserGunRight;
  Ref<BossBuomChuaPlasmaGunLeftRight> bossPlasmaGun;
};

// Turns towards the ship from the first warning until its beam goes off. Then the queen jumps.
class BossBuomChuaLaserGun : public BossLaserGun {
 public:
  // isFollowPlayer holds through the charge and the beam. It steers OnFrame, and the left gun's
  // also tells the queen whether to put off the plasma.
  bool thisLaserSetBlink = true, isFollowPlayer = false;

  BossBuomChuaLaserGun() { takesAllLivesInTutorial = false; }

  void OnFrame() override {
    // During a plasma volley the tweens own the angle of these guns, and setting it here each
    // frame would undo their turning.
    if (Queen().IsPlasmaTurning()) return;
    Ref<SceneObject> ship = player_.Find();
    // A gun that isn't following is set straight every frame. One that follows but finds no ship
    // keeps its last angle.
    if (!isFollowPlayer)
      object().SetAngle(0);
    else if (ship)
      HelperHalk::LookAtToDirectionClamp(ship->position() - position(), &object(), 45, 0.6f);
  }
  // A shot that is cut short doesn't reach its own Follow(false), so the sign and the turning are
  // ended here.
  void StopShootLaserWhenDie() override {
    BossLaserGun::StopShootLaserWhenDie();
    Follow(false);
  }
  void ChangeAnim_Atk_To_Idle() { Trigger("isIdle"); }

  FIELDS_AND(BossLaserGun, timeLaserShow, sign)
  OPERATIONS_AND(BossLaserGun, ChangeAnim_Atk_To_Idle)

 private:
  // The cast holds only if the gun belongs to the queen; it can't serve another boss.
  BossBuomChuaClanWarAction& Queen() const { return boss<BossBuomChuaClanWarAction>(); }

  void Follow(bool follows) {
    isFollowPlayer = follows;
    SetShown(sign, follows);
  }

  Routine Shot() override {
    Follow(true);
    Trigger("isAttack1");
    co_await Charge(3);
    Trigger("isAttack2");
    co_await Seconds(timeLaserShow);
    // The beams go off before following ends, because the next OnFrame snaps the gun back to angle
    // 0 and a lit beam would swing with it.
    SetBeams(false);
    Follow(false);
    Trigger("isAttack3");
    // The jump comes last, and its callback has the centre gun play its arrival effect and fire.
    if (thisLaserSetBlink) co_await Queen().BlinkAndJump([this] { Queen().ShootBulletAfterBlink(); });
  }

  float timeLaserShow = 3;
  Ref<SceneObject> sign;
  ShipFinder player_;
};
COMPONENT(BossBuomChuaLaserGun)

void BossBuomChuaClanWarAction::ShootGunPlasma() {
  // Asking the left gun is enough, as ShootLaser starts both together. The wait is chosen once, at
  // the call: a plasma attack called while the lasers follow starts 4 seconds later, whatever they
  // do by then.
  ExtensionMethods::Delay(*this, bossLaserGunLeft->isFollowPlayer ? 4 : 0,
                          [this] { bossPlasmaGun->ShootPlasmaStep1(); });
}

void BossBuomChuaClanWarAction::ShootLaser() {
  // If a volley began at 0 and the lasers are called at 1 second, they start at 4, just after the
  // plasma gun's start at 3.8.
  ExtensionMethods::Delay(*this, IsPlasmaTurning() ? 3 : 0, [this] {
    bossLaserGunLeft->ShootLaserStep1();
    bossLaserGunRight->ShootLaserStep1();
  });
}
COMPONENT(BossBuomChuaClanWarAction)
