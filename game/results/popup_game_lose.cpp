#include "game/results/popup_game_lose.h"

#include "engine/data/random.h"
#include "game/frame/game_context.h"
#include "game/frame/sound_manager.h"
#include "game/levels/main_scene.h"
#include "game/levels/panel_ui_top.h"
#include "game/locale/filled.h"
#include "game/locale/script_localization.h"
#include "game/popups/popup_manager_pelar.h"
#include "game/state/cache_game.h"

COMPONENT(PopupGameLose)

using enum GameContext::ModeGamePlay;

void PopupGameLose::OnFirstFrame() {
  auto mode = GameContext::modeGamePlay;
  result_ = LevelResult::SettleDefeat();
  lNumLevel->SetText(PlayedLevel::Now().Title());
  // An event or endless run may end with a victory.
  if (MainScene::Instance()->outcome() == GameStateType::Victory) frame->SetPicture("ui_popup");
  panelCampaignMode->SetActive(mode != EndLess && mode != Events);
  panelEndLessMode->SetActive(mode == EndLess);
  panelEventsMode->SetActive(mode == Events);
  CountUp(lNumScore, lScoreBonus, result_.score, 1.2f, 2);
  CountUp(lNumCoin, lCoinBonus, result_.gold, 1, 1);
  if (mode == EndLess)
    ShowEndless();
  else if (mode == Events)
    ShowEvent();
  else
    ShowCampaign();
  SoundManager::SoundGameLose();
  Start(OpenBars());
}

void PopupGameLose::ShowCampaign() {
  for (int n = 0; n < 3; ++n) {
    if (result_.stars[n]) ShowStar(n, true);
  }
  OfferVideo(2);
  PushOffer();
}

void PopupGameLose::ShowEndless() {
  const PanelUITop& earned = *PanelUITop::Instance();
  lNumWave->SetText(Filled(ScriptLocalization::mission_endless_wavereached(), "number",
                           " " + std::to_string(earned.numWaveEndlessPassed)));
  lGoldBonusEndLess->SetText(ScriptLocalization::mission_endless_bonusgold() + " " +
                             GameContext::FormatNumber(earned.numCoinBonusEndless));
  lPlaytime->SetText(ScriptLocalization::mission_endless_playtime() + " " +
                     std::to_string(MainScene::Instance()->timePlayLevel) + " s");
  OfferVideo(1);
}

void PopupGameLose::ShowEvent() {
  lNumResourcesEvents->SetText(GameContext::FormatNumber(PanelUITop::Instance()->numResourcesBonusEvent));
  OfferVideo(1);
}

// Offers a video, or a pack that the player has not bought yet. If both are possible, the video wins one time in three.
void PopupGameLose::PushOffer() {
  if (GameContext::modeGamePlay != Campaign || CacheGame::GetMaxLevel3Difficult() < 6) return;
  bool video = MayOfferEndVideo(36, 5);
  bool pack = MainScene::Instance()->timePlayLevel >= 37 &&
              !(CacheGame::GetPurchasedStarterPack() == 1 && CacheGame::GetPurchasedVIPPack() == 1);
  bool videoFirst = Random::Through(1, 3) == 1;
  PopupManagerPelar& popups = *PopupManagerPelar::Instance();
  if (video && (videoFirst || !pack))
    popups.ShowVideoEndgamePopup();
  else if (pack)
    popups.ShowPackInPopup(TypePackShowInPopup3Pack::Config);
}

Routine PopupGameLose::OpenBars() {
  co_await RealSeconds(1.8f);
  PopupManagerPelar& popups = *PopupManagerPelar::Instance();
  popups.ShowPanelCoinGem();
  // The video button opens in front of everything, and would cover the shop's back button.
  co_await Until([&popups] {
    return !popups.IsActiveShopPopup() && !popups.IsActive3PackPopup() && !popups.IsActiveVideoEndgamePopup();
  });
  if (CacheGame::KnowsHome()) popups.ShowPanelBtnVideoTop();
}
