#pragma once
#include <string>

// What begins anew with each day: the limits of drops, videos and backup ships, and the gifts of the infinity pack and
// the VIP level. Quests, calendars and the lucky wheel test the day themselves.
struct DailyReset {
  // Does nothing on a day that has had its reset. The counters, the gifts and the day are saved together. Returns the
  // text that lists the gifts, which is empty without any.
  static std::string RunIfDue();
};
