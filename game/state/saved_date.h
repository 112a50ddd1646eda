#pragma once
#include "engine/time/calendar.h"

// A date in the saved game, stored as text. Invalid text reads as the earliest date, so it counts as expired.
class SavedDate {
 public:
  // Until it is written, the date reads as now plus `fromNow`.
  constexpr explicit SavedDate(const char* key, Interval fromNow = {}) : key_(key), fromNow_(fromNow) {}

  DateTime Get() const;
  void Set(DateTime time) const;
  // Like Get, but stores the default on the first call, so that it stops moving.
  DateTime GetAndKeep() const;

 private:
  const char* key_;
  Interval fromNow_;
};

// A row of a store, like SAVED: SAVED_DATE(GetNextTimeReward, SetNextTimeReward, "M_NextTimeReward")
#define SAVED_DATE(Read, Write, ...)                              \
  static DateTime Read() { return SavedDate(__VA_ARGS__).Get(); } \
  static void Write(DateTime time) { SavedDate(__VA_ARGS__).Set(time); }
