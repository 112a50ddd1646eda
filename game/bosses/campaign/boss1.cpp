// Janus: a main gun on a sweeping mount, sweeping lasers and an aimed gun. At a third of its hit points it leaves for
// a new path, cannot be hit for a while, and unfolds into its second form.
#include "engine/draw/animator.h"
#include "engine/world/collider.h"
#include "game/bosses/boss_laser.h"

class Boss1Action : public BossAction {
 public:
  void Restart() override {
    BossAction::Restart();
    pathMover()->speed = speedStart;
    numShootLaser = 0;
    enemyTransforming = enemyTransformed = false;
  }

  // The new path drops the waypoint actions that the turn has bound, so the boss binds its transformation itself.
  void OnDamagedForm() override {
    Get<Collider>()->SetEnabled(false);
    StartFight();
    SetNextPath();
    if (listPathRandom.empty()) return BossForm1_To_Form2();
    pathMover()->AtPoint(0).Add(this, &Boss1Action::BossForm1_To_Form2);
  }

  void BossForm1_To_Form2() {
    if (!InForm2() || enemyTransformed) return;
    pathMover()->speed = speedEnd;
    pathMover()->Pause(0);
    boss1LaserGun->FinishTweenShootLaser();
    boss1MainWeanponGun->StopShootMainWeapon();
    animBoss1->SetTrigger("isTransform");
    enemyTransforming = enemyTransformed = true;
  }

  void CompleteTransformation() {
    if (bossFx) return;
    pathMover()->Resume();
    animBoss1->SetTrigger("isForm2");
    Get<Collider>()->SetEnabled(true);
    enemyTransforming = false;
  }

  void ShootMainWeaponForm1() {
    if (InForm1()) boss1MainWeanponGun->ShootMainWeaponStep1();
  }
  void ShootMainWeaponForm2() {
    if (InForm2()) boss1MainWeanponGun->ShootMainWeaponStep1();
  }
  // The first laser call of a life only counts.
  void ShootLaserForm1() {
    if (!InForm1() || numShootLaser++ == 0) return;
    pathMover()->Pause(0);
    boss1LaserGun->ShootLaserStep1();
  }
  void ShootLaserForm2() {
    if (InForm2() && numShootLaser++ > 0) boss1LaserGun->ShootLaserStep1();
  }
  void ShootTarget(int timeDelay) { Repeat(isShootTarget, timeDelay, boss1ShootTarget); }

  FIELDS_AND(BossAction, boss1ShootTarget, boss1MainWeanponGun, boss1LaserGun, animBoss1, speedStart, speedEnd)
  OPERATIONS_AND(BossAction, ShootMainWeaponForm1, ShootMainWeaponForm2, ShootLaserForm1, ShootLaserForm2, ShootTarget,
                 BossForm1_To_Form2)

 private:
  bool InForm1() const { return !bossDamged && !enemyTransforming; }
  bool InForm2() const { return bossDamged && !enemyTransforming; }

  Ref<BossWeapon> boss1ShootTarget, boss1MainWeanponGun;
  Ref<BossLaserGun> boss1LaserGun;
  Ref<Animator> animBoss1;
  float speedStart = 1, speedEnd = 1;  // along the path, in the first and the second form
  int numShootLaser = 0;
  bool enemyTransforming = false, enemyTransformed = false, isShootTarget = false;
};
COMPONENT(Boss1Action)

BOSS_WEAPON(Boss1GunTarger, .windUp = 2)

// Fires for as long as its mount sweeps: the end of the tween calls FinishTweenShootMainWeapon.
class Boss1MainWeanponGun : public BossWeapon {
 public:
  Boss1MainWeanponGun() : BossWeapon({.windUp = 2}) {}

  void StopShootMainWeapon() override {
    BossWeapon::StopShootMainWeapon();
    tweenRotZelbShot->object().SetLocalAngle(0);
    tweenRotZelbShot->SetEnabled(false);
    ShowCharge(false);
    ChangeAnim_Atk_To_Idle();
  }

  FIELDS_AND(BossWeapon, tweenRotZelbShot)

 private:
  void OnFire() override { tweenRotZelbShot->Restart(); }

  Ref<TweenRotation> tweenRotZelbShot;
};
COMPONENT(Boss1MainWeanponGun)

class Boss1LaserGun : public SweepingLaserGun {
  float SweepAngle() const override { return 90; }
  void OnRest() override {
    SweepingLaserGun::OnRest();
    if (!boss().bossDamged) boss().pathMover()->Resume();
  }
};
COMPONENT(Boss1LaserGun)

// On the animated body; the end of the transformation calls it.
class Boss1ChangeAnimation : public Behaviour {
 public:
  void OnDisabled() override { SetShown(effectForm2, false); }
  void Form1_To_Form2_Complete() {
    effectForm2->SetActive(true);
    object().GetInParents<Boss1Action>()->CompleteTransformation();
  }

  FIELDS(effectForm2)
  OPERATIONS(Form1_To_Form2_Complete)

 private:
  Ref<SceneObject> effectForm2;
};
COMPONENT(Boss1ChangeAnimation)
