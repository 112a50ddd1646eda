#pragma once
#include "engine/time/tween.h"
#include "engine/ui/label.h"
#include "engine/ui/sprite.h"
#include "engine/ui/tweens.h"

// A skill button: the skill's icon, the uses left, an overlay and a ring that show the cooldown, and a glow when it is
// ready.
class SkillButton : public Behaviour {
 public:
  // Shows this skill's icon, replacing any earlier one.
  void Bind(const PictureName& skill);
  void ShowCount(int count) { lNumSkill->SetText(std::to_string(count)); }

  // Makes it ready for the first time, after a delay. A skill that was taken along may be ready earlier.
  void Open(float delay);
  // Shows the button as used, until a cooldown makes it ready again.
  void Use();
  // Starts the cooldown after a delay, in game time or in real time.
  void CoolDown(float delay, float seconds, bool realTime = false);
  bool IsCooling() const { return isCoolDownButtonRunning; }
  bool IsUsed() const { return sfadeCoolDown->fill() == 1; }

  // Flips the contents back when the panel is mirrored, so that they stay readable.
  void SetMirrored(Vec2 scale);

  void OnAnimation() override { ring->SetFill(1 - sfadeCoolDown->fill()); }

  FIELDS(sSkill, sfadeCoolDown, ring, lNumSkill, tweenGlowButton)

 private:
  Routine Glow();

  Ref<UISprite> sSkill, sfadeCoolDown, ring;
  Ref<Label> lNumSkill;
  Ref<Tweener> tweenGlowButton;
  bool isCoolDownButtonRunning = false;
  Tween veil_;
  RoutineHandle glowing_;
};
