#pragma once
#include <string>
#include <vector>

#include "game/state/table.h"

// The sheets: tables of ships, prices and rewards that a downloaded data set can replace. The fields are the columns.

// ---- ships, wings and wingmen, by type; ranks from C 1 to SSS 6

#define CRAFT_COLUMNS                                                                                                 \
  index, name, begin_rank, index_rank, card_unlock, level_unlock, gem_unlock, gold_unlock, purchase_id, skill_rank_c, \
      skill_rank_b, skill_rank_a, skill_rank_s, skill_rank_ss, skill_rank_sss, using_skill_number

// What the three kinds of craft have in common: how one is unlocked, and the number of the skill that each rank brings.
struct CraftRow {
  int32_t index = 0, begin_rank = 0, card_unlock = 0, level_unlock = 0, gem_unlock = 0, gold_unlock = 0;
  std::string name, index_rank, purchase_id;
  int32_t skill_rank_c = 0, skill_rank_b = 0, skill_rank_a = 0, skill_rank_s = 0, skill_rank_ss = 0, skill_rank_sss = 0;
  int32_t using_skill_number = 0;
};

struct WingmanSheet : Table<WingmanSheet>, CraftRow {
  FIELDS(CRAFT_COLUMNS)
};

struct WingSheet : Table<WingSheet>, CraftRow {
  float using_skill_time = 0, using_skill_cooldown_time = 0;
  FIELDS(CRAFT_COLUMNS, using_skill_time, using_skill_cooldown_time)
};

// The active values are the power of the active skill's gun.
struct AircraftSheet : Table<AircraftSheet>, CraftRow {
  std::string purchase_sale25, purchase_sale50;
  float using_skill_time = 0, using_skill_cooldown_time = 0;
  int32_t activevalue_rank_c = 0, activevalue_rank_b = 0, activevalue_rank_a = 0, activevalue_rank_s = 0,
          activevalue_rank_ss = 0, activevalue_rank_sss = 0;
  FIELDS(CRAFT_COLUMNS, purchase_sale25, purchase_sale50, using_skill_time, using_skill_cooldown_time,
         activevalue_rank_c, activevalue_rank_b, activevalue_rank_a, activevalue_rank_s, activevalue_rank_ss,
         activevalue_rank_sss)
};

struct RankSheet : Table<RankSheet> {
  int32_t index = 0, max_level = 0, card_evolve = 0, gem_evolve = 0;
  std::string rank;
  FIELDS(index, rank, max_level, card_evolve, gem_evolve)
};

struct SkillsSheet : Table<SkillsSheet> {
  int32_t index = 0;
  std::string name;
  FIELDS(index, name)
};

// ---- guns, by the craft's upgrade level

struct ShipGunRow {
  int32_t level = 0, mainweapon_power = 0, mainweapon_quantity = 0, secondweapon_power = 0;
  float mainweapon_speed = 0, secondweapon_speed = 0;
  FIELDS(level, mainweapon_power, mainweapon_quantity, mainweapon_speed, secondweapon_power, secondweapon_speed)
};
struct AirC1BataFDSheet : Table<AirC1BataFDSheet, int32_t, ShipGunRow> {};
struct AirC2SkyWraithSheet : Table<AirC2SkyWraithSheet, int32_t, ShipGunRow> {};
struct AirC3FuryOfAresSheet : Table<AirC3FuryOfAresSheet, int32_t, ShipGunRow> {};
struct AirC6MacBirdSheet : Table<AirC6MacBirdSheet, int32_t, ShipGunRow> {};
struct AirC7TwilightXSheet : Table<AirC7TwilightXSheet, int32_t, ShipGunRow> {};
struct AirC8StarbombSheet : Table<AirC8StarbombSheet, int32_t, ShipGunRow> {};
struct AirC9IceShardSheet : Table<AirC9IceShardSheet, int32_t, ShipGunRow> {};
struct AirC10ThunderBoltSheet : Table<AirC10ThunderBoltSheet, int32_t, ShipGunRow> {};

