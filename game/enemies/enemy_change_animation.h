#pragma once
#include <string>
#include <vector>

#include "engine/draw/animator.h"
#include "engine/ui/tweens.h"
#include "game/enemies/attack_steps.h"

class EnemyAction2017;
class ZelbShotCtrl;

// Ties an enemy's animation to its guns; it is on the animator's object. An attack has several steps: the enemy starts
// the first, and animation events start the others. AttackSteps defines the steps for each kind of enemy.
class EnemyChangeAnimation : public Behaviour {
 public:
  void OnCreated() override;

  void ChangeAnim_Atk_Step1() { Take(&AttackSteps::Row::step1); }
  void ChangeAnim_Atk_Step2() { TakeRefreshed(&AttackSteps::Row::step2); }
  void ChangeAnim_Atk_Step3() { TakeRefreshed(&AttackSteps::Row::step3); }
  void ChangeAnim_Atk_To_Idle() { TakeRefreshed(&AttackSteps::Row::idle); }

  // The second attack of the big bugs.
  void ChangeAnimBigBugStep1() { Trigger("isAttack2.1"); }
  void ChangeAnimBigBugStep2();
  void ChangeAnimBigBugStep3() { Trigger("isAttack2.3"); }
  void ChangeAnimBigBugIdle();

  // Attacks in a loop outside a level, for previewing the enemy.
  void EnemyShootTest();
  void EnemyStopShoot();

  void ResetAnimator();
  bool GetBoolAnim(const std::string& name) const { return anim->Flag(name) != 0; }
  void ChangeParameterAnimBoolTrue(std::string name) { anim->SetFlag(name, true); }
  void ChangeParameterAnimBoolFalse(std::string name) { anim->SetFlag(name, false); }

  // Animations may name these; they do nothing.
  void KillTween() {}
  void StopAPoint(int id) {}
  void MoveTweenToTarget() {}

  // ---- operations that attack steps call

  void Trigger(std::string name) { anim->SetTrigger(std::move(name)); }
  void StartGuns();
  void StopGuns();
  // Starts the n-th gun, from 0, if there is one.
  void StartGun(int n);
  void StopGun(int n);
  void ResumePath();
  void StartShaking();
  void StopShaking();

  FIELDS(tween_MuiTenXanh_Rung)
  OPERATIONS(ChangeAnim_Atk_Step1, ChangeAnim_Atk_Step2, ChangeAnim_Atk_Step3, ChangeAnim_Atk_To_Idle,
             ChangeAnimBigBugStep1, ChangeAnimBigBugStep2, ChangeAnimBigBugStep3, ChangeAnimBigBugIdle,
             ChangeParameterAnimBoolTrue, ChangeParameterAnimBoolFalse, EnemyShootTest, EnemyStopShoot, Trigger,
             StartGuns, StopGuns, StartGun, StopGun, ResumePath, StartShaking, StopShaking, KillTween, StopAPoint,
             MoveTweenToTarget)

 private:
  void Take(AttackSteps::Steps AttackSteps::Row::*steps);
  // Fetches the enemy's current guns, then runs the steps.
  void TakeRefreshed(AttackSteps::Steps AttackSteps::Row::*steps);
  void TakeFrom(const AttackSteps::Steps& steps, size_t next);
  bool Stunned() const;
  Routine StartAnimShoot();
  Routine StartShoot();

  Ref<EnemyAction2017> enemyActionIns;
  Ref<Animator> anim;
  std::vector<Ref<ZelbShotCtrl>> gunCtrlList;
  RoutineHandle firstTestShot_;
  Ref<TweenPosition> tween_MuiTenXanh_Rung;  // shakes it while it aims
};
