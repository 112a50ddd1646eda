/*
 * Plays the Sword Saint's attacks by sending triggers to five animators and waiting fixed times
 * before the next trigger or the return to idle. The two hands of a pair share their idle flag,
 * even when only one attacks. A spin takes two calls: SpinAttack leaves pair 1 deactivated, and
 * Recover brings it back.
 */
#include "game/bosses/sword_saint/hands.h"

#include "game/bosses/boss_parts.h"

COMPONENT(BossSwordSaintAnimController)

Routine BossSwordSaintAnimController::AuraAttack() {
  animAura->SetTrigger("isAttack");
  co_await Seconds(2.5f);
  animAura->SetTrigger("isIdle");
}

Routine BossSwordSaintAnimController::Swing(Ref<Animator> hand, const char* trigger, float seconds) {
  hand->SetTrigger(trigger);
  SetIdle(hand, false);
  co_await Seconds(seconds);
  SetIdle(hand, true);
}

Routine BossSwordSaintAnimController::SpinAttack() {
  ShowSmoke(false);
  animHand_Left1->SetTrigger("isAttack");
  animHand_Right1->SetTrigger("isAttack");
  // Stays false after this routine ends; Recover sets it again once its 5.5 seconds of smoke are
  // over.
  SetIdle(animHand_Right1, false);
  co_await Seconds(2.25f);
  animHand_Left1->SetTrigger("isDeActive");
  animHand_Right1->SetTrigger("isDeActive");
}

Routine BossSwordSaintAnimController::Recover() {
  ShowSmoke(true);
  co_await Seconds(5.5f);
  ShowSmoke(false);
  SetIdle(animHand_Right1, true);
}

Routine BossSwordSaintAnimController::Stab() {
  animHand_Right2->SetFlag("isIdle", false);
  animHand_Right2->SetTrigger("isStabbSword");
  co_await Seconds(0.8f);
  animHand_Right2->SetTrigger("isStabbSword1");
}

void BossSwordSaintAnimController::DeActiveHand2() {
  animHand_Left2->SetTrigger("isDeActive");
  animHand_Right2->SetTrigger("isDeActive");
}

// Either hand of a pair may be passed. Anything that isn't in pair 1 is taken as pair 2.
void BossSwordSaintAnimController::SetIdle(const Ref<Animator>& hand, bool idle) {
  bool first = hand == animHand_Left1 || hand == animHand_Right1;
  (first ? animHand_Left1 : animHand_Left2)->SetFlag("isIdle", idle);
  (first ? animHand_Right1 : animHand_Right2)->SetFlag("isIdle", idle);
}

void BossSwordSaintAnimController::ShowSmoke(bool shown) {
  SetShown(effectSmokeHand_Left, shown);
  SetShown(effectSmokeHand_Right, shown);
}

void BossSwordSaintAnimController::ActiveGameObj(bool shown) {
  for (auto& part : {animAura, animHand_Left1, animHand_Right1, animHand_Left2, animHand_Right2})
    part->object().SetActive(shown);
}

void BossSwordSaintAnimController::Rest() {
  // Has to come before the resets, or a routine still waiting could send its trigger to an
  // animator that was already put back.
  StopRoutines();
  ShowSmoke(false);
  for (auto& part : {animAura, animHand_Left1, animHand_Right1, animHand_Left2, animHand_Right2}) part->Reset();
}
