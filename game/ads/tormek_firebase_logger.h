#pragma once
#include <cstdint>
#include <string>

#include "engine/device/analytics.h"

// Turns what happens in the game into analytics events, and keeps the saved counters that some of them carry. Until the
// analytics service is initialised, events and properties are dropped; the counters are kept all the same. The game
// calls it through FirebaseLogVexnor.
struct TormekFirebaseLogger {
  using Text = const std::string&;
  enum class DifficultyLevel { Normal, Hard, Hardest, Other };
  enum class ExtraGameMode { EndLess, PvP, CoOp, TryPlane, Tutorial, Boss, Other };

  static void LogEvent(Text name, const Analytics::Parameters& parameters = {});
  static void SetUserProperty(Text name, Text value);
  static void SetDeviceUID();

  // The campaign. On Normal these also track the highest level and how often it was failed.
  static void LevelStart(DifficultyLevel difficultyLevel, int32_t level);
  static void LevelFail(DifficultyLevel difficultyLevel, int32_t level);
  static void LevelComplete(DifficultyLevel difficultyLevel, int32_t level);
  static void PlayerDied(DifficultyLevel difficultyLevel, int32_t level, Text waveName);

  // The other modes.
  static void ExtraGameStart(ExtraGameMode gameMode, DifficultyLevel difficultyLevel, int32_t level);
  static void ExtraGameFail(ExtraGameMode gameMode, DifficultyLevel difficultyLevel, int32_t level);
  static void ExtraGameComplete(ExtraGameMode gameMode, DifficultyLevel difficultyLevel, int32_t level);
  static void ExtraGamePlayerDied(ExtraGameMode gameMode, DifficultyLevel difficultyLevel, int32_t level,
                                  Text waveName);

  // The value is the product's VIP points.
  static void InappPurchase(Text productName, int32_t value);
  static void LogLuckyWhell(Text type, int32_t value);

  // Gains and losses, with the reason and the place in the game.
  static void LogGoldIn(int64_t value, Text why, Text where) { LogFlow("GoldIn", value, why, where); }
  static void LogGoldOut(int64_t value, Text why, Text where) { LogFlow("GoldOut", value, why, where); }
  static void LogGemIn(int64_t value, Text why, Text where) { LogFlow("GemIn", value, why, where); }
  static void LogGemOut(int64_t value, Text why, Text where) { LogFlow("GemOut", value, why, where); }
  static void LogCardIn(int64_t value, Text why, Text where, Text card) { LogFlow("CardIn", value, why, where, card); }
  static void LogCardOut(int64_t value, Text why, Text where, Text card) {
    LogFlow("CardOut", value, why, where, card);
  }
  static void LogFlow(Text event, int64_t value, Text why, Text where, Text typeCard = {});

  // The reasons for a level's first-clear rewards. All other reasons are in FirebaseLogVexnor.
  static constexpr const char *LevelClearRewards_why = "LevelClearRewards",
                              *LevelClearRewardsExtra_why = "LevelClearRewardsExtra";

  // The saved counters. Writing MaxLevel or UserID also sets the user property of that name.
  static int32_t MaxLevel() { return Load("MaxLevel"); }
  static void MaxLevel(int32_t level);
  static int32_t MaxLevelFailCount() { return Load("MaxLevelFailCount"); }
  static void MaxLevelFailCount(int32_t count) { Save("MaxLevelFailCount", count); }
  static int32_t InAppCount() { return Load("InAppCount"); }
  static void InAppCount(int32_t count) { Save("InAppCount", count); }
  static std::string UserID() { return LoadString("UserID"); }
  static void UserID(Text code);

 private:
  static int32_t Load(Text counter);
  static std::string LoadString(Text counter);
  static void Save(Text counter, int32_t value);
  static void Save(Text counter, Text value);
};
