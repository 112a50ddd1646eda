#pragma once
#include "game/state/cache_pvp.h"
#include "game/state/cache_remote_config.h"

// When the live event runs, from the remote settings. A date that doesn't parse counts as the earliest possible one.
struct EventDates {
  static DateTime Start() { return DateTime::Parse(CacheRemoteConfig::GetDayStartEvent()).value_or(DateTime()); }
  static DateTime Finish() { return DateTime::Parse(CacheRemoteConfig::GetDayFinishEvent()).value_or(DateTime()); }

  // Either clock, the server's or the device's, starts and ends the event.
  static bool HasStarted() { return LaterClock() >= Start(); }
  static bool IsOver() { return LaterClock() >= Finish(); }

 private:
  static DateTime LaterClock() { return std::max(CachePvp::dateTime(), Calendar::Now()); }
};
