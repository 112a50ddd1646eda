#include "game/state/save_load_upgrade_shop.h"

COMPONENT(SaveLoadUpgradeShop)

namespace {

// Leaves the last result alone when no level matches.
void FindLevel(const std::vector<const TypeUpgradeInItem*>& kinds, int32_t index, int32_t OneLevelKeyValue::*column,
               int32_t& result) {
  for (const TypeUpgradeInItem* kind : kinds) {
    for (const OneLevelKeyValue& level : kind->listLevelKeyValue) {
      if (level.indexLevel == index) result = level.*column;
    }
  }
}

}  // namespace

Ref<SaveLoadUpgradeShop> SaveLoadUpgradeShop::Instance() {
  static Ref<SaveLoadUpgradeShop> found;
  if (!found) found = Scenes::FindFirst<SaveLoadUpgradeShop>();
  return found;
}

// Presets the price that a lookup without a match returns.
void SaveLoadUpgradeShop::OnFirstFrame() { LoadPriceData("MainWeapon", "Speed", 2); }

int32_t SaveLoadUpgradeShop::LoadPriceData(const std::string& nameItem, const std::string& typeUpgrade,
                                           int32_t levelIndex) {
  FindLevel(Kinds(nameItem, typeUpgrade), levelIndex, &OneLevelKeyValue::price, curPriceUse);
  return curPriceUse;
}

int32_t SaveLoadUpgradeShop::LoadValueData(const std::string& nameItem, const std::string& typeUpgrade,
                                           int32_t levelIndex) {
  FindLevel(Kinds(nameItem, typeUpgrade), levelIndex, &OneLevelKeyValue::value, curValueUse);
  return curValueUse;
}

int32_t SaveLoadUpgradeShop::LoadTotalLevelData(const std::string& nameItem, const std::string& typeUpgrade) {
  for (const TypeUpgradeInItem* kind : Kinds(nameItem, typeUpgrade)) curTotalLevelUse = kind->totalLevel;
  return curTotalLevelUse;
}

std::vector<const TypeUpgradeInItem*> SaveLoadUpgradeShop::Kinds(const std::string& nameItem,
                                                                 const std::string& typeUpgrade) const {
  std::vector<const TypeUpgradeInItem*> found;
  for (const ItemUpgrade& item : upgradeShopData.listItemUpgrade) {
    for (const TypeUpgradeInItem& kind : item.listTypeUpgradeInItem) {
      if (item.nameItem == nameItem && kind.nameTypeUpgradeItem == typeUpgrade) found.push_back(&kind);
    }
  }
  return found;
}
