#pragma once
#include <cstdint>
#include <string>

// What analytics hears of the game. Nothing waits for it. This device has no such service yet; a rehearsal notes each
// event as "event NAME ...".
struct FirebaseLogVexnor {
  // Of the level being played; in the campaign alone.
  static void LogLevelStart();
  static void LogLevelFail();
  static void LogLevelComplete();
  // In any mode, when that is the current level.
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
