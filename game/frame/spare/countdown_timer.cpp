#include "game/frame/spare/countdown_timer.h"

#include "engine/time/calendar.h"

COMPONENT(CountdownTimer)

Routine CountdownTimer::Countdown() {
  auto two = [](int number) { return (number < 10 ? "0" : "") + std::to_string(number); };
  // Throws, ending the routine, when the date doesn't exist.
  const DateTime end(year, month, day, hour, minute, second);
  for (DateTime now; (now = Calendar::Now()) < end; co_await Seconds(1)) {
    Interval left = end - now;
    countdownLabel->SetText("Ends in: " + two(left.days()) + " days " + two(left.hours()) + ':' + two(left.minutes()) +
                            ':' + two(left.seconds()));
  }
  if (OnExpired) OnExpired();
}
