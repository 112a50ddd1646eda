/*
 * Loads the drop timing as a level starts, turns past defeats into a limit on power-ups, and
 * blocks item guns for a while after one has dropped.
 */
#include "game/levels/data_change_ui.h"

#include <algorithm>

#include "game/frame/extension_methods.h"
#include "game/frame/game_context.h"
#include "game/state/cache_game.h"
#include "game/state/damage_bullet_item_config.h"

COMPONENT(DataChangeUI)

void DataChangeUI::OnFirstFrame() {
  DamageBulletItemConfig::LoadData();
  timeDropItemBullet = DamageBulletItemConfig::timeCoolDown;
  GameContext::numItemPowerDrop = 0;
}

int DataChangeUI::GetNumItemPowerMax() const {
  int lost = CacheGame::GetNumLoseInOneLevel(CacheGame::GetCurrentLevel(), CacheGame::GetDifficultCampaign());
  // Finds the first threshold not below the defeats, so that list must ascend. By default no
  // defeat gives 2, one or two give 3, and more give 4; six run past the end and are held at the
  // last entry.
  auto step = std::lower_bound(numLoseLevelList.begin(), numLoseLevelList.end(), lost);
  size_t index = std::min(size_t(step - numLoseLevelList.begin()), numItemPowerMaxList.size() - 1);
  return numItemPowerMaxList.at(index);
}

void DataChangeUI::ResetTimeDropitembullet() {
  isDropItemBullet = true;
  ExtensionMethods::Delay(
      *this, timeDropItemBullet, [this] { isDropItemBullet = false; }, true);
}