struct SupportGunRow {
  int32_t level = 0, mainweapon_power = 0;
  FIELDS(level, mainweapon_power)
};
struct WingM1GaltingSheet : Table<WingM1GaltingSheet, int32_t, SupportGunRow> {};
struct WingM2AutoGaltingSheet : Table<WingM2AutoGaltingSheet, int32_t, SupportGunRow> {};
struct WingM3LazerSheet : Table<WingM3LazerSheet, int32_t, SupportGunRow> {};
struct WingM4DoubleGaltingSheet : Table<WingM4DoubleGaltingSheet, int32_t, SupportGunRow> {};
struct WingM5HomingMissileSheet : Table<WingM5HomingMissileSheet, int32_t, SupportGunRow> {};
struct WingM6SplasherSheet : Table<WingM6SplasherSheet, int32_t, SupportGunRow> {};
struct WingM7LightningBladeSheet : Table<WingM7LightningBladeSheet, int32_t, SupportGunRow> {};
struct WingOfJustice1Sheet : Table<WingOfJustice1Sheet, int32_t, SupportGunRow> {};
struct WingOfRedemption2Sheet : Table<WingOfRedemption2Sheet, int32_t, SupportGunRow> {};
struct WingOfResolution3Sheet : Table<WingOfResolution3Sheet, int32_t, SupportGunRow> {};

// ---- upgrade prices, by the level reached

struct UpgradeCostRow {
  int32_t level = 0, gem = 0, gold = 0;
  FIELDS(level, gem, gold)
};
struct AirCUpgradeCostSheet : Table<AirCUpgradeCostSheet, int32_t, UpgradeCostRow> {};
struct WingMUpgradeCostSheet : Table<WingMUpgradeCostSheet, int32_t, UpgradeCostRow> {};
struct WingUpgradeCostSheet : Table<WingUpgradeCostSheet> {
  int32_t level = 0, gem = 0, gold = 0, energy = 0;
  FIELDS(level, gem, gold, energy)
};

struct ConvertPowerRow {
  int32_t levelOld = 0, levelNew = 0;
  FIELDS(levelOld, levelNew)
};
struct AirCConvertPowerSheet : Table<AirCConvertPowerSheet, int32_t, ConvertPowerRow> {};
struct WingMConvertPowerSheet : Table<WingMConvertPowerSheet, int32_t, ConvertPowerRow> {};

// ---- rewards and events

struct DailyLogin30Sheet : Table<DailyLogin30Sheet> {
  int32_t index = 0, amount = 0, valuable = 0;
  std::string name;
  FIELDS(index, name, amount, valuable)
};

struct EventAccumulatedSheet : Table<EventAccumulatedSheet> {
  int32_t index = 0, amount = 0, requirement = 0;
  std::string name;
  FIELDS(index, name, amount, requirement)
};

struct HalloweenExchangeSheet : Table<HalloweenExchangeSheet> {
  int32_t index = 0, amount = 0, quantity = 0, requirement = 0;
  std::string name;
  FIELDS(index, name, amount, quantity, requirement)
};

// A draw from 0 to 100 takes the first row whose total_percent is not below it.
struct LuckyBoxRow {
  int32_t index = 0, amount = 0, valuable = 0, special_amount = 0, special_item_order = 0;
  std::string name;
  float percent = 0, total_percent = 0;
  FIELDS(index, name, amount, percent, total_percent, valuable, special_amount, special_item_order)
};
struct LuckyBoxGemSheet : Table<LuckyBoxGemSheet, int32_t, LuckyBoxRow> {};
struct LuckyBoxGoldSheet : Table<LuckyBoxGoldSheet, int32_t, LuckyBoxRow> {};

