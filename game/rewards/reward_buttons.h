#pragma once
#include "game/home/group_button_top_right_home.h"

// The home screen's buttons for the log-in calendar, the lucky wheel and the lucky boxes, with their marks for a gift
// that is waiting.
class RewardButtons : public Behaviour {
 public:
  void Button_DailyLogin();
  void Button_LuckyWheel();
  void Button_LuckyBox();

  void OnEnabled() override;

 private:
  Routine KeepMarks();

  Ref<ButtonTopRightHome> dailyLoginBtn;
  Ref<SceneObject> calendarMark, wheelMark;

  FIELDS(dailyLoginBtn, calendarMark, wheelMark)
  OPERATIONS(Button_DailyLogin, Button_LuckyWheel, Button_LuckyBox)
};
