#pragma once
#include <string>
#include <vector>

#include "engine/device/log.h"
#include "game/state/config_utils.h"
#include "game/state/table.h"

// A table that ships as a text file: three heading lines, then rows whose cells are the fields of the row type in
// order.
template <class Row, class Key = std::string>
class TextTable : public Table<Row, Key> {
 public:
  // Replaces the rows. Of two rows with one key the later one wins; an invalid row is logged and skipped.
  static void Parse(const std::string& cfgStr) {
    Table<Row, Key>::rows.clear();
    auto lines = ConfigUtils::ParseConfig(cfgStr);
    for (size_t line = 3; line < lines.size(); ++line) {
      try {
        Row row = ReadRow(lines[line]);
        Table<Row, Key>::rows.insert_or_assign(tables::KeyOf<Key>(row), std::move(row));
      } catch (const DataError& error) {
        Log::Error(FileName() + ':' + std::to_string(line + 1) + ": " + error.what());
      }
    }
  }

  // "tables/Equip.txt" for EquipConfig.
  static std::string FileName() {
    std::string name = tables::NameOf<Row>();
    return "tables/" + name.substr(0, name.rfind("Config")) + ".txt";
  }

 private:
  static Row ReadRow(const std::vector<std::string>& cells) {
    Row row;
    size_t next = 0;
    Row::EachField(row, [&]<class Field>(const char* name, Field& field) {
      if (next == cells.size()) throw DataError(std::string("no cell for ") + name);
      try {
        field = ConfigUtils::ParseCell<Field>(cells[next++]);
      } catch (const DataError& error) {
        throw DataError(std::string(name) + ": " + error.what());
      }
    });
    return row;
  }
};

// Targets, gift names and gift amounts of an achievement, an entry for each tier.
struct AchievementsDataConfig : TextTable<AchievementsDataConfig> {
  std::string NAME_ID;
  std::vector<std::string> list_Value;
  FIELDS(NAME_ID, list_Value)
};

// One gift for each of the first seven days.
struct DailyLoginConfig : TextTable<DailyLoginConfig> {
  std::string NAME_ID, typeGiftList;
  float numGiftList = 0;
  FIELDS(NAME_ID, typeGiftList, numGiftList)
};

struct DailyQuestConfig : TextTable<DailyQuestConfig> {
  std::string NAME_ID, typeQuest;
  uint32_t levelQuest = 0, valueQuest = 0;
  FIELDS(NAME_ID, typeQuest, levelQuest, valueQuest)
};

// What a chest of the daily quests holds in each world.
struct DailyQuestGiftConfig : TextTable<DailyQuestGiftConfig> {
  std::string NAME_ID;
  std::vector<std::string> typeGiftList;
  std::vector<float> numGiftList;
  FIELDS(NAME_ID, typeGiftList, numGiftList)
};

struct EquipConfig : TextTable<EquipConfig, uint32_t> {
  uint32_t EquipId = 0, RandomRatio = 0, EquipType = 0, EquipStar = 0, MainStat = 0, NameShader = 0;
  std::string EquipIcon, EquipName, EquipStat, Particles, ParticlesPara, Model;
  float StatRatio = 0, StatBase = 0, boxBonus = 0;
  FIELDS(EquipId, EquipIcon, EquipName, RandomRatio, EquipType, EquipStar, EquipStat, MainStat, StatRatio, StatBase,
         NameShader, Particles, ParticlesPara, Model, boxBonus)
};

struct HourlyRewardConfig : TextTable<HourlyRewardConfig> {
  std::string NAME_ID;
  float numGift = 0;
  FIELDS(NAME_ID, numGift)
};

struct LuckyWheelConfig : TextTable<LuckyWheelConfig> {
  std::string NAME_ID, nameItem;
  int32_t numItem = 0, rate = 0;
  FIELDS(NAME_ID, nameItem, numItem, rate)
};

struct MonsterConfig : TextTable<MonsterConfig, uint32_t> {
  uint32_t id = 0, eggID = 0, Attack = 0, HealthPpint = 0, SkillAttack = 0;
  uint8_t coinBase = 0, tokenBase = 0, expBase = 0;
  int32_t atkAnime = 0;
  float HealthRegen = 0, AttackSpead = 0, AttackRange = 0, CritChance = 0, CriticalDamage = 0, SplashDamage = 0,
        Dodge = 0, MoveSpeed = 0, modelSize = 0, effectTime = 0;
  std::string name, modelID, effectName, detail1, detail2, detail3;
  FIELDS(id, name, coinBase, tokenBase, expBase, eggID, Attack, HealthPpint, HealthRegen, SkillAttack, AttackSpead,
         AttackRange, CritChance, CriticalDamage, SplashDamage, Dodge, MoveSpeed, modelID, modelSize, effectName,
         effectTime, atkAnime, detail1, detail2, detail3)
};

// Prices of an upgrade, or what it gives, at each of its levels.
struct ShopUpgradeConfig : TextTable<ShopUpgradeConfig> {
  std::string NAME_ID;
  uint32_t totalLevel = 0;
  std::vector<float> list_PriceValue;
  FIELDS(NAME_ID, totalLevel, list_PriceValue)
};

// A cell of every kind.
struct TestTypesConfig : TextTable<TestTypesConfig> {
  std::string id, p12;
  bool p1 = false;
  uint8_t p2 = 0;
  uint16_t p3 = 0;
  uint32_t p4 = 0;
  int8_t p5 = 0;
  int16_t p6 = 0;
  int32_t p7 = 0;
  int64_t p8 = 0;
  uint64_t p9 = 0;
  float p10 = 0;
  double p11 = 0;
  std::vector<int32_t> p13;
  std::vector<uint32_t> p14;
  std::vector<std::string> p15;
  FIELDS(id, p1, p2, p3, p4, p5, p6, p7, p8, p9, p10, p11, p12, p13, p14, p15)
};

struct ConfigLoader {
  // Loads the text tables that are still empty. Loaded ones are kept, because other code holds references to their
  // rows.
  static void Load();
};
