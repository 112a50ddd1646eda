// Phantom: two miniguns, a centre gun, and two lasers that cage the ship. After each laser shot it blinks and jumps.
#include "game/bosses/blinking_boss.h"
#include "game/bosses/boss_laser.h"

class Boss5Action : public BlinkingBoss<BossAction> {
 public:
  void ShootMainWeapon(int timeDelay) {
    Repeat(isShootMainWeaponCenter, timeDelay, [this] { Start(MainVolley()); });
  }
  void ShootLaser(int timeDelay) {
    Repeat(isShootLaser, timeDelay, [this] {
      boss5LaserGunLeft->ShootLaserStep1();
      boss5LaserGunRight->ShootLaserStep1();
    });
  }

  FIELDS_AND(BlinkingBoss, boss5MainWeanponCenter, boss5MainWeanponMiniGunLeft, boss5MainWeanponMiniGunRight,
             boss5LaserGunLeft, boss5LaserGunRight)
  OPERATIONS_AND(BossAction, ShootMainWeapon, ShootLaser)

 private:
  Routine MainVolley() {
    constexpr float timeDelayShootCenter = 1.6f;
    boss5MainWeanponMiniGunLeft->ShootMainWeaponStep1();
    boss5MainWeanponMiniGunRight->ShootMainWeaponStep1();
    co_await Seconds(timeDelayShootCenter);
    boss5MainWeanponCenter->ShootMainWeaponStep1();
  }

  Ref<BossWeapon> boss5MainWeanponCenter, boss5MainWeanponMiniGunLeft, boss5MainWeanponMiniGunRight;
  Ref<BossLaserGun> boss5LaserGunLeft, boss5LaserGunRight;
  bool isShootMainWeaponCenter = false, isShootLaser = false;
};
COMPONENT(Boss5Action)

BOSS_WEAPON(Boss5MainWeanponMiniGun)

// Its stop fires the controller once more, if that has finished.
struct Boss5MainWeanponCenter : BossWeapon {
  Boss5MainWeanponCenter() : BossWeapon({}) {}
  void StopShootMainWeapon() override { StartGuns(); }
};
COMPONENT(Boss5MainWeanponCenter)

// Its beam aims at an object that a tween moves sideways, further in the damaged form.
class Boss5LaserGun : public BossLaserGun {
 public:
  Boss5LaserGun() { takesAllLivesInTutorial = false; }

  void StopShootLaserWhenDie() override {
    BossLaserGun::StopShootLaserWhenDie();
    if (tweenLaserTarget) ResetAim();
  }
  void ChangeAnim_Atk_To_Idle() { Trigger("isIdle"); }

  FIELDS_AND(BossLaserGun, thisLaserSetBlink, tweenLaserTarget, xTweenLaserTargetStep1, xTweenLaserTargetStep2)
  OPERATIONS_AND(BossLaserGun, ChangeAnim_Atk_To_Idle)

 private:
  static constexpr Vec2 posTweenStart{3, -16};
  static constexpr float timeLaserShow = 5;

  Routine Shot() override {
    Trigger("isAttack1");
    ChangeTweenTargetPos();
    co_await Charge(3);
    Trigger("isAttack2");
    co_await Seconds(0.5f);
    tweenLaserTarget->Restart();
    co_await Seconds(timeLaserShow - 0.5f);
    SetBeams(false);
    Trigger("isAttack3");
    ResetAim();
    for (auto& beam : spriteBasedLaserList) beam->object().SetAngle(thisLaserSetBlink ? -81 : -99);
    if (thisLaserSetBlink) co_await boss<Boss5Action>().BlinkAndJump();
  }

  void ChangeTweenTargetPos() {
    tweenLaserTarget->to = {boss().bossDamged ? xTweenLaserTargetStep2 : xTweenLaserTargetStep1, posTweenStart.y};
  }

  void ResetAim() {
    tweenLaserTarget->SetEnabled(false);
    tweenLaserTarget->object().SetLocalPosition(posTweenStart);
  }

  bool thisLaserSetBlink = true;  // the template clears it on one of the two guns
  Ref<TweenPosition> tweenLaserTarget;
  float xTweenLaserTargetStep1 = 2, xTweenLaserTargetStep2 = 8;
};
COMPONENT(Boss5LaserGun)
