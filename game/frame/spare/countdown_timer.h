#pragma once
#include <functional>

#include "engine/ui/label.h"

// Counts down to a date on the device's clock. Shown again, it starts anew.
class CountdownTimer : public Behaviour {
 public:
  std::function<void()> OnExpired;

  void OnEnabled() override { Start(Countdown()); }

 private:
  Routine Countdown();

  Ref<Label> countdownLabel;
  int32_t year = 0, month = 0, day = 0, hour = 0, minute = 0, second = 0;

  FIELDS(countdownLabel, year, month, day, hour, minute, second)
};
