#pragma once
#include <cstdint>
#include <string>

// What the game tells analytics. Nothing waits for it, and before the service is initialised it is dropped. Changes of
// gold, gems and cards need no call: they are logged from StateChange::Told. Tests see each event with
// Device::Take("event ").
struct FirebaseLogVexnor {
  using Text = const std::string&;

  // Of the level being played; in the campaign only.
  static void LogLevelStart();
  static void LogLevelFail();
  static void LogLevelComplete();
  static void LogUserDead(Text waveName);
  // Logged in any mode, when the current level has that number.
  static void LogLevelCompleteLv5();
  static void LogLevelCompleteLv10();
  static void LogTimePlayLevel(Text level, int seconds);

  // The value is the product's VIP points.
  static void LogInappPurchase(Text productName, int32_t value);
  static void LogGoldIn(int64_t value, Text why, Text where);
  static void LogGemIn(int64_t value, Text why, Text where);

  static void LogClickButton(Text nameButton);
  // An event that is only a name.
  static void LogOtherEvent(Text eventName);
  // Whether an interstitial was shown (INTERTITIAL_IRONSRC) or none was loaded (INTERTITIAL_NOTHING).
  static void LogShowIntertitialStatus(Text status);
  static void LogTimeLoadAssetBundle(Text time);
  // Sets the user properties "CurrentLevel" and "MaxLevel" from the saved progress.
  static void RefreshLevelProperties();

  // The mode's name for analytics; in the campaign, the difficulty that is passed.
  static std::string FormatModePlaying(Text typeDifficult);

  static constexpr const char *INTERTITIAL_IRONSRC = "ironsrc", *INTERTITIAL_NOTHING = "nothing";
};
