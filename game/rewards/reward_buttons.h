#pragma once
#include "engine/object/behaviour.h"

// The home screen's buttons for the log-in calendar, the lucky wheel and the lucky boxes, with their marks for a gift
// that is waiting.
class RewardButtons : public Behaviour {
 public:
  void Button_DailyLogin();
  void Button_LuckyWheel();
  void Button_LuckyBox();

  // For the back key: whether one of these popups is open, and closing it or the panel on top of it.
  static bool IsAnyOpen();
  static void CloseTopmost();

  void OnEnabled() override;

 private:
  Routine KeepMarks();

  Ref<SceneObject> dailyLoginBtn, calendarMark, wheelMark;

  FIELDS(dailyLoginBtn, calendarMark, wheelMark)
  OPERATIONS(Button_DailyLogin, Button_LuckyWheel, Button_LuckyBox)
};
