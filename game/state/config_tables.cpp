/*
 * Reads each text table from its file and parses it, unless it already has rows. A data error is
 * logged for that table alone, and the ones after it still load.
 */
#include "game/state/config_tables.h"

#include "engine/data/content.h"

namespace {

template <class Row>
void LoadTable() {
  if (!Row::GetDictionary().empty()) return;
  try {
    Row::Parse(Content::ReadText(Row::FileName()));
  } catch (const DataError& error) {
    Log::Error(error.what());
  }
}

template <class... Rows>
void LoadTables() {
  (LoadTable<Rows>(), ...);
}

}  // namespace

void ConfigLoader::Load() {
  LoadTables<AchievementsDataConfig, DailyLoginConfig, DailyQuestConfig, DailyQuestGiftConfig, EquipConfig,
             HourlyRewardConfig, LuckyWheelConfig, MonsterConfig, ShopUpgradeConfig, TestTypesConfig>();
}
