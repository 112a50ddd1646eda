#pragma once
#include "engine/time/calendar.h"

// A date of the saved game, kept as text. What is no date reads as the earliest one, which is over.
class SavedDate {
 public:
  // Until something is written, the date lies so far from now.
  constexpr explicit SavedDate(const char* key, Interval fromNow = {}) : key_(key), fromNow_(fromNow) {}

  DateTime Get() const;
  void Set(DateTime time) const;
  // The first question settles the date.
  DateTime GetAndKeep() const;

 private:
  const char* key_;
  Interval fromNow_;
};

// A row of a store, like SAVED: SAVED_DATE(GetNextTimeReward, SetNextTimeReward, "M_NextTimeReward")
#define SAVED_DATE(Read, Write, ...)                              \
  static DateTime Read() { return SavedDate(__VA_ARGS__).Get(); } \
  static void Write(DateTime time) { SavedDate(__VA_ARGS__).Set(time); }
