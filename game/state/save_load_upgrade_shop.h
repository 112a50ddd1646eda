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

// The older table of upgrade levels, set in a scene: price and value of each level of an item's upgrades. Of several
// entries that match a look-up the last one counts; without any, the result of the last look-up of that kind that did.
class SaveLoadUpgradeShop : public PersistentSingleton<SaveLoadUpgradeShop> {
 public:
  // None when no scene has brought one.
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
