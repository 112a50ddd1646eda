#include "game/map/select_level_scene.h"

#include "engine/input/input.h"
#include "engine/object/scene.h"
#include "engine/time/time.h"
#include "game/ads/firebase_log_vexnor.h"
#include "game/frame/extension_methods.h"
#include "game/frame/game_context.h"
#include "game/frame/sound_manager.h"
#include "game/hangar/popup_notice_in_trial.h"
#include "game/locale/script_localization.h"
#include "game/net/pvp_util.h"
#include "game/net/report_messages.h"
#include "game/popups/back_steps.h"
#include "game/popups/loading_scene_manager.h"
#include "game/popups/popup_manager_pelar.h"
#include "game/state/cache_game.h"

COMPONENT(SelectLevelScene)
COMPONENT(SelectLevelButton)

void SelectLevelScene::StartLevel(int32_t level) {
  std::string scene = "Level" + std::to_string(level);
  if (!Scenes::Exists(scene)) {
    return PopupManagerPelar::Instance()->ShowTextNotifiToast(ScriptLocalization::msg_not_available_yet(), false);
  }
  CacheGame::SetCurrentLevel(level);
  GameContext::modeGamePlay = GameContext::ModeGamePlay::Campaign;
  GameContext::levelCampaignMode = GameContext::LevelCampaignMode::Normal;
  LoadingSceneManager::Instance()->LoadSceneMainUI(scene);
}

void SelectLevelScene::OnFirstFrame() {
  if (std::exchange(GameContext::isInGameCampaign, false)) PvpUtil::SendUpdatePlayer("OpenSelectLevel");
  GameContext::readyClickShowPopup = false;
  ExtensionMethods::Delay(*this, 1, [] { GameContext::readyClickShowPopup = true; });
  readyClickBack = true;
  SoundManager::StopMainBG();
  SoundManager::StopMain2BG();
  SoundManager::PlayHomeBG();
  Time::SetScale(1);
  btnBack->SetActive(CacheGame::KnowsHome());
  TryOut::Return();
  if (CachePvp::isConnectServer) CSSceneLoaded{.sceneIndex = CSSceneLoaded::SCENE_LEVEL_SCROLL}.Send();

  // A result popup may have asked for the next level, or for a retry.
  using enum GameContext::TypeLoadPopupSelectCampaign;
  auto wanted = std::exchange(GameContext::typeLoadPopupSelectCampaign, NotShow);
  if (wanted != NotShow) StartLevel(CacheGame::GetCurrentLevel() + (wanted == Main_Click_Next));
}

void SelectLevelScene::OnFrame() {
  if (!Input::BackHeld() || !readyClickBack) return;
  readyClickBack = false;
  ExtensionMethods::Delay(*this, 0.38f, [this] { readyClickBack = true; });
  SoundManager::PlayShowPopup();

  using Own = PopupManagerPelar;
  static const BackStep steps[] = {
      Closing(&Own::IsActiveShopPopup, &Own::HideShopPopup),
      Closing(&Own::IsActiveGiftCodePopup, &Own::HideGiftCodePopup),
      Closing(&Own::IsActiveSettingPopup, &Own::HideSettingPopup),
      Closing(&Own::IsActiveExitGamePopup, &Own::HideExitGamePopup),
      {[] { return !CacheGame::KnowsHome(); }, [] { Own::Instance()->ShowExitGamePopup(); }},
      {[] { return true; }, [] { LoadingSceneManager::Instance()->LoadSceneHomeUI("Home"); }},
  };
  BackStep::Take(steps);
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
  PopupManagerPelar::Instance()->ShowShopPopup();
}
