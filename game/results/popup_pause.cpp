#include "game/results/popup_pause.h"

#include "game/ads/zq_ads_manager.h"
#include "game/frame/mode_rules.h"
#include "game/levels/level_news.h"
#include "game/levels/waves/level_manager.h"
#include "game/results/level_flow.h"
#include "game/state/cache_game.h"

COMPONENT(PopupPause)

using enum GameContext::ModeGamePlay;

void PopupPause::OnFirstFrame() { lNumLevel->SetText(PlayedLevel::Now().Title()); }

// Online fights cannot be restarted; the leave button is centred then.
void PopupPause::OnEnabled() {
  auto mode = GameContext::modeGamePlay;
  bool mayRestart = !ModeRules::Now().isMatch && mode != ClanWarCollection && mode != ClanWarBoss;
  buttonRestart->SetActive(mayRestart);
  buttonLeave->SetLocalPosition({mayRestart ? 152.f : 0.f, buttonLeave->localPosition().y});
}

void PopupPause::Resume() { LevelFlow::Instance()->Resume(); }

void PopupPause::Reset() {
  LevelFlow& level = *LevelFlow::Instance();
  level.Resume();
  level.Retry();
  level.TallyFailure(false);
  ZqAdsManager::ShowInterstitialAds(ZqAdsManager::btn_Inter_RetryPause);
}

void PopupPause::BackListLevel() {
  LevelFlow& level = *LevelFlow::Instance();
  level.Resume();
  if (GameContext::inSceneTutorial()) CacheGame::SetTutorialGame(1);
  if (GameContext::modeGamePlay == ClanWarBoss) {
    // Giving up counts as a lost ship, and the fight ends like one.
    LevelManagerCore::Instance()->OnGameStateChange(GameStateType::GameOver);
  } else {
    if (ModeRules::Now().isMatch) LevelNews::OnLeftMatch();
    level.Leave();
  }
  level.TallyFailure(false);
}
