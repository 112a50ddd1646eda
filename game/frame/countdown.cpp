#include "game/frame/countdown.h"

#include <cstdio>

Routine CountDown(DateTime end, std::function<void(Interval left)> show) {
  for (DateTime now; (now = Calendar::Now()) < end; co_await RealSeconds(1)) show(end - now);
}

std::string ClockText(Interval time) {
  char text[48];
  std::snprintf(text, sizeof text, "%02lld:%02d:%02d", time.days() * 24LL + time.hours(), time.minutes(),
                time.seconds());
  return text;
}

std::string DaysClockText(Interval time) {
  std::string clock = ClockText(time - Interval::Days(time.days()));
  return time.days() ? std::to_string(time.days()) + "d " + clock : clock;
}
