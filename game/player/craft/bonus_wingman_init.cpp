#include "game/player/craft/bonus_wingman_init.h"

#include "engine/data/store.h"
#include "game/state/cache_game.h"

COMPONENT(BonusWingmanInit)

void BonusWingmanInit::OnFirstFrame() {
  static const std::string kDone = "TrawingmanchoUser";
  if (Store::Int(kDone) == 1) return;
  Store::SetInt(kDone, 1);
  constexpr int kUnlocked = 1;
  for (auto [had, gets] : {std::pair(2, 4), std::pair(3, 5)}) {
    if (CacheGame::GetWingManIsUnlocked(had) == kUnlocked) CacheGame::SetWingManIsUnlocked(gets, kUnlocked);
  }
}
