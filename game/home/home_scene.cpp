#include "game/home/home_scene.h"

#include "engine/input/input.h"
#include "engine/time/time.h"
#include "game/ads/firebase_log_vexnor.h"
#include "game/frame/extension_methods.h"
#include "game/frame/game_context.h"
#include "game/frame/sound_manager.h"
#include "game/hangar/popup_notice_in_trial.h"
#include "game/net/login.h"
#include "game/popups/back_steps.h"
#include "game/popups/loading_scene_manager.h"
#include "game/popups/popup_manager_pelar.h"
#include "game/rewards/reward_buttons.h"
#include "game/state/cache_pvp.h"

COMPONENT(HomeScene)
COMPONENT(HomeButton)

void HomeScene::OnCreated() {
  GameContext::isInGameCampaign = false;
  GameContext::levelCampaignMode = GameContext::LevelCampaignMode::Normal;
  if (CachePvp::timeSinceStartUp == 0) CachePvp::timeSinceStartUp = int64_t(Time::Real() * 1000);
  Login::ReportHome();
}

void HomeScene::OnFirstFrame() {
  GameContext::modeGamePlay = GameContext::ModeGamePlay::None;
  readyClickBack = true;
  GameContext::readyClickShowPopup = false;
  ExtensionMethods::Delay(*this, 0.68f, [] { GameContext::readyClickShowPopup = true; });
  Time::SetScale(1);
  SoundManager::StopMainBG();
  SoundManager::StopMain2BG();
  SoundManager::PlayHomeBG();
  GameContext::typeShowBarFromScene = GameContext::TypeShowBarFromScene::Home;
  TryOut::Return();
}

void HomeScene::OnFrame() {
  if (!Input::BackHeld() || !readyClickBack || !GameContext::readyClickShowPopup) return;
  readyClickBack = false;
  ExtensionMethods::Delay(
      *this, 0.38f, [this] { readyClickBack = true; }, true);
  SoundManager::PlayShowPopup();

  using Own = PopupManagerPelar;
  static const BackStep steps[] = {
      Closing(&Own::IsActiveItemInfoPopup, &Own::HideItemInfoPopup),
      Closing(&Own::IsActiveQuestOpenIAPPopup, &Own::HideQuestOpenIAPPopup),
      Closing(&Own::IsActiveShopPopup, &Own::HideShopPopup),
      Closing(&Own::IsActiveNoticeInTrialPopup, &Own::HideNoticeInTrialPopup),
      Closing(&Own::IsActiveSelectAircraftPopup, &Own::HideSelectAircraftPopup),
      Closing(&Own::IsActiveSelectWingmanPopup, &Own::HideSelectWingmanPopup),
      Closing(&Own::IsActiveSelectWingPopup, &Own::HideSelectWingPopup),
      Closing(&Own::IsActiveGiftCodePopup, &Own::HideGiftCodePopup),
      Closing(&Own::IsActiveSettingPopup, &Own::HideSettingPopup),
      Closing(&Own::IsActiveQAPopup, &Own::HideQAPopup),
      {RewardButtons::IsAnyOpen, RewardButtons::CloseTopmost},
      Closing(&Own::IsActiveExitGamePopup, &Own::HideExitGamePopup),
      {[] { return true; }, [] { Own::Instance()->ShowExitGamePopup(); }},
  };
  BackStep::Take(steps);
}

void HomeButton::ButtonPlay() {
  SoundManager::PlayClickButton();
  LoadingSceneManager::Instance()->LoadSceneHomeUI("SelectLevel");
  FirebaseLogVexnor::LogClickButton("StartHome");
}

void HomeButton::ButtonSetup() {
  SoundManager::PlayShowPopup();
  PopupManagerPelar::Instance()->ShowSettingPopup();
  FirebaseLogVexnor::LogClickButton("Setting");
}

void HomeButton::ButtonShop() {
  if (!GameContext::readyClickShowPopup) return;
  SoundManager::PlayShowPopup();
  PopupManagerPelar::Instance()->ShowShopPopup();
}
