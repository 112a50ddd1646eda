#pragma once
#include <vector>

#include "game/bosses/boss_action.h"
#include "game/bosses/phases.h"
#include "game/enemies/enemy_change_gun.h"

// What guns and lasers of bosses have in common: they know their boss, move the animators on and below their object,
// and can be tried out alone.
class BossArmament : public Behaviour, public BossPart {
 public:
  void OnCreated() override { boss_ = object().GetInParents<BossAction>(); }

 protected:
  template <class Action = BossAction>
  Action& boss() const {
    return static_cast<Action&>(*boss_);
  }
  void Trigger(const char* trigger);
  // Attacks now and every 8 s, for trying a weapon out.
  Routine AttackForEver(std::function<void()> attack);

 private:
  Ref<BossAction> boss_;
};

// A gun of a boss. Every volley takes the same steps, see Volley: wind up, choose controllers and fire, stop, tidy up.
// A named weapon is a row of times (BOSS_WEAPON), or a class that overrides a step where it does more.
//
// Which controllers fire follows from what the template fills in: a random set of listTypeGun, never the same twice
// running; gunCtrlListPhase1, or gunCtrlListPhase2 in the damaged form; gunCtrlList; or else all controllers below. A
// boss with phases hands over the list of its action instead, see Shoot.
class BossWeapon : public BossArmament {
 public:
  using Guns = std::vector<Ref<ZelbShotCtrl>>;
  using BulletList = std::vector<BulletData>;
  using TypeGunMainWeapon = TypeGunEnemy;

  // A time that the row leaves open: the template gives it, or one of the template's events calls the next step.
  static constexpr float kOpen = -1;
  // In seconds.
  struct Times {
    float windUp = kOpen;  // from step 1 until step 2, which waits it too when it is called alone
    float delay = 0;       // from then until the controllers start
    float shoot = kOpen;   // from then until step 3
    float stop = 0;        // from step 3 until the controllers stop
    float tidy = 0;        // from then until the charge effect is hidden and the weapon rests
    bool stops = true;     // whether step 3 stops the controllers; otherwise they end by themselves
  };

  explicit BossWeapon(Times times) : timeWindUp(times.windUp), timeShoot(times.shoot), times_(times) {}

  void OnCreated() override;
  void OnDisabled() override { ShowCharge(false); }
  void CeaseFire() override;

  // Starts a volley with these controllers, one after the other. The list belongs to the boss.
  void Shoot(const BulletList& list);
  void ShootMainWeaponStep1() { StartVolley(bulletData); }
  void ShootMainWeaponStep2() { Start(WindUpAndFire()); }
  void ShootMainWeaponStep3() { Start(EndVolley(bulletData)); }
  virtual void StopShootMainWeapon();
  void FinishTweenShootMainWeapon() { StopShootMainWeapon(); }
  void ChangeAnim_Atk_To_Idle() { Trigger("isIdle"); }
  Routine StartShootTest() {
    return AttackForEver([this] { ShootMainWeaponStep1(); });
  }

  float timeWindUp, timeShoot;
  const BulletList* bulletData = nullptr;  // what Shoot was last given

  FIELDS(timeWindUp, timeShoot, effectStep1Gun, gunCtrlList, gunCtrlListPhase1, gunCtrlListPhase2, listTypeGun)
  OPERATIONS(ShootMainWeaponStep1, ShootMainWeaponStep2, ShootMainWeaponStep3, StopShootMainWeapon,
             FinishTweenShootMainWeapon, ChangeAnim_Atk_To_Idle, StartShootTest)

 protected:
  // False skips the shots of this volley.
  virtual bool MayFire() { return true; }
  // The controllers are about to start.
  virtual void OnFire() {}
  // The volley is over and tidied up.
  virtual void OnRest() {}
  void StartGuns() { StartAll(gunCtrlListUse); }
  // A volley with a list of its own: the second attack of a weapon that has two.
  void StartVolley(const BulletList* list);
  // At step 3 of a volley with this list.
  virtual void StopVolley(const BulletList* list);
  void ShowCharge(bool shown) { SetShown(effectStep1Gun, shown); }

 private:
  Routine Volley(const BulletList* list);
  Routine WindUpAndFire();
  Routine Fire(const BulletList* list);
  Routine EndVolley(const BulletList* list);
  const Guns& GetTypeGunToShoot();

  Times times_;
  Ref<SceneObject> effectStep1Gun;  // announces the volley; several effects are its children
  Guns gunCtrlList, gunCtrlListPhase1, gunCtrlListPhase2;
  std::vector<TypeGunMainWeapon> listTypeGun;
  int valueChooseOld = 0;
  Guns gunCtrlListUse;  // of the last volley, at first gunCtrlList
};

// A weapon that calls one turn of the scene's group of this name.
class BossSpawner : public BossWeapon {
 public:
  BossSpawner(const char* group, Times times) : BossWeapon(times), group_(group) {}

  FIELDS_AND(BossWeapon, tranSpawnBaby)

 private:
  void OnFire() override;

  const char* group_;
  Ref<SceneObject> tranSpawnBaby;  // where they come from
};

// A weapon with a second controller, which it keeps above the screen. That one fires when the volley is over.
class BossWeaponWithRain : public BossWeapon {
 public:
  using BossWeapon::BossWeapon;
  void CeaseFire() override;

 protected:
  // Makes the second controller, so far from the middle of the screen's upper edge. Call it in OnFirstFrame.
  void PlaceAbove(const Template& controller, Vec2 offset);
  // Sets up the second controller's list for this volley.
  virtual void Prepare(ZelbShotCtrl& above) = 0;
  void OnRest() override;

 private:
  Ref<ZelbShotCtrl> above_;
};

// A weapon that is nothing but its times: BOSS_WEAPON(Boss7MainWeanponHead, .windUp = 2, .shoot = 0, .stop = 2)
#define BOSS_WEAPON(Name, ...)                 \
  struct Name : BossWeapon {                   \
    Name() : BossWeapon(Times{__VA_ARGS__}) {} \
  };                                           \
  COMPONENT(Name)
