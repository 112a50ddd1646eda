#include "engine/time/calendar.h"

#include <chrono>
#include <ctime>
#include <regex>

#include "engine/data/json.h"
#include "engine/time/time.h"

namespace chrono = std::chrono;

namespace {

constexpr int64_t kDay = 86400000;
constexpr chrono::sys_days kFirstDay = chrono::sys_days(chrono::year(1) / 1 / 1);
constexpr int64_t k1970 = -int64_t(kFirstDay.time_since_epoch().count()) * kDay;

struct DateParts {
  int year = 1, month = 1, day = 1, hour = 0, minute = 0, second = 0;

  int* Of(char letter) {
    switch (letter) {
      case 'y': return &year;
      case 'M': return &month;
      case 'd': return &day;
      case 'H': return &hour;
      case 'm': return &minute;
      case 's': return &second;
    }
    return nullptr;
  }
  bool Sound() const {
    return year >= 1 && year <= 9999 && (chrono::year(year) / month / day).ok() && hour >= 0 && hour < 24 &&
           minute >= 0 && minute < 60 && second >= 0 && second < 60;
  }
  std::optional<DateTime> When() const {
    if (!Sound()) return {};
    return DateTime(year, month, day, hour, minute, second);
  }
};

chrono::year_month_day DayOf(int64_t milliseconds) { return kFirstDay + chrono::days(milliseconds / kDay); }

std::optional<Interval> set;  // the time that a test has set, minus the real time at that moment

// How far local time is ahead of UTC at a moment.
Interval ZoneAt(std::time_t moment) {
  std::tm local{};
  localtime_r(&moment, &local);
  return Interval::Seconds(double(local.tm_gmtoff));
}

}  // namespace

DateTime::DateTime(int year, int month, int day, int hour, int minute, int second) {
  if (!DateParts{year, month, day, hour, minute, second}.Sound()) throw DataError("there is no such date and time");
  int64_t days = (chrono::sys_days(chrono::year(year) / month / day) - kFirstDay).count();
  milliseconds_ = days * kDay + ((hour * 60 + minute) * 60 + second) * 1000LL;
}

int DateTime::year() const { return int(DayOf(milliseconds_).year()); }
int DateTime::month() const { return int(unsigned(DayOf(milliseconds_).month())); }
int DateTime::day() const { return int(unsigned(DayOf(milliseconds_).day())); }
int DateTime::weekday() const { return int((milliseconds_ / kDay + 1) % 7); }
int64_t DateTime::Since1970() const { return milliseconds_ - k1970; }
DateTime DateTime::From1970(int64_t milliseconds) {
  return DateTime(std::clamp(milliseconds, -k1970, kLast - k1970) + k1970);
}

std::string DateTime::Text(std::string_view form) const {
  DateParts parts{year(), month(), day(), hour(), minute(), second()};
  std::string text;
  for (size_t i = 0; i < form.size();) {
    size_t count = std::min(form.find_first_not_of(form[i], i), form.size()) - i;
    int halfDay = (hour() + 11) % 12 + 1;
    if (int* part = form[i] == 'h' ? &halfDay : parts.Of(form[i])) {
      std::string digits = std::to_string(*part);
      text.append(count > digits.size() ? count - digits.size() : 0, '0') += digits;
    } else {
      text.append(count, form[i]);
    }
    i += count;
  }
  return text;
}

std::optional<DateTime> DateTime::Parse(std::string_view text, std::string_view form) {
  DateParts parts;
  for (size_t i = 0; i < form.size();) {
    int* part = parts.Of(form[i]);
    size_t count = part ? std::min(form.find_first_not_of(form[i], i), form.size()) - i : 1;
    size_t most = count > 1 || !part ? count : form[i] == 'y' ? 4 : 2;
    size_t digits = 0;
    if (part) {
      for (*part = 0; digits < most && digits < text.size() && text[digits] >= '0' && text[digits] <= '9'; ++digits) {
        *part = *part * 10 + (text[digits] - '0');
      }
    } else {
      digits = text.starts_with(form[i]);
    }
    if (digits < count) return {};
    text.remove_prefix(digits);
    i += count;
  }
  if (!text.empty()) return {};
  return parts.When();
}

std::optional<DateTime> DateTime::Parse(std::string_view text) {
  static const std::regex kForm(
      R"(\s*(\d{1,4})[-/.](\d{1,2})[-/.](\d{1,4})(?:[T\s]\s*(\d{1,2}):(\d{2})(?::(\d{2})(?:\.\d+)?)?\s*(?:([AaPp])[Mm])?)?\s*)");
  constexpr size_t kLongest = 100;  // std::regex recurses with each character, and a long text would end the program
  if (text.size() > kLongest) return {};
  std::cmatch found;
  if (!std::regex_match(text.data(), text.data() + text.size(), found, kForm)) return {};
  auto number = [&](int i) { return found[i].matched ? std::stoi(found[i]) : 0; };
  bool yearFirst = found[1].length() == 4;
  DateParts parts{
      number(yearFirst ? 1 : 3), number(yearFirst ? 2 : 1), number(yearFirst ? 3 : 2), number(4), number(5), number(6)};
  if (parts.year < 100) parts.year += 2000;
  if (found[7].matched) {
    if (parts.hour < 1 || parts.hour > 12) return {};
    parts.hour = parts.hour % 12 + (std::tolower(*found[7].first) == 'p' ? 12 : 0);
  }
  return parts.When();
}

DateTime Calendar::Utc() {
  if (!set) {
    auto now = chrono::system_clock::now().time_since_epoch();
    return DateTime::From1970(chrono::duration_cast<chrono::milliseconds>(now).count());
  }
  DateTime now = Now();
  return now - ZoneAt(now.Since1970() / 1000);
}

DateTime Calendar::Now() {
  if (set) return DateTime() + *set + Interval::Seconds(Time::Real());
  DateTime utc = Utc();
  return utc + ZoneAt(utc.Since1970() / 1000);
}

void Calendar::Set(DateTime local) { set = local - DateTime() - Interval::Seconds(Time::Real()); }
void Calendar::Reset() { set.reset(); }
