#pragma once
#include <cstdint>

#include "game/frame/game_context.h"

// The campaign levels that have an extra level beside them: the third and the seventh of each world.
struct ExtraLevels {
  static constexpr int32_t kCount = 2 * GameContext::TOTAL_LEVEL / GameContext::LEVELS_OF_WORLD;
  // 3, 7, 10, 14 ... 105 for the indexes from 0.
  static constexpr int32_t At(int32_t index) { return index / 2 * GameContext::LEVELS_OF_WORLD + (index % 2 ? 7 : 3); }
};
