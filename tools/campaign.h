#pragma once
#include <string>
#include <vector>

#include "game/frame/game_context.h"

// The names of the campaign's levels, for tests and tools that go through them.
namespace Campaign {

constexpr int kLevelsOfWorld = GameContext::LEVELS_OF_WORLD, kWorlds = GameContext::TOTAL_LEVEL / kLevelsOfWorld;

// A world's seven levels, then its two extra levels. Worlds count from 1.
inline std::vector<std::string> LevelsOf(int world) {
  auto name = [&](int nth) { return "Level" + std::to_string((world - 1) * kLevelsOfWorld + nth); };
  std::vector<std::string> levels;
  for (int nth = 1; nth <= kLevelsOfWorld; ++nth) levels.push_back(name(nth));
  for (int nth : {3, kLevelsOfWorld}) levels.push_back(name(nth) + "Ex");
  return levels;
}

}  // namespace Campaign
