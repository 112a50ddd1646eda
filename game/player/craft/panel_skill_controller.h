#pragma once
#include "engine/object/template.h"
#include "engine/ui/tweens.h"

class Aircraft;
class SkillButton;
class Wing;

// The skill buttons of a level, for the ship and the wing. One skill plays at a time; then its button cools down. The
// panel is at the left or the right edge, as the player has set it.
class PanelSkillController : public Behaviour {
 public:
  // Bind the buttons to the local player's ship and wing; again for a backup ship.
  void InitButtonSkill();
  void InitButtonWingSkill();
  void BtnUseSkill();
  void BtnUseWingSkill();
  void BtnStopShoot();
  void BtnStartShoot();
  // Ends the slow motion of the partner's skill.
  void BtnStopSkill();

  void OnEnabled() override;
  void OnFirstFrame() override;

  FIELDS(buttonSkill, buttonWingSkill, tweenPositionPanel, fxTutorial, posFromLeft, posFromRight, scaleLeft, scaleRight,
         overlay)
  OPERATIONS(BtnUseSkill, BtnUseWingSkill, BtnStopShoot, BtnStartShoot, BtnStopSkill)

 private:
  static bool MayCoolDown(const SkillButton& button, int count);
  bool MayUse(const SkillButton& button, int count) const;
  // Uses the skill of the ship or the wing; returns false if it cannot be used now.
  template <class Craft>
  bool Use(Ref<SkillButton> button, Ref<Craft> craft);
  template <class Craft>
  Routine Play(Ref<SkillButton> button, Ref<Craft> craft);
  void OnActiveSkill2v2(int32_t kind);
  void OnNextWave(int wave);
  void SetupPositionLeftRightIngame();

  Ref<SkillButton> buttonSkill, buttonWingSkill;
  Ref<TweenPosition> tweenPositionPanel;  // slides the panel in
  Ref<SceneObject> fxTutorial;            // points at the panel
  Vec2 posFromLeft, posFromRight, scaleLeft{1, 1}, scaleRight{1, 1};
  Template overlay;  // darkens the sky while a skill plays
  Ref<Tweener> timeSpherescreen;
  Ref<Aircraft> aircraftIns;
  Ref<Wing> wingIns;
  float timeDelayCallFxStart = 0;
};
