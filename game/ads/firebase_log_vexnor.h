#pragma once
#include <cstdint>
#include <string>

#include "engine/device/analytics.h"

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
  // For a sum that is logged besides the single changes, such as all the gold picked up in a level.
  static void LogGoldIn(int64_t value, Text why, Text where);
  static void LogGoldOut(int64_t value, Text why, Text where);
  static void LogGemIn(int64_t value, Text why, Text where);
  static void LogGemOut(int64_t value, Text why, Text where);
  static void LogCardIn(int64_t value, Text why, Text where, Text typeCard);
  static void LogCardOut(int64_t value, Text why, Text where, Text typeCard);

  static void LogClickButton(Text nameButton);
  // An event that is only a name.
  static void LogOtherEvent(Text eventName);
  // Whether an interstitial was shown (INTERTITIAL_IRONSRC) or none was loaded (INTERTITIAL_NOTHING).
  static void LogShowIntertitialStatus(Text status);
  static void LogTimeLoadAssetBundle(Text time);
  // Sends no event and ignores its arguments: it only sets the two user properties below from the saved progress.
  static void LogEvent(Text name, const Analytics::Parameters& parameters);

  // The mode's name for analytics; in the campaign, the difficulty that is passed.
  static std::string FormatModePlaying(Text typeDifficult);

  static constexpr const char *PROPERTY_CURRENT_USER_STATUS = "CurrentLevel", *PROPERTY_MAX_LEVEL_STATUS = "MaxLevel";
  static constexpr const char *EVENT_INTERTITIAL_STATUS = "intertitial_show_event",
                              *PARAM_INTERTITIAL_STATUS = "intertitial_show_status";
  static constexpr const char *INTERTITIAL_IRONSRC = "ironsrc", *INTERTITIAL_NOTHING = "nothing";

  // The reasons (`why`) for a change of gold, gems or cards, as analytics and the server know them.
  static constexpr const char *Mission_why = "Mission", *FirstTimeMission_why = "FirstTimeMission",
                              *Endless_why = "Endless", *DropIngame_Why = "DropIngame", *StarChest_Why = "StarChest";
  static constexpr const char *X2VideoMission_why = "X2VideoMission", *X4VideoMission_why = "X4VideoMission",
                              *VideoTop_why = "VideoTop", *VideoEndGame_why = "VideoEndGame";
  static constexpr const char *DailyLogin_why = "DailyLogin", *DailyQuest_why = "DailyQuest",
                              *Achievement_why = "Achievement", *LuckyWheel_why = "LuckyWheel",
                              *MysticChest_why = "MysticChest", *GiftCode_why = "GiftCode", *Event_why = "Event";
  static constexpr const char *IAP_why = "IAP", *IAPDaily_why = "IAPDaily", *BuyGold_why = "BuyGold",
                              *RandomCardShop_Why = "RandomCardShop";
  static constexpr const char *PurchaseAircraft_why = "PurchaseAircraft", *PurchaseDrone_why = "PurchaseDrone",
                              *PurchaseWing_why = "PurchaseWing", *UpgradeAircraft_why = "UpgradeAircraft",
                              *UpgradeDrone_why = "UpgradeDrone", *UpgradeWing_why = "UpgradeWing",
                              *EvolveAircraft_why = "EvolveAircraft", *EvolveDrone_why = "EvolveDrone",
                              *EvolveWing_why = "EvolveWing";
  static constexpr const char *ServerPush_why = "ServerPush", *PvP_why = "PvP", *Tournament_why = "Tournament",
                              *GloryChest_why = "GloryChest", *CreateClan_Why = "CreateClan",
                              *PopupMail_why = "PopupMail", *SocialReward_why = "SocialReward";
  static constexpr const char* Unknown_why = "unknown";
};
