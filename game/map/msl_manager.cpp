#include "game/map/msl_manager.h"

#include "game/map/difficulty.h"
#include "game/state/cache_game.h"
#include "game/state/vuro_cache_game.h"

COMPONENT(MSLManager)
COMPONENT(PopupUnlockLevel)

void MSLManager::RegisterInstance() {
  Singleton::RegisterInstance();
  using enum GameContext::LevelCampaignMode;
  for (const Difficulty& each : Difficulty::All()) {
    int32_t last = std::min(each.HighestOpen(), GameContext::TOTAL_LEVEL);
    starsByDifficulty_[each.name] = each.CountStars(1, last, Normal) + each.CountStars(1, last, Extra);
  }
  UpdateUnlockStarsUI();
}

void MSLManager::UpdateUnlockStarsUI() {
  totalStars = starsByDifficulty_[Difficulty::Chosen().name];
  lTotalStars->SetText(std::to_string(totalStars));
  lUnlockStars->SetText("/" + std::to_string(unlockStars));
}

void PopupUnlockLevel::OnClickBtnUnlock() {
  object().SetActive(false);
  VuroCacheGame::SetAlreadyUnlockLevel(levelUnlock, CacheGame::GetDifficultCampaign());
  MSLManager::Instance()->ShowUnlockLevelEffect();
}
