#pragma once
#include "engine/object/statics.h"

// What the player's VIP level adds; the shop sets it whenever that level changes. Rates are shares: 0.3 is 30 %.
struct VipBonusValue {
  static inline float damePlaneRate = 0, dameDroneRate = 0, dameWingRate = 0;  // power of ship, wingmen and wing
  static inline int useSkillAirCraftBonus = 0, useSkillWingBonus = 0;          // more uses of their skills
  static inline int itempPowerUpDrop = 0;                                      // power-ups at the start of a level
  static inline int useBackUpAircraft = 0;                                     // calls of a backup ship a day
  static inline float goldDropChangeRate = 0;
  static inline int timeBonusVip = 0;  // more seconds against a clan war's boss

  STATICS(damePlaneRate, dameDroneRate, dameWingRate, useSkillAirCraftBonus, useSkillWingBonus, itempPowerUpDrop,
          useBackUpAircraft, goldDropChangeRate, timeBonusVip)
};
