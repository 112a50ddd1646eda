#pragma once
#include "game/frame/singleton.h"

// The bar at the top with the player's gold, gems and energy. Where there is one, all changes of the three go through
// it; a negative amount is spent.
class PanelCoinGem : public Singleton<PanelCoinGem> {
 public:
  void AddCoinTop(int32_t numCoinAdd, const std::string& whyLogFirebase, const std::string& whereLogFirebase);
  void AddGemTop(int32_t numGemAdd, const std::string& whyLogFirebase, const std::string& whereLogFirebase);
  void AddEnergyTop(int32_t numEnergyAdd, const std::string& whyLogFirebase, const std::string& whereLogFirebase);
};
