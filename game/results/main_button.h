#pragma once
#include "engine/ui/button.h"

// The pause button. In a match it works only after the match has begun.
class MainButton : public Behaviour {
 public:
  void PauseButtonClick();
  // For developers: calls a backup ship at once.
  void ButtonInitPlayerTest();

  void OnEnabled() override;

  FIELDS(pauseButton)
  OPERATIONS(PauseButtonClick, ButtonInitPlayerTest)

 private:
  Ref<Button> pauseButton;
};
