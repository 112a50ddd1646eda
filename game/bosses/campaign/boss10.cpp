// Orrery: an aimed gun, the guns of its small satellites, and a ring of large ones that speeds up now and then. The
// damaged form changes both guns' patterns and adds two large satellites.
#include "engine/ui/tweens.h"
#include "game/bosses/boss_weapon.h"

BOSS_WEAPON(Boss10GunTarger, .windUp = 2)
BOSS_WEAPON(Boss10VeTinhNho, .windUp = 2)

// The ring of large satellites.
class Boss10VeTinhTo : public Behaviour, public BossPart {
 public:
  void OnEnabled() override { Start(ShowVeTinhStart()); }
  void OnDisabled() override {
    HideAll({objVetinh1, objVetinh2, objVetinh3, objVetinh4});
    SetFast(false);
  }
  void CeaseFire() override {
    StopRoutines();
    SetFast(false);
  }

  void ChangeDurationRotation() { Start(SpeedUp()); }
  void AddVeTinhPhare2() { SetAllShown({objVetinh3, objVetinh4}, true); }

  FIELDS(tweenRotation, intDurationNormal, intDurationFast, timneRotationFast, objVetinh1, objVetinh2, objVetinh3,
         objVetinh4, fxRotationFastList)

 private:
  Routine ShowVeTinhStart() {
    co_await Seconds(3);
    SetAllShown({objVetinh1, objVetinh2}, true);
  }

  Routine SpeedUp() {
    SetFast(true);
    co_await Seconds(timneRotationFast);
    SetFast(false);
  }

  void SetFast(bool fast) {
    if (tweenRotation) tweenRotation->duration = fast ? intDurationFast : intDurationNormal;
    SetAllShown(fxRotationFastList, fast);
  }

  Ref<TweenRotation> tweenRotation;
  float intDurationNormal = 8, intDurationFast = 4;  // seconds for one turn
  float timneRotationFast = 2;                       // how long a speed-up lasts
  Ref<SceneObject> objVetinh1, objVetinh2, objVetinh3, objVetinh4;
  std::vector<Ref<SceneObject>> fxRotationFastList;
};
COMPONENT(Boss10VeTinhTo)

class Boss10Action : public BossAction {
 public:
  void OnDamagedForm() override { boss10VeTinhTo->AddVeTinhPhare2(); }

  void ShootTarget(int timeDelay) { Repeat(isShootTarget, timeDelay, boss10GunTarger); }
  void ShootVeTinhNho(int timeDelay) { Repeat(isShootVeTinhNho, timeDelay, boss10VeTinhNho); }
  void ChangeSpeedVeTinhTo(int timeDelay) {
    Repeat(isChangeSpeedVeTinhTo, timeDelay, [this] { boss10VeTinhTo->ChangeDurationRotation(); });
  }

  FIELDS_AND(BossAction, boss10GunTarger, boss10VeTinhNho, boss10VeTinhTo)
  OPERATIONS_AND(BossAction, ShootTarget, ShootVeTinhNho, ChangeSpeedVeTinhTo)

 private:
  Ref<BossWeapon> boss10GunTarger, boss10VeTinhNho;
  Ref<Boss10VeTinhTo> boss10VeTinhTo;
  bool isShootTarget = false, isShootVeTinhNho = false, isChangeSpeedVeTinhTo = false;
};
COMPONENT(Boss10Action)
