#include "game/home/duration_countdown_timer.h"

COMPONENT(DurationCountdownTimer)

Routine DurationCountdownTimer::Count() {
  DateTime start(year, month, day, hour, minute, second), end = start + Interval::Hours(duration);
  for (;;) {
    DateTime now = Calendar::Now();
    isCountdown = start <= now && now < end;
    if (isCountdown) countdownTime = end - now;
    co_await Seconds(1);
  }
}
