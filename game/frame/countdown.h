#pragma once
#include <functional>
#include <string>

#include "engine/time/calendar.h"
#include "engine/time/routine.h"

// Calls `show` with the time left, at once and then every second of real time, and ends when the device's clock
// reaches `end`:
//
//   co_await CountDown(end, [this](Interval left) { label->SetText(ClockText(left)); });
//   object().SetActive(false);
Routine CountDown(DateTime end, std::function<void(Interval left)> show);
// The end of a time left in seconds, as the server sends it. One beyond 68 years counts as that.
DateTime EndOf(int64_t seconds);
Routine CountDownFor(int64_t seconds, std::function<void(Interval left)> show);

// "26:03:04": the hours go on beyond a day.
std::string ClockText(Interval time);
// "65:04": the same without hours, for matches.
std::string MinutesText(int64_t seconds);
// "01:02:03:04" with days, "02:03:04" without.
std::string DaysClockText(Interval time);
