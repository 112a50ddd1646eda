#include "game/results/popup_game_complete.h"

#include "engine/data/random.h"
#include "engine/draw/particles.h"
#include "engine/time/tween.h"
#include "game/ads/firebase_log_vexnor.h"
#include "game/frame/sound_manager.h"
#include "game/popups/popup_manager_pelar.h"
#include "game/popups/popup_rate.h"
#include "game/results/level_flow.h"
#include "game/state/cache_game.h"

COMPONENT(PopupGameComplete)

// Whether the video gives four times the gold instead of twice: by chance, and at most five times a day.
static bool IsLucky() {
  if (CacheGame::GetTotalShowX3Coin() > 4 || !CacheGame::KnowsHome()) return false;
  if (Random::Through(1, 99) <= 70 && !GameContext::IsHigherPriceAdNetwork()) return false;
  CacheGame::SetTotalShowX3Coin(CacheGame::GetTotalShowX3Coin() + 1);
  FirebaseLogVexnor::LogOtherEvent("Ad_ActiveX4Coin");
  return true;
}

void PopupGameComplete::OnFirstFrame() {
  result_ = LevelFlow::Instance()->SettleVictory();
  PlayedLevel level = PlayedLevel::Now();
  lNumLevel->SetText(level.Title());
  if (!result_.firstClear) LeaveOut(*panelFirstRewardsLevel);
  objBtnNext->SetActive(!level.IsExtra());
  objBtnMap->SetActive(level.IsExtra());
  objBtnMapSmall->SetActive(!level.IsExtra());
  OfferVideo(IsLucky() ? 4 : 2);
  CountUp(lNumScore, lScoreBonus, result_.score, 0.3f, 2);
  CountUp(lNumCoin, lCoinBonus, result_.gold, 0.5f, 1);
  SoundManager::PlayGameWinPopup();
  Start(LandStars());
  OpenOthers();
}

void PopupGameComplete::OpenOthers() {
  PopupManagerPelar& popups = *PopupManagerPelar::Instance();
  if (CacheGame::KnowsHome()) popups.ShowPanelBtnVideoTop();
  popups.ShowPanelCoinGem();
  if (PopupRate::CanShowPopupRate())
    popups.ShowRatePopup();
  else if (MayOfferEndVideo(50, 6))
    popups.ShowVideoEndgamePopup();
}

// ---- stars

Routine PopupGameComplete::LandStars() {
  for (int n = 0; n < 3; ++n) {
    if (result_.hadStars[n]) ShowStar(n, true);
  }
  co_await RealSeconds(0.6f);
  for (int n = 0; n < 3; ++n) {
    if (!result_.stars[n] || result_.hadStars[n]) continue;
    Start(Land(n));
    co_await RealSeconds(0.5f);
  }
}

// Animates a new star: it grows, then snaps into its place.
Routine PopupGameComplete::Land(int n) {
  Ref<SceneObject> star = &std::array{sStar1, sStar2, sStar3}[n]->object();
  ShowStar(n, false);
  co_await ScaleTo(star, 2, 0.6f).RealTime();
  star->SetLocalScale(1);
  ShowStar(n, true);
  SoundManager::SoundStarWin();
  if (!fxStar) co_return;
  fxStar->SetPosition(star->position());
  fxStar->SetActive(true);
  fxStar->Get<Particles>()->Play();
}

// ---- the next level

// Goes to the map, except once after level 3, when it introduces the home screen.
void PopupGameComplete::ButtonNextLevel() {
  SoundManager::PlayClickButton();
  LevelFlow& level = *LevelFlow::Instance();
  if (CacheGame::GetFirtSessionGame() != 1 && CacheGame::GetMaxLevel3Difficult() == 4) {
    CacheGame::SetFirtSessionGame(1);
    return level.LoadNewSceneFromMain("Home");
  }
  GameContext::typeLoadPopupSelectCampaign = GameContext::TypeLoadPopupSelectCampaign::Main_Click_Next;
  level.LoadNewSceneFromMain("SelectLevel");
  ZqAdsManager::ShowInterstitialAds(ZqAdsManager::btn_Inter_NextWin);
}
