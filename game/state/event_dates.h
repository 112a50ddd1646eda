#pragma once
#include "engine/data/store.h"
#include "game/state/cache_pvp.h"
#include "game/state/cache_remote_config.h"

// When the live event and its promotion run, from the remote settings. A date that doesn't parse counts as the earliest
// possible one.
struct EventDates {
  // How far the device's clock was behind the server's at the last log-in. The event keeps to the server's, so its
  // dates come that much earlier on the device's.
  static Interval Lag() { return Interval::Seconds(Store::Float(kLagKey)); }
  static void SetLag(Interval lag) { Store::SetFloat(kLagKey, float(lag.totalSeconds())); }

  // On the device's clock.
  static DateTime Start() { return Read(CacheRemoteConfig::GetDayStartEvent()); }
  static DateTime Finish() { return Read(CacheRemoteConfig::GetDayFinishEvent()); }
  static DateTime PromotionFinish() { return Read(CacheRemoteConfig::GetDayFinishPromoteEvent()); }

  // Either clock, the server's or the device's, starts and ends the event.
  static bool HasStarted() { return LaterClock() >= Start(); }
  static bool IsOver() { return LaterClock() >= Finish(); }
  static bool IsPromotionOver() { return LaterClock() >= PromotionFinish(); }
  // In its last three days. Offline the server's clock stands at the last log-in, which may be long ago.
  static bool EndsSoon() { return !IsOver() && LastLogin() > Finish() - Interval::Days(3); }

 private:
  static inline const SavedKey kLagKey{Owner::Device, "clock_lag"};
  static DateTime Read(const std::string& date) { return DateTime::Parse(date).value_or(DateTime()) - Lag(); }
  // In the server's time, as the device's clock would show it.
  static DateTime LastLogin() { return CachePvp::dateTime() - Lag(); }
  static DateTime LaterClock() { return std::max(LastLogin(), Calendar::Now()); }
};
