/*
 * Drives a skill button through the fill of one overlay: 1 means used, draining to 0 is the
 * cooldown, and its end starts the glow.
 */
#include "game/player/craft/skill_button.h"

#include "engine/draw/preload.h"

COMPONENT(SkillButton)

void SkillButton::Bind(const PictureName& skill) {
  Preload::Named(skill.str());  // the tutorial shows its buttons only later
  sSkill->SetPicture(skill);
  veil_.End();
  isCoolDownButtonRunning = false;
}

void SkillButton::Open(float delay) {
  sfadeCoolDown->SetFill(1);
  CoolDown(delay, 2, true);
}

void SkillButton::Use() {
  veil_.End();
  sfadeCoolDown->SetFill(1);
}

void SkillButton::CoolDown(float delay, float seconds, bool realTime) {
  // Set before the delay, so IsCooling is already true while the fill still waits.
  isCoolDownButtonRunning = true;
  veil_ = FillTo(sfadeCoolDown, 0, seconds).Ease(Ease::Linear).Delay(delay).OwnedBy(this);
  veil_.Then([this] {
    isCoolDownButtonRunning = false;
    // A glow still running from an earlier cooldown would switch the object off too early.
    glowing_.Stop();
    glowing_ = Start(Glow());
  });
  if (realTime) veil_.RealTime();
}

Routine SkillButton::Glow() {
  tweenGlowButton->object().SetActive(true);
  tweenGlowButton->Restart();
  co_await RealSeconds(1.2f);
  tweenGlowButton->object().SetActive(false);
}

void SkillButton::SetMirrored(Vec2 scale) {
  sSkill->object().SetLocalScale(scale);
  lNumSkill->object().SetLocalScale(scale);
}
