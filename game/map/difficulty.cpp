#include "game/map/difficulty.h"

#include <algorithm>

#include "game/state/cache_game.h"
#include "game/state/constant.h"

const std::array<Difficulty, 3>& Difficulty::All() {
  static constexpr Colour NORMAL_COLOR_LINE{0.12444445f, 0.5644444f, 0.64f, 1},
      HARD_COLOR_LINE{0.89411765f, 0.5647059f, 0, 1}, HELL_COLOR_LINE{1, 0, 0, 1};
  // clang-format off
  static constexpr std::array<Difficulty, 3> rows{{
      {GameContext::DIFFICULT_NOMAL, {0},        "NomalMode", "btn_lv_nomal", "level_blue",   NORMAL_COLOR_LINE, Constant::NORMAL_COLOR_CLOUD},
      {GameContext::DIFFICULT_HARD,  {7, 1.8f},  "HardMode",  "btn_lv_hard",  "level_yellow", HARD_COLOR_LINE,   Constant::HARD_COLOR_CLOUD},
      {GameContext::DIFFICULT_HELL,  {14, 1.8f}, "HellMode",  "btn_lv_hell",  "level_red",    HELL_COLOR_LINE,   Constant::HELL_COLOR_CLOUD},
  }};
  // clang-format on
  return rows;
}

const Difficulty& Difficulty::Chosen() {
  auto found = std::ranges::find(All(), CacheGame::GetDifficultCampaign(), &Difficulty::name);
  return found == All().end() ? All().front() : *found;
}

int32_t Difficulty::HighestOpen() const { return CacheGame::GetMaxLevel(name); }

int32_t Difficulty::CountStars(int32_t first, int32_t last, GameContext::LevelCampaignMode kind) const {
  int32_t stars = 0;
  for (int32_t level = first; level <= last; ++level)
    stars += int32_t(std::ranges::count(Level(level, kind).Stars(), true));
  return stars;
}
