#pragma once
#include <vector>

#include "game/frame/singleton.h"

// The tuning of a level: what a revival costs, and how much may drop.
class DataChangeUI : public Singleton<DataChangeUI> {
 public:
  int numGemRevival = 500;
  int numLoseActiveBonusLife = 3;
  // The most power-ups that may drop, by how often the player lost this level.
  std::vector<int> numLoseLevelList{0, 2, 5}, numItemPowerMaxList{2, 3, 4};
  float timeDropItemBullet = 0;   // seconds between two item guns
  bool isDropItemBullet = false;  // one has just dropped, so none drops for now

  void OnFirstFrame() override;

  int GetNumItemPowerMax() const;
  void ResetTimeDropitembullet();

  FIELDS(numGemRevival, numLoseActiveBonusLife, numLoseLevelList, numItemPowerMaxList)
};
