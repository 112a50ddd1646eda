#pragma once
#include "engine/draw/animator.h"

// Moves the Sword Saint's aura and hands, and returns each to idle after its time. Hand pair 1 casts the wind thrust
// and the spin sword; pair 2 swings swords, which hurt by the colliders that their clips switch on.
class BossSwordSaintAnimController : public Behaviour {
 public:
  void LockSword_Attack() { Start(AuraAttack()); }
  void WindThrushLeft_Attack() { Start(Swing(animHand_Left1, "isAttack1", 1.3f)); }
  void WindThrushRight_Attack() { Start(Swing(animHand_Right1, "isAttack1", 1.3f)); }
  // Leaves pair 1 deactivated until some time after SpinWord_Idle.
  void SpinWord_Attack() { Start(SpinAttack()); }
  void SpinWord_Idle() { Start(Recover()); }
  void ComboSwordLeft_Attack1_Long() { Start(Swing(animHand_Left2, "isAttack4", 2.32f)); }
  void ComboSwordRight_Attack1_Long() { Start(Swing(animHand_Right2, "isAttack4", 2.32f)); }
  void ComboSwordLeft_Attack1() { Start(Swing(animHand_Left2, "isAttack1", 2.4f)); }
  void ComboSwordRight_Attack1() { Start(Swing(animHand_Right2, "isAttack1", 2.4f)); }
  void ComboSwordLeft_Attack2() { Start(Swing(animHand_Left2, "isAttack3", 2.32f)); }
  void ComboSwordRight_Attack2() { Start(Swing(animHand_Right2, "isAttack3", 2.32f)); }
  void StabbSword() { Start(Stab()); }
  void DeActiveHand2();
  bool IsDeAvtiveHand1() const { return animHand_Right1->state() == "Boss15_Hand1_DeActive"; }

  // Shows the aura and the hands, or hides them.
  void ActiveGameObj(bool shown = true);
  // Ends every movement at once.
  void Rest();

  FIELDS(animAura, animHand_Left1, animHand_Right1, animHand_Left2, animHand_Right2, effectSmokeHand_Left,
         effectSmokeHand_Right)
  OPERATIONS(ComboSwordLeft_Attack2, ComboSwordRight_Attack2, DeActiveHand2)

 private:
  Routine AuraAttack();
  Routine Swing(Ref<Animator> hand, const char* trigger, float seconds);
  Routine SpinAttack();
  Routine Recover();
  Routine Stab();
  // Of this hand and its partner.
  void SetIdle(const Ref<Animator>& hand, bool idle);
  void ShowSmoke(bool shown);

  Ref<Animator> animAura, animHand_Left1, animHand_Right1, animHand_Left2, animHand_Right2;
  Ref<SceneObject> effectSmokeHand_Left, effectSmokeHand_Right;
};
