#pragma once
#include "engine/object/behaviour.h"
#include "engine/time/calendar.h"

// Tells whether the device's clock is inside a fixed period, and how long that still lasts. It looks once a second.
class DurationCountdownTimer : public Behaviour {
 public:
  bool IsCountdown() const { return isCountdown; }
  // Keeps its last value outside the period.
  Interval CountdownTime() const { return countdownTime; }

  int32_t year = 1, month = 1, day = 1, hour = 0, minute = 0, second = 0;  // the start, in local time
  float duration = 0;                                                      // hours
  FIELDS(year, month, day, hour, minute, second, duration)

  void OnEnabled() override { Start(Count()); }

 private:
  Routine Count();

  bool isCountdown = false;
  Interval countdownTime;
};
