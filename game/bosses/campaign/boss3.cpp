// Citadel: three cores hold up a shield. While it is up the boss fires and cannot be hurt; when the last core is
// destroyed the boss lies stunned and open until the shield returns.
#include <algorithm>
#include <array>

#include "engine/draw/animator.h"
#include "engine/world/collider.h"
#include "game/bosses/boss_weapon.h"
#include "game/enemies/enemy_collision.h"
#include "game/enemies/special/enemy_mui_ten_xanh_rotate.h"

class Boss3ShieldCore : public EnemyPartCollision {
 public:
  bool isShieldCoreDie = false;

  void OnContact(Collider& other) override { HandleContact(other); }
  void ResetData() {
    Refill();
    SetIntact(true);
  }

  FIELDS_AND(EnemyPartCollision, hpShieldCore, sShieldCoreShow, sShieldCoreHide)

 private:
  int FullHitPoints() const override { return hpShieldCore; }
  void Break(bool fromServer) override;
  void SetIntact(bool intact) {
    isShieldCoreDie = !intact;
    Get<Sprite>()->picture = intact ? sShieldCoreShow : sShieldCoreHide;
    Get<Collider>()->SetEnabled(intact);
  }

  int hpShieldCore = 0;
  PictureName sShieldCoreShow, sShieldCoreHide;  // intact, destroyed
};
COMPONENT(Boss3ShieldCore)

// The shield's own hit box. It swallows shots without harm, and ignores lasers and the dead zone.
class Boss3ShieldController : public EnemyArmour {
 public:
  void OnContact(Collider& other) override { HandleContact(other); }
  std::array<Ref<Boss3ShieldCore>, 3> cores() const { return {shieldCore1, shieldCore2, shieldCore3}; }

  FIELDS_AND(EnemyCollisionBase, shieldCore1, shieldCore2, shieldCore3)

 private:
  Ref<Boss3ShieldCore> shieldCore1, shieldCore2, shieldCore3;
};
COMPONENT(Boss3ShieldController)

class Boss3MainWeanponCenter : public BossWeapon {
 public:
  Boss3MainWeanponCenter() : BossWeapon({.windUp = 1.1f, .tidy = 1}) {}

 private:
  bool MayFire() override { return boss().IsShielded(); }
};
COMPONENT(Boss3MainWeanponCenter)

// A turret that follows the ship, and keeps its aim from the first shot until 1 s after the last.
class Boss3MainWeanponLeftRight : public BossWeapon {
 public:
  Boss3MainWeanponLeftRight() : BossWeapon({.tidy = 1}) {}
  void Follow(bool follows) { gunFollowPlayer->isStartFollow = follows; }

  FIELDS_AND(BossWeapon, gunFollowPlayer)

 private:
  bool MayFire() override { return boss().IsShielded(); }
  void OnFire() override { Follow(false); }
  void OnRest() override { Follow(boss().IsShielded()); }

  Ref<Enemy_MuiTenXanh_Rotate> gunFollowPlayer;
};
COMPONENT(Boss3MainWeanponLeftRight)

class Boss3Action : public BossAction {
 public:
  bool IsShielded() const override { return shieldIsActive; }

  void Die(EnemyKilledBy type) override {
    BossAction::Die(type);
    isFollowed = false;
    SetShield(true);
  }

  void ShootMainWeaponCenter(int timeDelay) {
    Repeat(isShootMainWeaponCenter, timeDelay, [this] {
      if (shieldIsActive) boss3MainWeanponCenter->ShootMainWeaponStep1();
    });
  }
  void ShootMainWeaponLeftRight(int timeDelay2Shoot) {
    Repeat(isShootGunLeftRight, timeDelay2Shoot,
           [this, isFirst = true]() mutable { Start(LeftThenRight(std::exchange(isFirst, false))); });
  }
  void GunFollowPlayer() {
    if (!std::exchange(isFollowed, true)) FollowPlayer(true);
  }

  // A core was destroyed.
  void Boss3Shield_Hide() {
    if (std::ranges::all_of(shieldController->cores(), [](auto& core) { return core->isShieldCoreDie; })) Start(Stun());
  }

  FIELDS_AND(BossAction, animBoss3, boss3MainWeanponCenter, boss3MainWeanponLeft, boss3MainWeanponRight,
             timeBetweenGunLeft_Right, timeHideShield, shieldController)
  OPERATIONS_AND(BossAction, ShootMainWeaponCenter, ShootMainWeaponLeftRight, GunFollowPlayer)

 private:
  // The first volley winds up even without the shield; the guns then look at it before they fire.
  Routine LeftThenRight(bool isFirst) {
    if (!shieldIsActive && !isFirst) co_return;
    boss3MainWeanponLeft->ShootMainWeaponStep1();
    co_await Seconds(timeBetweenGunLeft_Right);
    if (shieldIsActive || isFirst) boss3MainWeanponRight->ShootMainWeaponStep1();
  }

  Routine Stun() {
    SetShield(false);
    pathMover()->Pause(0);
    animBoss3->SetTrigger("isStun");
    co_await Seconds(timeHideShield);
    pathMover()->Resume();
    animBoss3->SetTrigger("isIdle");
    SetShield(true);
  }

  void SetShield(bool up) {
    shieldIsActive = up;
    shieldController->object().SetActive(up);
    FollowPlayer(up);
    if (!up) return;
    for (auto& core : shieldController->cores()) core->ResetData();
  }

  void FollowPlayer(bool follows) {
    boss3MainWeanponLeft->Follow(follows);
    boss3MainWeanponRight->Follow(follows);
  }

  Ref<Animator> animBoss3;
  Ref<BossWeapon> boss3MainWeanponCenter;
  Ref<Boss3MainWeanponLeftRight> boss3MainWeanponLeft, boss3MainWeanponRight;
  Ref<Boss3ShieldController> shieldController;
  float timeBetweenGunLeft_Right = 1.6f, timeHideShield = 6;
  bool shieldIsActive = true;
  bool isShootMainWeaponCenter = false, isShootGunLeftRight = false, isFollowed = false;
};
COMPONENT(Boss3Action)

void Boss3ShieldCore::Break(bool) {
  if (isShieldCoreDie) return;  // a further hit of the same step must not stun the boss again
  Pool_EffectDie();
  SetIntact(false);
  object().GetInParents<Boss3Action>()->Boss3Shield_Hide();
}
