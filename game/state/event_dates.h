#pragma once
#include "game/state/cache_pvp.h"
#include "game/state/cache_remote_config.h"

// When the live event and its promotion run, from the remote settings. A date that doesn't parse counts as the earliest
// possible one.
struct EventDates {
  static DateTime Start() { return Read(CacheRemoteConfig::GetDayStartEvent()); }
  static DateTime Finish() { return Read(CacheRemoteConfig::GetDayFinishEvent()); }
  static DateTime PromotionFinish() { return Read(CacheRemoteConfig::GetDayFinishPromoteEvent()); }

  // Either clock, the server's or the device's, starts and ends the event.
  static bool HasStarted() { return LaterClock() >= Start(); }
  static bool IsOver() { return LaterClock() >= Finish(); }
  static bool IsPromotionOver() { return LaterClock() >= PromotionFinish(); }
  // In its last three days. Offline the server's clock stands at the last log-in, which may be long ago.
  static bool EndsSoon() { return !IsOver() && CachePvp::dateTime() > Finish() - Interval::Days(3); }

 private:
  static DateTime Read(const std::string& date) { return DateTime::Parse(date).value_or(DateTime()); }
  static DateTime LaterClock() { return std::max(CachePvp::dateTime(), Calendar::Now()); }
};
