#pragma once
#include <optional>
#include <vector>

#include "game/state/sheets.h"

// The sheets in the order in which they are filled.
#define ALL_SHEETS                                                                                                   \
  DamageBulletItem, Rank, Skills, AirC10ThunderBolt, AirC1BataFD, AirC2SkyWraith, AirC3FuryOfAres, AirC6MacBird,     \
      AirC7TwilightX, AirC8Starbomb, AirC9IceShard, AirCConvertPower, Aircraft, AirCUpgradeCost, DailyLogin30,       \
      EndGameVideoReward, EventAccumulated, ExtraLevelRequirement, HalloweenExchange, LevelClearReward, LuckyBoxGem, \
      LuckyBoxGold, NextWaveCoinEnless, NextWaveResourcesEvent, RateCardBox, StarChest, SummerHoliday_Box1,          \
      SummerHoliday_Box2, SummerHoliday_Box3, Wing, WingOfJustice1, WingOfRedemption2, WingOfResolution3,            \
      WingUpgradeCost, WingM1Galting, WingM2AutoGalting, WingM3Lazer, WingM4DoubleGalting, WingM5HomingMissile,      \
      WingM6Splasher, WingM7LightningBlade, Wingman, WingMConvertPower, WingMUpgradeCost

#define SHEET_ROWS(sheet) std::optional<std::vector<sheet##Sheet::Row>> sheet##s;
#define VISIT_SHEET_ROWS(sheet) visit(#sheet "s", self.sheet##s);

// A data set: the rows of all sheets, `Ranks` those of RankSheet. An array that the data lacks is none.
struct SerializableSet {
  FOR_EACH(SHEET_ROWS, ALL_SHEETS)

  template <class Self, class Visitor>
  static void EachField(Self& self, Visitor&& visit) {
    FOR_EACH(VISIT_SHEET_ROWS, ALL_SHEETS)
  }

  // Throws DataError for a text that is no data set.
  static SerializableSet Parse(const std::string& text);
  // The one that comes with the game.
  static SerializableSet BuiltIn();
};

struct Deserializer {
  // Adds the rows to their tables. A missing array or a repeated key throws DataError, with the rows before it added.
  static void Deserialize(SerializableSet set);
  static void Clear();
  // Throws DataError for a downloaded set with which the game can't be played: a sheet is missing, is empty although
  // the built-in one has rows, repeats a key, or lacks one that the game needs.
  static void Check(const SerializableSet& set);

 private:
  template <class Sheet>
  static void Fill(const std::string& name, std::optional<std::vector<typename Sheet::Row>>& rows);
};
