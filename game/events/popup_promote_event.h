#pragma once
#include "engine/ui/label.h"
#include "engine/ui/sprite.h"

// The promotion of one wingman: unlocking it and evolving it to S, SS and SSS each give a reward once, in any order.
// The popup closes when the promotion ends.
class PopupPromoteEvent : public Behaviour {
 public:
  void LoadUI();
  void OnClickBtnUnlockClaim() { Claim(1); }
  void OnClickBtnEvolveSClaim() { Claim(2); }
  void OnClickBtnEvolveSSClaim() { Claim(3); }
  void OnClickBtnEvolveSSSClaim() { Claim(4); }
  void OnClickBtnPlay();
  void OnClickBtnBack();

  void OnEnabled() override;

 private:
  void Claim(int32_t step);
  void ShowStep(int32_t step);
  Routine CountDownEndTime();

  Ref<Label> lTitleS, lTitleSS, lTitleSSS, lUnlockEvolve, lCountdown;
  // One of each for every step.
  std::vector<Ref<Label>> lClaims;
  std::vector<Ref<UISprite>> sBGButtons;
  std::vector<Ref<SceneObject>> sGlows;
  std::vector<Ref<SceneObject>> rewardCells;  // the parents of the cells

  FIELDS(lTitleS, lTitleSS, lTitleSSS, lUnlockEvolve, lCountdown, lClaims, sBGButtons, sGlows, rewardCells)
  OPERATIONS(OnClickBtnUnlockClaim, OnClickBtnEvolveSClaim, OnClickBtnEvolveSSClaim, OnClickBtnEvolveSSSClaim,
             OnClickBtnPlay, OnClickBtnBack)
};

// The promotion's button on the home screen. It shows the time left, and hides itself when that has run out.
class ButtonPromoteEvent : public Behaviour {
 public:
  void OnEnabled() override { Start(CountDownEndTime()); }

 private:
  Routine CountDownEndTime();

  Ref<Label> lCountdown;
  Ref<SceneObject> insideObjects;

  FIELDS(lCountdown, insideObjects)
};
