#include "game/player/craft/skill_button.h"

COMPONENT(SkillButton)

void SkillButton::CoolDown(float delay, float seconds, bool realTime) {
  isCoolDownButtonRunning = true;
  Tween veil = FillTo(sfadeCoolDown, 0, seconds).Ease(Ease::Linear).Delay(delay).OwnedBy(this);
  veil.Then([this] {
    isCoolDownButtonRunning = false;
    glowing_.Stop();
    glowing_ = Start(Glow());
  });
  if (realTime) veil.RealTime();
}

Routine SkillButton::Glow() {
  tweenGlowButton->object().SetActive(true);
  tweenGlowButton->Restart();
  co_await RealSeconds(1.2f);
  tweenGlowButton->object().SetActive(false);
}

// A mirrored panel shows its signs and numbers the right way round.
void SkillButton::SetMirrored(Vec2 scale) {
  sSkill->object().SetLocalScale(scale);
  lNumSkill->object().SetLocalScale(scale);
}
