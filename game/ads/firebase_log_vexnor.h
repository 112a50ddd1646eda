#pragma once
#include <cstdint>
#include <string>

// Reports game events to analytics, without waiting. The desktop has no such service; in tests each event is recorded
// as "event NAME ...".
struct FirebaseLogVexnor {
  // Logs the level being played; campaign only.
  static void LogLevelStart();
  static void LogLevelFail();
  static void LogLevelComplete();
  // Logged in any mode, when the current level has that number.
  static void LogLevelCompleteLv5();
  static void LogLevelCompleteLv10();

  static void LogTimePlayLevel(const std::string& level, int seconds);
  static void LogGoldIn(int64_t amount, const std::string& why, const std::string& where);
  static void LogGemIn(int64_t amount, const std::string& why, const std::string& where);
  // The player pressed this button.
  static void LogClickButton(const std::string& name);
  // An event that is only a name.
  static void LogOtherEvent(const std::string& name);
};
