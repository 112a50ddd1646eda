#include "game/rewards/pane_first_rewards.h"

#include <array>

#include "game/ads/tormek_firebase_logger.h"
#include "game/frame/game_context.h"
#include "game/frame/sound_manager.h"
#include "game/state/cache_game.h"
#include "game/state/sheets.h"

COMPONENT(PaneFirstRewards)

namespace {

struct Gift {
  std::string type;
  int32_t value;
};

std::array<Gift, 3> GiftsOfThisLevel() {
  const LevelClearRewardSheet& row = LevelClearRewardSheet::Get(CacheGame::GetCurrentLevel());
  if (GameContext::IsExtraLevel()) {
    return {{{row.TypeGift4, row.ValueGift4}, {row.TypeGift5, row.ValueGift5}, {row.TypeGift6, row.ValueGift6}}};
  }
  return {{{row.TypeGift1, row.ValueGift1}, {row.TypeGift2, row.ValueGift2}, {row.TypeGift3, row.ValueGift3}}};
}

}  // namespace

void PaneFirstRewards::GrantRewards() {
  const char* why = GameContext::IsExtraLevel() ? TormekFirebaseLogger::LevelClearRewardsExtra_why
                                                : TormekFirebaseLogger::LevelClearRewards_why;
  for (const Gift& gift : GiftsOfThisLevel()) GameContext::AddGiftToPlayer(gift.type, gift.value, true, why, "");
}

bool PaneFirstRewards::isReceivedFirstRewards() {
  int32_t level = CacheGame::GetCurrentLevel();
  std::string difficulty = CacheGame::GetDifficultCampaign();
  if (GameContext::IsExtraLevel()) return CacheGame::GetPassedLevelExtra(level, difficulty) == 1;
  return level != CacheGame::GetMaxLevel(difficulty);
}

void PaneFirstRewards::OnEnabled() {
  std::array pictures{sGift1, sGift2, sGift3};
  std::array amounts{lNumGift1, lNumGift2, lNumGift3};
  std::array ticks{sGift1Done, sGift2Done, sGift3Done};
  bool justWon = typeShow == TypeShowPaneFirstRewards::PopupGameComplete;
  std::array<Gift, 3> gifts = GiftsOfThisLevel();
  for (size_t i = 0; i < gifts.size(); ++i) {
    pictures[i]->SetPicture(GameContext::getNameSpriteGift(gifts[i].type));
    amounts[i]->SetText(GameContext::FormatNumber(gifts[i].value));
    ticks[i]->SetActive(!justWon && isReceivedFirstRewards());
  }
  if (justWon) Start(MarkReceived());
}

// The gifts of a victory are first seen undimmed, until the last star has landed.
Routine PaneFirstRewards::MarkReceived() {
  co_await RealSeconds(3.5);
  for (Ref<SceneObject> mark : std::array{sGift1Done, sGift2Done, sGift3Done}) {
    mark->SetActive(true);
    SoundManager::SoundGetCoinSmall();
    co_await RealSeconds(0.25f);
  }
}
