#pragma once
#include "engine/ui/button.h"

// The pause button. In a match it answers only once that has begun.
class MainButton : public Behaviour {
 public:
  void PauseButtonClick();
  // For developers: another ship comes in at once.
  void ButtonInitPlayerTest();

  void OnEnabled() override;

  FIELDS(pauseButton)
  OPERATIONS(PauseButtonClick, ButtonInitPlayerTest)

 private:
  Ref<Button> pauseButton;
};
