#pragma once
#include <cstdint>
#include <string>
#include <vector>

#include "engine/data/fields.h"

// A snapshot of the saved game: all that the server's player record doesn't carry field by field. It travels as JSON in
// that record's `data`, so the names and their order are a stored format. Lists of craft are indexed by the craft's
// number minus 1, flags are 1 or 0, and times are milliseconds since 1970 on the wall clock. A list that the JSON lacks
// is empty.
struct PlayerProfileData {
  using List = std::vector<int32_t>;
  static constexpr int32_t kShips = 10, kWingmen = 7, kWings = 3;

  List listPromoteEventClaimed;
  int64_t countdownVideoTime = 0, countdownFreeTime = 0, royalPackRewardTime = 0;
  int32_t isRoyalPackSubscribedBefore = 0, spinTickets = 0, lastDayUseVideoSpin = 0, lastDayUseFreeSpin = 0;
  int32_t numberItemLife = 0, numberItemPowerUp = 0, numberItemEmp = 0;
  int32_t buyInfinityPack = 0, lastDayOpenGame = 0, vipPack = 0, starterPack = 0, removeAds = 0;
  List currentLevel3Mode;  // the highest level in Normal, Hard and Hell
  List listAirCraft, listWing, listWingman;
  List listSocial;  // four networks followed, four rewards for friends claimed, the number of friends
  std::string dateShareSocial;
  List listLevelPlane, listLevelWing, listLevelWingmanNew, listRankPlane, listRankWing, listRankWingman;
  List listSpaceShipCard, listWingCard;
  int32_t spaceShipGeneralCard = 0, wingGeneralCard = 0;
  List listWingmanCard;
  int32_t wingmanGeneralCard = 0, versionVuroQXT = 0, hasConvertedNewDataVuroQXT = 0;
  int32_t selectedShip = 0, selectedLeftWingman = 0, selectedRightWingman = 0, selectedWing = 0,
          selectedShipTournament = 0;
  int32_t alreadyPurchasePremiumPack = 0;
  int64_t premiumPackExpiredTime = 0;
  List listDailyQuest;  // for each quest: chosen, completed, progress
  List listTypeShowGiftBoxDailyQuest;
  int32_t dateOpenDailyQuest = 0;
  List listAchievements;  // for each: all levels completed, level, progress
  int32_t numUseHourlyRewardOneDay = 0, numCardGetToday = 0, numGemGetToday = 0, numEnergyGetToday = 0,
          numUseVideoEndGameOneDay = 0;
  int32_t lastDayOf30Days = 0, rewardIndexDayOf30Days = 0;
  int32_t eventResourceSummer_Holiday_2019_end = 0;
  List eventMissionProgressSummer_Holiday_2019_end;
  int32_t itemEvent_ThunderBlade = 0, accumulated_ThunderBlade = 0;
  List accumulatedClaim_ThunderBlade;  // by step; steps count from 1
  List listAircraftUsedTimePerDay;
  List starsChestNormal, starsChestHard, starsChestHell;  // three for each world
  List starsNormal, starsHard, starsHell;                 // three for each level up to the highest
  List starsNormalExtra, starsHardExtra, starsHellExtra;  // three for each extra level
  List passedLevelExtraNormal, passedLevelExtraHard, passedLevelExtraHell;
  List starsChestExtraNormal, starsChestExtraHard, starsChestExtraHell;  // one for each world
  std::string dateStartCountDown;
  int32_t countNumberCantConnect = 0;

  FIELDS(listPromoteEventClaimed, countdownVideoTime, countdownFreeTime, royalPackRewardTime,
         isRoyalPackSubscribedBefore, spinTickets, lastDayUseVideoSpin, lastDayUseFreeSpin, numberItemLife,
         numberItemPowerUp, numberItemEmp, buyInfinityPack, lastDayOpenGame, vipPack, starterPack, removeAds,
         currentLevel3Mode, listAirCraft, listWing, listWingman, listSocial, dateShareSocial, listLevelPlane,
         listLevelWing, listLevelWingmanNew, listRankPlane, listRankWing, listRankWingman, listSpaceShipCard,
         listWingCard, spaceShipGeneralCard, wingGeneralCard, listWingmanCard, wingmanGeneralCard, versionVuroQXT,
         hasConvertedNewDataVuroQXT, selectedShip, selectedLeftWingman, selectedRightWingman, selectedWing,
         selectedShipTournament, alreadyPurchasePremiumPack, premiumPackExpiredTime, listDailyQuest,
         listTypeShowGiftBoxDailyQuest, dateOpenDailyQuest, listAchievements, numUseHourlyRewardOneDay, numCardGetToday,
         numGemGetToday, numEnergyGetToday, numUseVideoEndGameOneDay, lastDayOf30Days, rewardIndexDayOf30Days,
         eventResourceSummer_Holiday_2019_end, eventMissionProgressSummer_Holiday_2019_end, itemEvent_ThunderBlade,
         accumulated_ThunderBlade, accumulatedClaim_ThunderBlade, listAircraftUsedTimePerDay, starsChestNormal,
         starsChestHard, starsChestHell, starsNormal, starsHard, starsHell, starsNormalExtra, starsHardExtra,
         starsHellExtra, passedLevelExtraNormal, passedLevelExtraHard, passedLevelExtraHell, starsChestExtraNormal,
         starsChestExtraHard, starsChestExtraHell, dateStartCountDown, countNumberCantConnect)

  std::string ToString() const;  // its JSON
};

// Takes snapshots of the saved game, and writes them back.
struct PlayerDataUtil {
  using PlayerProfileData = ::PlayerProfileData;

  static PlayerProfileData GetPlayerProfileData();
  // Throws DataError for a text that is not such a JSON object.
  static PlayerProfileData StringToObject(const std::string& data);

  // Throws DataError for a snapshot that Apply can't use.
  static void Check(const PlayerProfileData& profile);
  // Writes a checked snapshot into the stores. The game calls CachePvp::ForceSetPlayerData, which does both.
  static void Apply(PlayerProfileData profile);
};
