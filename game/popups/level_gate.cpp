#include "game/popups/level_gate.h"

#include "game/locale/filled.h"
#include "game/locale/script_localization.h"
#include "game/popups/toast.h"
#include "game/state/cache_game.h"

bool LevelGate::IsOpen() const { return CacheGame::GetMaxLevel3Difficult() > level; }

bool LevelGate::Admits() const {
  if (IsOpen()) return true;
  ShowRefusal(Filled(ScriptLocalization::msg_unlock_by_level(), "level_number", std::to_string(level)), toastSeconds);
  return false;
}
