#pragma once
#include "engine/ui/button.h"

// The pause button. In a match it is dimmed while the match can't be paused, before its start for instance.
class MainButton : public Behaviour {
 public:
  void PauseButtonClick();
  // For developers: calls a backup ship at once.
  void ButtonInitPlayerTest();

  void OnEnabled() override;
  void OnLateFrame() override;

  FIELDS(pauseButton)
  OPERATIONS(PauseButtonClick, ButtonInitPlayerTest)

 private:
  Ref<Button> pauseButton;
};
