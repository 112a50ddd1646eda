#pragma once
#include "engine/ui/label.h"

// Tells the player that the event ends soon, and offers a way into it.
class PopupNotifiFinishEvent : public Behaviour {
 public:
  void StartButton();
  void CancelButton();

  void OnEnabled() override { Start(CountDownEndTime()); }

 private:
  Routine CountDownEndTime();

  Ref<Label> textNotifi;

  FIELDS(textNotifi)
  OPERATIONS(StartButton, CancelButton)
};
