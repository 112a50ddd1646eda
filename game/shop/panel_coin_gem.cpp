/*
 * Changes the saved totals of coins, gems and energy by a signed amount. Each method reads the
 * present total from CacheGame, adds the amount and stores the sum, passing both log texts on
 * unchanged. With 100 gems, an amount of -30 stores 70.
 */
#include "game/shop/panel_coin_gem.h"

#include "game/state/cache_game.h"

COMPONENT(PanelCoinGem)

void PanelCoinGem::AddCoinTop(int32_t numCoinAdd, const std::string& whyLogFirebase,
                              const std::string& whereLogFirebase) {
  CacheGame::SetTotalCoin(CacheGame::GetTotalCoin() + numCoinAdd, whyLogFirebase, whereLogFirebase);
}

void PanelCoinGem::AddGemTop(int32_t numGemAdd, const std::string& whyLogFirebase,
                             const std::string& whereLogFirebase) {
  CacheGame::SetTotalGem(CacheGame::GetTotalGem() + numGemAdd, whyLogFirebase, whereLogFirebase);
}

void PanelCoinGem::AddEnergyTop(int32_t numEnergyAdd, const std::string& whyLogFirebase,
                                const std::string& whereLogFirebase) {
  CacheGame::SetTotalEnergy(CacheGame::GetTotalEnergy() + numEnergyAdd, whyLogFirebase, whereLogFirebase);
}
