/*
 * Counts down to a fixed moment on the calendar clock and formats spans of time as text; a length
 * in seconds becomes such a moment first, so late ticks don't add up.
 */
#include "game/frame/countdown.h"

#include <algorithm>
#include <cstdio>

Routine CountDown(DateTime end, std::function<void(Interval left)> show) {
  // The end is checked before each call, so show gets only times above zero, and none if the end
  // has passed.
  for (DateTime now; (now = Calendar::Now()) < end; co_await RealSeconds(1)) show(end - now);
}

DateTime EndOf(int64_t seconds) {
  return Calendar::Now() + Interval::Seconds(double(std::clamp<int64_t>(seconds, 0, INT32_MAX)));
}

Routine CountDownFor(int64_t seconds, std::function<void(Interval left)> show) {
  return CountDown(EndOf(seconds), std::move(show));
}

std::string ClockText(Interval time) {
  char text[48];
  std::snprintf(text, sizeof text, "%02lld:%02d:%02d", time.days() * 24LL + time.hours(), time.minutes(),
                time.seconds());
  return text;
}

std::string MinutesText(int64_t seconds) {
  char text[32];
  seconds = std::max<int64_t>(seconds, 0);
  std::snprintf(text, sizeof text, "%02lld:%02lld", seconds / 60LL, seconds % 60LL);
  return text;
}

std::string DaysClockText(Interval time) {
  int days = time.days();
  if (days == 0) return ClockText(time);
  // Taking off the days leaves ClockText under 24 hours: 50 hours give "02:" and then "02:00:00".
  return (days < 10 ? "0" : "") + std::to_string(days) + ':' + ClockText(time - Interval::Days(days));
}
