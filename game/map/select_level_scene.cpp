#include "game/map/select_level_scene.h"

#include "engine/object/messages.h"
#include "engine/time/time.h"
#include "game/ads/firebase_log_vexnor.h"
#include "game/frame/extension_methods.h"
#include "game/frame/game_context.h"
#include "game/frame/sound_manager.h"
#include "game/hangar/popup_notice_in_trial.h"
#include "game/map/difficulty.h"
#include "game/net/event_name.h"
#include "game/net/pvp_util.h"
#include "game/net/report_messages.h"
#include "game/notices/below_news.h"
#include "game/popups/back_key.h"
#include "game/popups/level_gate.h"
#include "game/popups/loading_scene_manager.h"
#include "game/popups/popup_manager.h"
#include "game/popups/popup_manager_pelar.h"
#include "game/state/cache_game.h"

COMPONENT(SelectLevelScene)
COMPONENT(SelectLevelButton)

// ---- starting

void SelectLevelScene::OnFirstFrame() {
  Ref<BackKey> back = object().Add<BackKey>();
  back->sound = SoundManager::PlayShowPopup;
  back->otherwise = [] {
    if (CacheGame::KnowsHome()) return LoadingSceneManager::Instance()->LoadSceneHomeUI("Home");
    PopupManagerPelar::Instance()->ShowExitGamePopup();
  };
  if (std::exchange(GameContext::isInGameCampaign, false)) PvpUtil::SendUpdatePlayer("OpenSelectLevel");
  GameContext::readyClickShowPopup = false;
  ExtensionMethods::Delay(*this, 1, [] { GameContext::readyClickShowPopup = true; });
  SoundManager::ReturnToHomeBG();
  Time::SetScale(1);
  ShowButtons();
  ReloadOnAccountChange();
  Start(AfterScenePanels());
  if (CachePvp::isConnectServer) CSSceneLoaded{.sceneIndex = CSSceneLoaded::SCENE_LEVEL_SCROLL}.Send();
}

// The endless button appears one level before it opens.
void SelectLevelScene::ShowButtons() {
  for (Ref<SceneObject> each : {panel3Difficult, btnQA, objTotalStar, btnBack}) each->SetActive(CacheGame::KnowsHome());
  btnEndless->SetActive(CacheGame::GetMaxLevel3Difficult() >= GameContext::LEVEL_UNLOCK_ENDLESS_MODE);
}

// The server can replace the saved game while the map is open. Nearly all of the scene depends on the progress.
void SelectLevelScene::ReloadOnAccountChange() {
  auto progress = [] {
    std::vector<int32_t> levels;
    for (const Difficulty& each : Difficulty::All()) levels.push_back(each.HighestOpen());
    return levels;
  };
  Messages::Listen(EventName::LoadProfile::LoadedProfile, this, [progress, shown = progress()] {
    if (progress() != shown) LoadingSceneManager::Instance()->LoadSceneHomeUI("SelectLevel");
  });
}

// Waits for the currency bar and the offers' buttons, so that a popup opens in front of them.
Routine SelectLevelScene::AfterScenePanels() {
  constexpr Vec2 kBelowDifficulties{0, -34};
  bool tried = TryOut::Return();
  co_await EndOfFrame();
  PopupManagerPelar& popups = *PopupManagerPelar::Instance();
  for (const char* key : {"PANEL_BTN_PACK_TOP", "PANEL_BTN_VIDEO_TOP"}) {
    Ref<SceneObject> panel = popups.FindPopup(key);
    if (!panel) continue;
    panel->SetLocalPosition(panel->localPosition() + kBelowDifficulties);
    panel->Add<BelowNews>();
  }
  if (btnQA->active()) popups.ShowQAPopup();  // creates it closed, which lights the button if there is a reward
  if (tried)
    KeepCurrentLevelOpen();
  else
    CheckOpenPopupSelect();
}

// The hangar of a try-out leads back to the pre-level popup of the saved current level. If the try-out began in the
// endless mode's popup, that level may have been chosen in another difficulty, and be locked in this one.
void SelectLevelScene::KeepCurrentLevelOpen() {
  CacheGame::SetCurrentLevel(std::min(CacheGame::GetCurrentLevel(), Difficulty::Chosen().HighestOpen()));
}

// A result popup may have asked for the next level, or for a retry.
void SelectLevelScene::CheckOpenPopupSelect() {
  using Campaign = GameContext::TypeLoadPopupSelectCampaign;
  using Endless = GameContext::TypeLoadPopupSelectEndless;
  bool wanted = false;
  if (GameContext::modeGamePlay == GameContext::ModeGamePlay::Campaign) {
    Campaign asked = std::exchange(GameContext::typeLoadPopupSelectCampaign, Campaign::NotShow);
    if (asked == Campaign::Main_Click_Next)
      CacheGame::SetCurrentLevel(std::min(CacheGame::GetCurrentLevel() + 1, GameContext::TOTAL_LEVEL));
    wanted = asked != Campaign::NotShow;
  } else if (GameContext::modeGamePlay == GameContext::ModeGamePlay::EndLess) {
    wanted = std::exchange(GameContext::typeLoadPopupSelectEndless, Endless::NotShow) == Endless::Main_Click_Retry;
  }
  if (wanted) PopupManagerPelar::Instance()->ShowSelectLevelPopup();
}

// ---- buttons

void SelectLevelScene::OnClickBtnEndless() {
  SoundManager::PlayClickButton();
  if (!LevelGate{GameContext::LEVEL_UNLOCK_ENDLESS_MODE, 1.38f}.Admits()) return;
  GameContext::modeGamePlay = GameContext::ModeGamePlay::EndLess;
  GameContext::levelCampaignMode = GameContext::LevelCampaignMode::Normal;
  PopupManagerPelar::Instance()->ShowSelectLevelPopup();
}

void SelectLevelButton::ButtonBack() {
  SoundManager::PlayClickButton();
  LoadingSceneManager::Instance()->LoadSceneHomeUI("Home");
}

void SelectLevelButton::ButtonSetup() {
  if (!GameContext::readyClickShowPopup) return;
  SoundManager::PlayShowPopup();
  PopupManagerPelar::Instance()->ShowSettingPopup();
  FirebaseLogVexnor::LogClickButton("Setting");
}

void SelectLevelButton::ButtonShop() {
  if (!GameContext::readyClickShowPopup) return;
  SoundManager::PlayShowPopup();
  PopupManagerPelar::Instance()->ShowPanelInShop(TypePanelShowInShop::Upgrade);
}