struct EventBoxRow {
  int32_t index = 0, amount = 0, valuable = 0, event_tag = 0;
  std::string name;
  float percent = 0, total_percent = 0;
  FIELDS(index, name, amount, percent, total_percent, valuable, event_tag)
};
struct SummerHoliday_Box1Sheet : Table<SummerHoliday_Box1Sheet, int32_t, EventBoxRow> {};
struct SummerHoliday_Box2Sheet : Table<SummerHoliday_Box2Sheet, int32_t, EventBoxRow> {};
struct SummerHoliday_Box3Sheet : Table<SummerHoliday_Box3Sheet, int32_t, EventBoxRow> {};

// Gifts of a level's first clear: 1 to 3 for the level, 4 to 6 for its extra level.
struct LevelClearRewardSheet : Table<LevelClearRewardSheet> {
  int32_t level = 0;
  std::string TypeGift1, TypeGift2, TypeGift3, TypeGift4, TypeGift5, TypeGift6;
  int32_t ValueGift1 = 0, ValueGift2 = 0, ValueGift3 = 0, ValueGift4 = 0, ValueGift5 = 0, ValueGift6 = 0;
  FIELDS(level, TypeGift1, ValueGift1, TypeGift2, ValueGift2, TypeGift3, ValueGift3, TypeGift4, ValueGift4, TypeGift5,
         ValueGift5, TypeGift6, ValueGift6)
};

// The key is a chest such as "Hard_World2_3" or "Normal_World5_Extra". An empty type is no gift.
struct StarChestSheet : Table<StarChestSheet, std::string> {
  std::string level, TypeGift1, TypeGift2, TypeGift3;
  int32_t ValueGift1 = 0, ValueGift2 = 0, ValueGift3 = 0;
  FIELDS(level, TypeGift1, ValueGift1, TypeGift2, ValueGift2, TypeGift3, ValueGift3)
};

struct EndGameVideoRewardSheet : Table<EndGameVideoRewardSheet, std::string> {
  std::string NAME_ID;
  std::vector<std::string> typeGiftList;
  std::vector<int32_t> numGiftList;
  FIELDS(NAME_ID, typeGiftList, numGiftList)
};

// For each of the four card boxes the chance in percent, summed up from the first row, and the number of cards.
struct RateCardBoxSheet : Table<RateCardBoxSheet> {
  int32_t KeyGet = 0, Index = 0;
  std::string Type, Name;
  int32_t BoxCard1 = 0, BoxCard1Num = 0, BoxCard2 = 0, BoxCard2Num = 0, BoxCard3 = 0, BoxCard3Num = 0, BoxCard4 = 0,
          BoxCard4Num = 0;
  FIELDS(KeyGet, Type, Index, Name, BoxCard1, BoxCard1Num, BoxCard2, BoxCard2Num, BoxCard3, BoxCard3Num, BoxCard4,
         BoxCard4Num)
};

struct NextWaveRow {
  int32_t numWave = 0, NumResourcesGet = 0;
  FIELDS(numWave, NumResourcesGet)
};
struct NextWaveCoinEnlessSheet : Table<NextWaveCoinEnlessSheet, int32_t, NextWaveRow> {};
struct NextWaveResourcesEventSheet : Table<NextWaveResourcesEventSheet, int32_t, NextWaveRow> {};

struct ExtraLevelRequirementSheet : Table<ExtraLevelRequirementSheet> {
  int32_t level = 0, aircraft_index = 0, rank = 0;
  FIELDS(level, aircraft_index, rank)
};

// Damage of the item guns, by world: "DamageItemWorld0" is the tutorial.
struct DamageBulletItemSheet : Table<DamageBulletItemSheet, std::string> {
  std::string NAME_ID;
  float TimeCoolDown = 0;
  int32_t HomingMissle = 0, LazerBeam = 0, WaveCutter = 0, SuperBomb = 0;
  FIELDS(NAME_ID, TimeCoolDown, HomingMissle, LazerBeam, WaveCutter, SuperBomb)
};
