// Hydra: four skills. Each volley looks up in a table which controllers its skill has at the present hit points.
#include "engine/draw/animator.h"
#include "game/bosses/boss_weapon.h"
#include "game/bosses/phases.h"
#include "game/frame/extension_methods.h"

// Timed volley loops on the boss pick table entries and hand each one to the gun, whose steps
// start bullet controllers after the entry's delays. The loops run on the boss, while the steps
// run as routines of the gun, so the gun's CeaseFire can drop a volley without ending the loop
// behind it. The attack flag raised for some skills stays up until the animation handler lowers
// it. The bullets at the end carry guns themselves and run their own attack each time they are
// enabled.
class Boss11GunMain : public Behaviour, public BossPart {
 public:
  using Entry = const ActionPropertiesChange&;

  Routine ShootMainWeaponStep1(Entry entry) {
    FireAfterDelays(entry);
    co_return;
  }

  // Lights its effects one by one, then fires the controllers below each of the entry's, one by one.
  Routine ShootMainWeaponStep2(Entry entry) {
    // With three effects the lights take 0.45 s before the first gun's own delay begins.
    for (auto& effect : effectStepGun2) {
      co_await Seconds(0.15f);
      effect->SetActive(true);
    }
    for (const BulletInfo& info : entry.bulletInfoData) {
      for (auto& gun : GunsBelow(*info.bulletInfo)) {
        co_await Seconds(info.timeDelayShoot);
        gun->StartShotRoutine();
      }
      // Here the skill delay follows the guns instead of preceding them, and the last entry waits
      // too. One entry with two guns, a shoot delay of 0.2 and a skill delay of 1 fires at 0.2 and
      // 0.4 s after the lights, and the effects go out at 1.4 s.
      co_await Seconds(info.timeDelaySkill);
    }
    EndEffectGun2();
  }

  Routine ShootMainWeaponStep3(Entry entry) {
    effectStepGun3->SetActive(true);
    FireAfterDelays(entry);
    // The effect lasts 1 s whatever the entry holds, so a controller with a longer delay fires
    // after it has gone out.
    co_await Seconds(1);
    EndEffect();
  }

  Routine ShootMainWeaponStep4(Entry entry) {
    // Adds to each controller's own delay: one set to 1 s fires 1.2 s after the step begins.
    co_await Seconds(0.2f);
    FireAfterDelays(entry);
  }

  void StopShootMainWeapon() { StopAll(gunCtrlListUse); }
  void FinishTweenShootMainWeapon() { StopShootMainWeapon(); }
  void EndEffect() { effectStepGun3->SetActive(false); }
  void EndEffectGun2() { HideAll(effectStepGun2); }

  // A step that is stopped halfway never reaches the line that hides its effects, so they are
  // hidden here.
  void CeaseFire() override {
    StopRoutines();
    EndEffect();
    EndEffectGun2();
  }

  FIELDS(effectStepGun2, effectStepGun3, gunCtrlListUse)
  OPERATIONS(StopShootMainWeapon, FinishTweenShootMainWeapon, EndEffect, EndEffectGun2)

 private:
  // Does not wait between controllers, so all delays count from the same moment: 0.5 and 1 fire at
  // 0.5 and 1 s, not at 0.5 and 1.5 s.
  void FireAfterDelays(Entry entry) {
    for (const BulletInfo& info : entry.bulletInfoData) {
      ExtensionMethods::Delay(*this, info.timeDelaySkill, [gun = info.bulletInfo] { gun->StartShotRoutine(); });
    }
  }

  std::vector<Ref<SceneObject>> effectStepGun2;
  Ref<SceneObject> effectStepGun3;
  BossWeapon::Guns gunCtrlListUse;
};
COMPONENT(Boss11GunMain)

// The skills have no guard: a second call starts a second chain of volleys.
class Boss11Action : public BossAction {
 public:
  void Restart() override {
    BossAction::Restart();
    phase = 0;
  }

  void ShootSkill1(int timeDelay) { Chain(timeDelay, {"ShootSkill1", &Boss11GunMain::ShootMainWeaponStep1, true}); }
  void ShootSkill2(int timeDelay) { Chain(timeDelay, {"ShootSkill2", &Boss11GunMain::ShootMainWeaponStep2, false}); }
  void ShootSkill3(int timeDelay) { Chain(timeDelay, {"ShootSkill3", &Boss11GunMain::ShootMainWeaponStep3, false}); }
  void ShootSkill4(int timeDelay) { Chain(timeDelay, {"ShootSkill4", &Boss11GunMain::ShootMainWeaponStep4, true}); }
  void AnimAttack1() { animBoss->SetFlag("attack1", 1); }

