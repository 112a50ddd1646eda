#pragma once
#include "engine/ui/label.h"

// Sells the membership for 7, 30 or 90 days, and hands a member the day's gold and gems when it first opens in a scene.
class PopupRoyalty : public Behaviour {
 public:
  void OnClickBtn7DaysTrial() { Buy("royalty_membership_7_days"); }
  // Refused while the membership is held.
  void OnClickBtn7DaysNormal();
  void OnClickBtn30Days() { Buy("royalty_membership_30_days"); }
  void OnClickBtn90Days() { Buy("royalty_membership_90_days"); }
  void OnClickBtnClose();
  void OnClickTermsOfUse();
  void OnClickPrivacyPolicy();

  void OnEnabled() override;
  void OnFirstFrame() override { GiveDailyReward(); }

 private:
  void Buy(const char* product);
  void FillTexts();
  void ShowMembership();
  Routine ShowTimeLeft();
  static void GiveDailyReward();

  Ref<Label> lGemDaily, lGoldDaily, lFreeRevive, lAircraftSkill, lGoldCampain, l30DaysTitle, l90DaysTitle, lMonthPlural;
  Ref<Label> lTimeLeft;
  Ref<SceneObject> btn7DaysTrial, btn7DaysNormal, timer;
  RoutineHandle countdown_;

  FIELDS(lGemDaily, lGoldDaily, lFreeRevive, lAircraftSkill, lGoldCampain, l30DaysTitle, l90DaysTitle, lMonthPlural,
         lTimeLeft, btn7DaysTrial, btn7DaysNormal, timer)
  OPERATIONS(OnClickBtn7DaysTrial, OnClickBtn7DaysNormal, OnClickBtn30Days, OnClickBtn90Days, OnClickBtnClose,
             OnClickTermsOfUse, OnClickPrivacyPolicy)
};
