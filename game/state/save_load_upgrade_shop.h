#pragma once
#include <string>
#include <vector>

#include "game/frame/singleton.h"

struct OneLevelKeyValue {
  int32_t indexLevel = 0, price = 0, value = 0;
  FIELDS(indexLevel, price, value)
};

struct TypeUpgradeInItem {
  std::string nameTypeUpgradeItem;
  int32_t totalLevel = 0;
  std::vector<OneLevelKeyValue> listLevelKeyValue;
  FIELDS(nameTypeUpgradeItem, totalLevel, listLevelKeyValue)
};

struct ItemUpgrade {
  std::string nameItem;
  std::vector<TypeUpgradeInItem> listTypeUpgradeInItem;
  FIELDS(nameItem, listTypeUpgradeInItem)
};

struct UpgradeInShop {
  std::vector<ItemUpgrade> listItemUpgrade;
  FIELDS(listItemUpgrade)
};

// The older upgrade table, set in a scene: the price and value of each level of an item's upgrades. If several entries
// match a lookup the last one wins; if none does, the previous lookup's result is returned.
class SaveLoadUpgradeShop : public PersistentSingleton<SaveLoadUpgradeShop> {
 public:
  // Missing unless a scene has created one.
  static Ref<SaveLoadUpgradeShop> Instance();

  const UpgradeInShop& GetData() const { return upgradeShopData; }
  int32_t LoadPriceData(const std::string& nameItem, const std::string& typeUpgrade, int32_t levelIndex);
  int32_t LoadValueData(const std::string& nameItem, const std::string& typeUpgrade, int32_t levelIndex);
  int32_t LoadTotalLevelData(const std::string& nameItem, const std::string& typeUpgrade);

  void OnFirstFrame() override;

 private:
  std::vector<const TypeUpgradeInItem*> Kinds(const std::string& nameItem, const std::string& typeUpgrade) const;

  UpgradeInShop upgradeShopData;
  int32_t curPriceUse = 0, curValueUse = 0, curTotalLevelUse = 0;

  FIELDS(upgradeShopData)
};
