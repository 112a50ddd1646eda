#pragma once
#include <array>
#include <cstdint>

#include "engine/object/statics.h"

// What the player's VIP level adds. Rates are shares: 0.3 is 30 %. Nothing of it is saved; it is computed at the start
// and whenever the VIP points change.
struct VipBonusValue {
  // The points that each level needs, from level 1 to level 15.
  static constexpr std::array<int32_t, 15> listTarget = {1,   5,    10,   20,   50,   100,  200, 300,
                                                         500, 1000, 1500, 2000, 3000, 4000, 5000};

  static void GetVipBonusValue();

  static inline int ticketLuckyWheel = 0, itemLife = 0, itemPowerUp = 0, itemSkill = 0;  // given every day
  static inline float damePlaneRate = 0, dameDroneRate = 0, dameWingRate = 0;  // power of ship, wingmen and wing
  static inline int useSkillAirCraftBonus = 0, useSkillWingBonus = 0;          // more uses of their skills
  static inline int itempPowerUpDrop = 0;                                      // power-ups at the start of a level
  static inline int useBackUpAircraft = 0;                                     // more calls of a backup ship a day
  static inline float goldDropChangeRate = 0;
  static inline int rewardsDailyTask = 0;                        // 1 doubles the rewards of daily quests
  static inline float thirtyDaysBonus = 1;                       // factor on the gifts of the 30 log-in days
  static inline int SmallGoldCost = 10000, BigGoldCost = 90000;  // of one lucky box, and of ten
  static inline int SmallGemCost = 30, BigGemCost = 270;
  static inline int timeBonusVip = 0;  // more seconds against a clan war's boss

  STATICS(ticketLuckyWheel, itemLife, itemPowerUp, itemSkill, damePlaneRate, dameDroneRate, dameWingRate,
          useSkillAirCraftBonus, useSkillWingBonus, itempPowerUpDrop, useBackUpAircraft, goldDropChangeRate,
          rewardsDailyTask, thirtyDaysBonus, SmallGoldCost, BigGoldCost, SmallGemCost, BigGemCost, timeBonusVip)
};
