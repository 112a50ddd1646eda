#pragma once
#include <string>
#include <vector>

#include "engine/data/random.h"
#include "engine/object/behaviour.h"
#include "engine/object/template.h"

// What an enemy drops when the player kills it. Chances are whole percents; those of event items and energy are tenths
// of a percent. A chance of 0 still drops coins once in a hundred kills, and event items and energy once in a thousand:
// to drop none, leave the template out.
class EnemyDropItem : public Behaviour {
 public:
  struct RateItemDrop {
    std::string name;  // "Power-up" marks the item that is limited per level
    int rateDropItem = 0;
    Template itemObj;
    FIELDS(name, rateDropItem, itemObj)
  };
  struct RateCardDrop {
    std::string nameCard;
    int rateDropCard = 0;
    Template cardObj;
    FIELDS(nameCard, rateDropCard, cardObj)
  };
  struct RateItemBulletDrop {
    Template itemObj;
    int rateDropItem = 0;
    FIELDS(itemObj, rateDropItem)
  };

  // Nearer to a side of the screen than this, no items drop, and coins fall towards the middle.
  static constexpr float kEdge = 0.8f;

  int rateDropCoin = 0;
  int valueDropMin = 0, valueDropMax = 0;                                          // the worth of the coins
  Template coinCopperPrefab, coinSilverPrefab, coinGoldPrefab, coinDiamondPrefab;  // worth 1, 2, 3 and 5
  bool isSpecial = false;  // drops power-ups beyond the level's limit
  int valueDropGemMin = 0, valueDropGemMax = 0;
  Template gemPrefab;
  std::vector<RateItemDrop> listRateItemDrop;
  std::vector<RateCardDrop> listRateCardDrop;
  int rateDropItemEvents = 0, numItemEventDrop = 1;
  Template itemEventsPrefab;
  int rateDropItemEnergy = 0;
  Template itemEnergyPrefab;
  std::vector<RateItemBulletDrop> listRateItemBulletDrop;
  float burstRadius = 0;  // above 0, coins and gems fly apart over a disc; a boss's hundred would lie in one heap

  void OnFirstFrame() override;
  void Drop();

  FIELDS(rateDropCoin, valueDropMin, valueDropMax, coinCopperPrefab, coinSilverPrefab, coinGoldPrefab,
         coinDiamondPrefab, isSpecial, valueDropGemMin, valueDropGemMax, gemPrefab, listRateItemDrop, listRateCardDrop,
         rateDropItemEvents, numItemEventDrop, itemEventsPrefab, rateDropItemEnergy, itemEnergyPrefab,
         listRateItemBulletDrop, burstRadius)
  OPERATIONS(Drop)

 private:
  void DropCoins();
  void GetCoinDrop();
  void GetItemDrop();
  void DropGem();
  void GetCardDrop();
  void DropItemEvents();
  void DropItemEnergy();
  void GetItemBullet();

  bool MayDropItemEvents() const;

  bool PosNotDropItem() const;
  void DropScattered(const Template& item, int count);
  Vec2 PlaceInBurst();
  void DropHere(const Template& item, float aside = 0);

  // The position and sideways spread (in tenths of a unit) of the last coin drop. They are kept across respawns.
  float posXObjWhenDrop = 0;
  int randomPosXCoinMin = 0, randomPosXCoinMax = 0;
  Dice dice_;
};

// What engine parts add to the chances of drops, in percent.
struct EnemyDropItemBonus {
  static inline int percentBonusDropCoin = 0, percentBonusDropItemPower = 0, percentBonusDropEngine = 0;

  static void SetBonusDropCoin(int amount) { percentBonusDropCoin += amount; }
  static void SetBonusDropItemPower(int amount) { percentBonusDropItemPower += amount; }
  static void SetBonusDropEngine(int amount) { percentBonusDropEngine += amount; }

  STATICS(percentBonusDropCoin, percentBonusDropItemPower, percentBonusDropEngine)
};
