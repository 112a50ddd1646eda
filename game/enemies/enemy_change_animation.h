#pragma once
#include <string>
#include <vector>

#include "engine/draw/animator.h"

class EnemyAction2017;
class ZelbShotCtrl;

// Ties an enemy's animation to its guns. An attack is a few steps: the first is taken by the enemy, the others by events
// in its animation. What a step does for each kind of enemy stands in content/tables/attack_steps.json.
class EnemyChangeAnimation : public Behaviour {
 public:
  void OnCreated() override;

  void ChangeAnim_Atk_Step1();
  void ChangeAnim_Atk_Step2();
  void ChangeAnim_Atk_Step3();
  void ChangeAnim_Atk_To_Idle();
  // The second attack of the big bugs.
  void ChangeAnimBigBugStep1();
  void ChangeAnimBigBugStep2();
  void ChangeAnimBigBugStep3();
  void ChangeAnimBigBugIdle();

  void ResetAnimator();
  bool GetBoolAnim(const std::string& name) const;
  void ChangeParameterAnimBoolTrue(std::string name);
  void ChangeParameterAnimBoolFalse(std::string name);
};