  FIELDS_AND(BossAction, boss11GunMainWeapon, miniPhase, animBoss)
  OPERATIONS_AND(BossAction, ShootSkill1, ShootSkill2, ShootSkill3, ShootSkill4, AnimAttack1)

 private:
  struct Skill {
    const char* name;
    Routine (Boss11GunMain::*step)(Boss11GunMain::Entry);
    bool animates;
  };

  // Passes the last phase in and stores the result, so the choice can depend on the phase before;
  // Restart sets it back to 0 for a new life.
  int GetNumberPhase() { return phase = PhaseByHitPoints(miniPhase.listPhaseElement, currentHP, maxHP, phase); }

  // The loop outlives this call, so the lambda holds its own copy of the skill.
  void Chain(int period, Skill skill) {
    Start(VolleyLoop(float(period), [this, skill] { Volley(skill); }));
  }

  void Volley(const Skill& skill) {
    // An empty list has no element to index below.
    if (miniPhase.listPhaseElement.empty()) return;
    Boss11GunMain& gun = *boss11GunMainWeapon;
    // The phase is worked out once per volley. Steps keep a reference to their entry across waits,
    // so the table must not change while one runs.
    for (const auto& entry : miniPhase.listPhaseElement[size_t(GetNumberPhase())].listActionPropertiesChange) {
      // A phase without an entry of this name makes the volley do nothing; several matching
      // entries start together.
      if (entry.actionName != skill.name) continue;
      if (skill.animates) AnimAttack1();
      if (gun.object().activeInTree()) gun.Start((gun.*skill.step)(entry));
    }
  }

  Ref<Boss11GunMain> boss11GunMainWeapon;
  MiniPhase miniPhase;
  Ref<Animator> animBoss;
  int phase = 0;
};
COMPONENT(Boss11Action)

// Beside the body's animator, whose clips call it.
class Boss11ChangeAnimation : public Behaviour {
 public:
  void EndAnimation() { Get<Animator>()->SetFlag("attack1", 0); }
  void ChangeAnimStep2() { Get<Animator>()->SetTrigger("isAttack2"); }
  void ChangeAtkToIdle() { Get<Animator>()->SetTrigger("isIdle"); }
  void ChangeOutScene() { Get<Animator>()->SetTrigger("isOutScene"); }
  void ChangeDashUp() { Get<Animator>()->SetTrigger("isDashUp"); }

  OPERATIONS(EndAnimation, ChangeAnimStep2, ChangeAtkToIdle, ChangeOutScene, ChangeDashUp)
};
COMPONENT(Boss11ChangeAnimation)

// A bullet that carries guns of its own.
class GunCarryingBullet : public Behaviour {
 public:
  void OnEnabled() override {
    SetShown(effect, true);
    Start(Attack());
  }
  void ReleaseBullet() { ZelbObjectPool::Instance()->ReleaseBullet(Get<ZelbBullet>()); }

  FIELDS(gun, effect)
  OPERATIONS(ReleaseBullet)

 protected:
  virtual Routine Attack() = 0;

  BossWeapon::Guns gun;
  Ref<SceneObject> effect;
};

// Bursts once and is gone.
class BulletBoss11OverrideController : public GunCarryingBullet {
  Routine Attack() override {
    co_await Seconds(1.5f);
    gun.at(0)->StartShotRoutine();
    co_await Seconds(0.1f);
    ReleaseBullet();
  }
};
COMPONENT(BulletBoss11OverrideController)

// Fires one gun for a while, then another. Its template releases it.
class BulletBoss11EndOverride : public GunCarryingBullet {
 public:
  FIELDS_AND(GunCarryingBullet, timeStep1, timeDelay)

 private:
  Routine Attack() override {
    // With the default times the first gun fires from 1.2 to 3.2 s and the second starts at 3.95
    // s, so the list needs two guns.
    co_await Seconds(1.2f);
    gun.at(0)->StartShotRoutine();
    co_await Seconds(timeStep1);
    gun.at(0)->StopShotRoutine();
    co_await Seconds(timeDelay);
    gun.at(1)->StartShotRoutine();
  }

  float timeStep1 = 2, timeDelay = 0.75f;
};
COMPONENT(BulletBoss11EndOverride)
