#pragma once
#include <optional>

#include "engine/object/statics.h"
#include "engine/time/calendar.h"
#include "engine/time/time.h"

// The time on the server, for what must not depend on the device's clock, which the player can set. Every message of
// the server sets it, and it runs on by itself, except while the phone sleeps.
class ServerClock {
 public:
  // Whether this run has heard from the server.
  static bool IsKnown() { return start_.has_value(); }
  // In UTC. It is the device's time until this run has heard from the server.
  static DateTime Now() { return start_ ? *start_ + Interval::Seconds(Time::Real()) : Calendar::Utc(); }
  // The same in the device's time zone, for ends that are saved in local time.
  static DateTime Local() { return Now() + (Calendar::Now() - Calendar::Utc()); }
  // Takes milliseconds since 1970, as messages carry them.
  static void Set(int64_t now) { start_ = DateTime::From1970(now) - Interval::Seconds(Time::Real()); }

 private:
  static inline std::optional<DateTime> start_;  // the server's time when this run began
  STATICS(start_)
};
