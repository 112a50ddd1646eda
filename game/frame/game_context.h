#pragma once
#include <cstdint>
#include <string>

#include "engine/object/message_type.h"
#include "engine/object/statics.h"

// What the whole game shares: which kind of level is coming or running, what the next scene shall open, fixed counts
// and names, and a few helpers. Nothing here is saved; every start begins with these values.
struct GameContext {
  enum class ModeGamePlay {
    Campaign,
    EndLess,
    pvp,
    TryPlane,
    Events,
    Tournament,
    PVP2vs2,
    ClanWarCollection,
    ClanWarBoss,
    None
  };
  enum class LevelCampaignMode { Normal, Extra };
  enum class EventType { Mission, Accumulated };
  enum class TypeTryWingman { Left, Right };
  enum class TypeShowBarFromScene { Main, Home };
  enum class TypeOpenSceneFromTry { SelectLevel, Home, NotShow, Tournament };
  enum class TypeOpenPopupFromTry { Aircraft, Wingman, Wing };
  enum class TypeLoadPopupSelectCampaign { Main_Click_Next, Main_Click_Retry, NotShow };
  enum class TypeLoadPopupSelectEndless { Main_Click_Retry, NotShow };
  enum class TypeLoadPopupSelectEvent { Main_Click_Retry, NotShow };
  enum class TypeItemAchievements { GetGold = 1, GetUpgrade, KillEnemy, KillBoss, CollectItem, UseTimeSphere };

  // clang-format off
  enum class TypeItemDailyQuest {
    GetGoldEasy = 1, GetGoldHard, UseTimeSphereEasy, UsePowerUpEasy, UsePowerUpHard, KillBossEasy, KillBossHard,
    PassLevelEasy, PassLevelHard, KillEnemyEasy, KillEnemyHard, ShareFacebook, RateGame, PlayPvpEasy, PlayPvpHard,
    WinPvpEasy, WinPvpHard, PlayEndlessEasy, PlayEndlessHard, LuckyWheelEasy, LuckyWheelHard, UseTimeSphereHard
  };
  // The last three were added later, so cards are not in the order of their craft.
  enum class TypeItemInPopupItemReward {
    unknown, Gold, Gem, PowerUp, EMP, Life,
    AircraftGeneralCard, Aircraft1Card, Aircraft2Card, Aircraft3Card, Aircraft6Card, Aircraft7Card, Aircraft8Card,
    Aircraft9Card, DroneGeneralCard, Drone1Card, Drone2Card, Drone3Card, Drone4Card, Drone5Card, Drone6Card,
    WingGeneralCard, Wing1Card, Wing2Card, Wing3Card, Energy, Aircraft10Card, Drone7Card
  };
  // clang-format on

  static constexpr int32_t TOTAL_LEVEL = 105, LEVELS_OF_WORLD = 7, TOTAL_AIRCRAFT = 10, TOTAL_WINGMAN = 6,
                           TOTAL_WING = 3;
  static constexpr int32_t numLifeInitAircraftFirst = 3, numLifeInitAircraftBackup = 1;
  static constexpr int32_t LEVEL_UNLOCK_ENDLESS_MODE = 6, NUM_LEVEL_WHEN_GET_POWERUP = 3, EXPIRED_TIME_PREMIUM_PACK = 7;
  static constexpr int32_t MAX_GEM_DROP_ONEDAY_DF = 20, MAX_CARD_DROP_ONEDAY_DF = 10;
  static constexpr int32_t LEVEL_UNLOCK_OFFERWALL_DF = 100, VERSION_OFFERWALL_NOW = 2;
  static constexpr int32_t TOTAL_TYPE_ACHIEVEMENTS = 6, TOTAL_TYPE_DAILYQUEST = 22;
  static constexpr bool IS_CHINA_VERSION = false;

  // Difficulties, as saved keys and tables name them.
  static constexpr const char *DIFFICULT_NOMAL = "Normal", *DIFFICULT_HARD = "Hard", *DIFFICULT_HELL = "Hell";

  // The defaults of remote settings. Dates are month/day/year.
  static constexpr const char *TYPE_TEST_LEVEL_TUTORIAL_DF = "LevelTutorial2", *TYPE_TEST_LEVEL_BOSS_DF = "a",
                              *TORMEK_DAY_START_EVENT_DF = "7/20/2019", *TORMEK_DAY_FINISH_EVENT_DF = "8/11/2019",
                              *TORMEK_DAY_FINISH_PROMOTE_EVENT_DF = "3/18/2019", *HIGHER_PRICE_AD_IDS_DF = "";

  // The addresses of the gift-code service, the downloads and the offer wall, from Settings.
  static std::string TORMEK_URL_GIFTCODE_DF();
  static std::string TORMEK_URL_ASSET_BUNDLE_DF();
  static std::string TORMEK_URL_OFFERWALL_DF();

