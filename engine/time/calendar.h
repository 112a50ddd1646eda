#pragma once
#include <algorithm>
#include <compare>
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

// A duration, in milliseconds.
struct Interval {
  int64_t milliseconds = 0;

  // At most some 285 million years, whatever a server sends.
  static constexpr Interval Seconds(double n) { return {int64_t(std::clamp(n * 1000, -9e18, 9e18))}; }
  static constexpr Interval Minutes(double n) { return Seconds(n * 60); }
  static constexpr Interval Hours(double n) { return Seconds(n * 3600); }
  static constexpr Interval Days(double n) { return Seconds(n * 86400); }

  // The parts of a countdown: whole days, then hours, minutes and seconds within them.
  constexpr int days() const { return int(milliseconds / 86400000); }
  constexpr int hours() const { return int(milliseconds / 3600000 % 24); }
  constexpr int minutes() const { return int(milliseconds / 60000 % 60); }
  constexpr int seconds() const { return int(milliseconds / 1000 % 60); }
  // The whole length in one unit.
  constexpr double totalSeconds() const { return double(milliseconds) / 1000; }
  constexpr double totalDays() const { return totalSeconds() / 86400; }

  constexpr auto operator<=>(const Interval&) const = default;
  constexpr Interval operator+(Interval b) const { return {milliseconds + b.milliseconds}; }
  constexpr Interval operator-(Interval b) const { return {milliseconds - b.milliseconds}; }
};

// A wall-clock date and time without a time zone. The earliest value, 1 January of the year 1, also means "none".
class DateTime {
 public:
  constexpr DateTime() = default;
  DateTime(int year, int month, int day, int hour = 0, int minute = 0, int second = 0);

  int year() const;
  int month() const;  // 1 to 12
  int day() const;    // 1 to 31
  int hour() const { return SinceMidnight().hours(); }
  int minute() const { return SinceMidnight().minutes(); }
  int second() const { return SinceMidnight().seconds(); }
  int weekday() const;  // 0 is Sunday
  DateTime Date() const { return *this - SinceMidnight(); }

  // Milliseconds since 1 January 1970, 00:00, ignoring time zones.
  int64_t Since1970() const;
  static DateTime From1970(int64_t milliseconds);

  // "dd/MM/yyyy HH:mm:ss", "dd-MM-yyyy": d, M, y, H, m, s, each once or more often for leading zeros, and h for the
  // hour of a 12-hour clock; other characters stand for themselves.
  std::string Text(std::string_view form) const;
  // Parses exactly this format. Returns nothing when the text doesn't match or the date doesn't exist.
  static std::optional<DateTime> Parse(std::string_view text, std::string_view form);
  // Any of the usual forms, the month before the day: "7/20/2019", "7/20/2019 5:30:00 PM", "2019-07-20T17:30:00".
  static std::optional<DateTime> Parse(std::string_view text);

  constexpr auto operator<=>(const DateTime&) const = default;
  constexpr DateTime operator+(Interval length) const { return DateTime(milliseconds_ + length.milliseconds); }
  constexpr DateTime operator-(Interval length) const { return DateTime(milliseconds_ - length.milliseconds); }
  constexpr Interval operator-(DateTime b) const { return {milliseconds_ - b.milliseconds_}; }

 private:
  explicit constexpr DateTime(int64_t milliseconds) : milliseconds_(std::clamp<int64_t>(milliseconds, 0, kLast)) {}
  constexpr Interval SinceMidnight() const { return {milliseconds_ % 86400000}; }

  static constexpr int64_t kLast = 315537897599999;  // the end of the year 9999

  int64_t milliseconds_ = 0;  // since the earliest value
};

// The device's clock and calendar. Tests set it; it then runs on with real time.
class Calendar {
 public:
  static DateTime Now();  // local
  static DateTime Utc();
  static void Set(DateTime local);
  static void Reset();
};
