#pragma once
#include "engine/time/tween.h"
#include "engine/ui/label.h"
#include "engine/ui/sprite.h"
#include "engine/ui/tweens.h"

// One of the skill buttons: the skill's sign, the uses left, a veil that draws back and a ring that
// closes while the skill gets ready, and a glow when it is.
class SkillButton : public Behaviour {
 public:
  // The skill of a craft, which may replace another one.
  void Bind(const PictureName& skill);
  void ShowCount(int count) { lNumSkill->SetText(std::to_string(count)); }

  // Makes it ready for the first time, after a delay. A skill that was taken along may be ready earlier.
  void Open(float delay);
  // Veiled whole, until something makes it ready.
  void Use();
  // Draws the veil back after a delay, in game time or in real time.
  void CoolDown(float delay, float seconds, bool realTime = false);
  bool IsCooling() const { return isCoolDownButtonRunning; }
  bool IsUsed() const { return sfadeCoolDown->fill() == 1; }

  // What a mirrored panel shows stays readable.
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
