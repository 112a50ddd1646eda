#include "game/player/craft/bonus_wingman_init.h"

#include "game/state/cache_game.h"

COMPONENT(BonusWingmanInit)

void BonusWingmanInit::OnFirstFrame() {
  if (CacheGame::AreWingmenMigrated()) return;
  CacheGame::SetWingmenMigrated();
  constexpr int kUnlocked = 1;
  for (auto [had, gets] : {std::pair(2, 4), std::pair(3, 5)}) {
    if (CacheGame::GetWingManIsUnlocked(had) == kUnlocked) CacheGame::SetWingManIsUnlocked(gets, kUnlocked);
  }
}