  static constexpr const char *EVENT_HALLOWEEN_2018 = "Halloween_2018", *EVENT_XMAS_2018 = "XMas_2018",
                              *EVENT_SUMMER_HOLIDAY_2019 = "Summer_Holiday_2019";

  // The message that makes the upgrade button glow.
  static constexpr MessageType<> GLOW_BTN_UPGRADE_EVENT{"GlowBtnUpgradeEvent"};

  // Row and column names of the upgrade-shop table, then column names of the achievement table.
  static constexpr const char *MAIN_WEAPON = "MainWeapon", *SECONDARY_WEAPON = "SecondaryWeapon",
                              *SUPER_WEAPON = "SuperWeapon", *LIFE = "Life", *LASER = "Laser", *WINDSLASH = "WindSlash",
                              *MISSILE = "Missile", *GOLD = "Gold", *WINGMAN = "Wingman";
  static constexpr const char *POWER = "Power", *QUANTITY = "Quantity", *SPEED = "Speed", *DURATION = "Duration",
                              *DROP_CHANCE = "DropChance", *PRICE = "Price", *VALUE = "Value";
  static constexpr const char *VALUE_ACHIEVEMENTS = "Value", *TYPEGIFT_ACHIEVEMENTS = "TypeGift",
                              *NUMGIFT_ACHIEVEMENTS = "NumGift";

  static inline ModeGamePlay modeGamePlay = ModeGamePlay::Campaign;
  static inline LevelCampaignMode levelCampaignMode = LevelCampaignMode::Normal;
  static inline EventType eventType = EventType::Accumulated;
  static bool IsExtraLevel() { return levelCampaignMode == LevelCampaignMode::Extra; }
  static inline bool isInGameCampaign = false;  // while the playing scene runs

  // Which craft a trial level lends, and where it returns to.
  static inline TypeTryWingman typeTryWingman = TypeTryWingman::Left;
  static inline TypeOpenPopupFromTry typeOpenPopupFromTry = TypeOpenPopupFromTry::Aircraft;
  static inline TypeOpenSceneFromTry typeOpenSceneFromTry = TypeOpenSceneFromTry::NotShow;

  // What the level map opens on return from a level, and where it was entered from.
  static inline TypeLoadPopupSelectCampaign typeLoadPopupSelectCampaign = TypeLoadPopupSelectCampaign::NotShow;
  static inline TypeLoadPopupSelectEndless typeLoadPopupSelectEndless = TypeLoadPopupSelectEndless::NotShow;
  static inline TypeLoadPopupSelectEvent typeLoadPopupSelectEvent = TypeLoadPopupSelectEvent::NotShow;
  static inline TypeShowBarFromScene typeShowBarFromScene = TypeShowBarFromScene::Home;

  // Whether popups take taps yet, and what the home screen may still open by itself in this run.
  static inline bool readyClickShowPopup = false, showPopupDailyLogin = true, showPopupNotifiFinishEvent = true;
  static inline bool serverSaleVipPack = false;

  static inline int32_t numChangeSpeedPlayer = 1;                   // saved ship speed for a full slider
  static inline int32_t numItemPowerGet = 0, numItemPowerDrop = 0;  // power-ups of the current level
  static inline int32_t CALLING_BACKUP_TIMES = 1;                   // calls of a backup ship a day; VIPs have more

  // What AddGiftToPlayer granted last, for the popup that shows it.
  static inline TypeItemInPopupItemReward typeItemPopupItemReward = TypeItemInPopupItemReward::unknown;
  static inline int32_t numItemPopupItemReward = 0;

  // Grants so many of the gift with this name: "Gem", "Aircraft7Card", "BoxCard2". With displayImmediately the bar of
  // currencies, if there is one, counts up to the new total.
  static void AddGiftToPlayer(const std::string& giftType, int32_t numGift, bool displayImmediately,
                              const std::string& why, const std::string& where);
  // The picture of a gift; " " when it has none.
  static std::string getNameSpriteGift(const std::string& typeGift);

  // Whether the active scene is one of the tutorial's levels.
  static bool inSceneTutorial();
  // Whether the ad that could be shown now belongs to a network that pays more.
  static bool IsHigherPriceAdNetwork();

  // 1234567 as "1.234.567".
  static std::string FormatNumber(int64_t number);

  STATICS(modeGamePlay, levelCampaignMode, eventType, isInGameCampaign, typeTryWingman, typeOpenPopupFromTry,
          typeOpenSceneFromTry, typeLoadPopupSelectCampaign, typeLoadPopupSelectEndless, typeLoadPopupSelectEvent,
          typeShowBarFromScene, readyClickShowPopup, showPopupDailyLogin, showPopupNotifiFinishEvent, serverSaleVipPack,
          numChangeSpeedPlayer, numItemPowerGet, numItemPowerDrop, CALLING_BACKUP_TIMES, typeItemPopupItemReward,
          numItemPopupItemReward)
};
