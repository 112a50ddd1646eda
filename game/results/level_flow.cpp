#include "game/results/level_flow.h"

#include "engine/input/input.h"
#include "engine/time/time.h"
#include "game/frame/const.h"
#include "game/frame/extension_methods.h"
#include "game/frame/mode_rules.h"
#include "game/frame/sound_manager.h"
#include "game/levels/main_scene.h"
#include "game/levels/waves/level_manager.h"
#include "game/popups/back_key.h"
#include "game/popups/loading_scene_manager.h"
#include "game/popups/panel_coin_gem.h"
#include "game/popups/popup_manager.h"
#include "game/popups/popup_manager_pelar.h"
#include "game/popups/popup_setting.h"
#include "game/results/popup_game_result.h"
#include "game/results/popup_revival.h"
#include "game/state/cache_game.h"
#include "game/state/cache_pvp.h"

COMPONENT(LevelFlow)

using enum GameContext::ModeGamePlay;

void LevelFlow::OnCreated() {
  Singleton::OnCreated();
  auto popups = PopupManagerPelar::Instance();
  if (ModeRules::Now().isMatch || !popups) return;
  // These popups are made now, since making them in the middle of a fight would drop frames.
  popups->ShowPanelCoinGem();
  if (auto bar = PanelCoinGem::Instance()) bar->StandAlone();
  popups->HidePanelCoinGem();
  popups->ShowShopPopup();
  popups->HideShopPopup();
  if (!CacheGame::KnowsHome()) return;
  popups->ShowPanelBtnVideoTop();
  popups->HidePanelBtnVideoTop();
}

void LevelFlow::OnFirstFrame() {
  MainScene& level = *MainScene::Instance();
  level.OnFinished.Add(this, &LevelFlow::PlayEnding);
  level.OnResumed.Add(this, [this] { ending_.Stop(); });
  WaveManager::OnCollectionWaveEnded.Add(this, &LevelFlow::EndCollection);
  Ref<BackKey> back = object().Add<BackKey>();
  back->pause = 0.2f;
  back->repeats = false;
  back->otherwise = [this] { PressBack(); };
}

// Pauses the level when the program goes to the background, so that a phone call costs no life.
void LevelFlow::OnPause(bool paused) {
  if (!paused) return;
  OnQuit();  // the system may end the program there
  if (!ModeRules::Now().isMatch) Start(PauseOnceAllowed());
}

// Saves a pending victory before the program quits.
void LevelFlow::OnQuit() {
  bool won = MainScene::Instance()->outcome() == GameStateType::Victory;
  if (won && GameContext::modeGamePlay == Campaign && !GameContext::inSceneTutorial()) SettleVictory();
}

// ---- pausing

void LevelFlow::Pause() {
  MainScene& level = *MainScene::Instance();
  if (!level.MayPause() || !popupPause) return;
  SoundManager::PlayShowPopup();
  popupPause->SetActive(true);
  if (auto settings = popupPause->GetInChildren<PopupSetting>()) settings->Change_When_OpenPopup();
  if (ModeRules::Now().isMatch) return;
  level.SetStopped(true);
  PopupManager::Instance()->ShowWaitingClaim();  // the reply to a gift code may have come late, in the fight
}

// A skill and the ship's arrival can't be paused, so their end is waited for, unless the player is back before.
Routine LevelFlow::PauseOnceAllowed() {
  const MainScene& level = *MainScene::Instance();
  while (!level.MayPause()) {
    if (level.gameStopping || level.gameFinished) co_return;
    co_await NextFrame();
    const Touch* touch = Input::Pointer();
    if (touch && touch->phase == Touch::kBegan) co_return;
  }
  Pause();
}

void LevelFlow::Resume() {
  MainScene::Instance()->SetStopped(false);
  SoundManager::PlayClickButton();
  popupPause->SetActive(false);
}

// The back key, when no popup of a manager took it.
void LevelFlow::PressBack() {
  auto isOpen = [](const Ref<SceneObject>& popup) { return popup && popup->activeInTree(); };
  for (const Ref<SceneObject>& result : {popupWin, popupLose}) {
    if (isOpen(result)) return result->GetInChildren<PopupGameResult>()->BackListLevel();
  }
  if (isOpen(popupRevival)) return popupRevival->GetInChildren<PopupRevival>()->BackListLevel();
  isOpen(popupPause) ? Resume() : Pause();
}

// ---- the result

bool LevelFlow::ShowsResult() const {
  return (popupWin && popupWin->activeInTree()) || (popupLose && popupLose->activeInTree());
}

const LevelResult& LevelFlow::SettleVictory() {
  tallied_ = true;
  CountPassedLevel();
  if (victory_)
    victory_->AddLateEarnings();
  else
    victory_ = LevelResult::SettleVictory();
  return *victory_;
}

void LevelFlow::TallyFailure(bool reported) {
  if (std::exchange(tallied_, true)) return;
  TallyLevel(false);
  if (reported) ReportLevelEnd(false);
}

// ---- leaving the level

void LevelFlow::Retry() {
  using Campaign = GameContext::TypeLoadPopupSelectCampaign;
  using Endless = GameContext::TypeLoadPopupSelectEndless;
  using Event = GameContext::TypeLoadPopupSelectEvent;
  switch (GameContext::modeGamePlay) {
    case GameContext::ModeGamePlay::Campaign:
      GameContext::typeLoadPopupSelectCampaign = Campaign::Main_Click_Retry;
      return LoadNewSceneFromMain("SelectLevel");
    case EndLess:
      GameContext::typeLoadPopupSelectEndless = Endless::Main_Click_Retry;
      return LoadNewSceneFromMain("SelectLevel");
    case TryPlane: return LoadNewSceneFromMain("LevelTryPlane");
    case Events: GameContext::typeLoadPopupSelectEvent = Event::Main_Click_Retry; return LoadNewSceneFromMain("Home");
    default: return LoadNewSceneFromMain("Home");
  }
}

void LevelFlow::Leave() {
  GameContext::typeLoadPopupSelectCampaign = GameContext::TypeLoadPopupSelectCampaign::NotShow;
  GameContext::typeLoadPopupSelectEndless = GameContext::TypeLoadPopupSelectEndless::NotShow;
  GameContext::typeLoadPopupSelectEvent = GameContext::TypeLoadPopupSelectEvent::NotShow;
  LoadNewSceneFromMain(LeadsToMap() ? "SelectLevel" : GameContext::modeGamePlay == pvp ? "PVPMain" : "Home");
}

bool LevelFlow::LeadsToMap() {
  auto mode = GameContext::modeGamePlay;
  bool triedFromMap = GameContext::typeOpenSceneFromTry == GameContext::TypeOpenSceneFromTry::SelectLevel;
  return mode == Campaign || mode == EndLess || (mode == TryPlane && triedFromMap);
}

void LevelFlow::LeaveClanWar() {
  if (IsLeaving()) return;
  CachePvp::winCollection = MainScene::Instance()->outcome() == GameStateType::Victory;
  LoadNewSceneFromMain("ClanWarEndGame");
}

bool LevelFlow::IsLeaving() const {
  auto loading = LoadingSceneManager::Instance();
  return leaving_ || (loading && loading->loadingOpened);
}

void LevelFlow::LoadNewSceneFromMain(const std::string& sceneName) {
  if (IsLeaving()) return;
  leaving_ = true;
  ending_.Stop();  // its later steps could stop game time again
  Time::SetScale(1);
  if (auto explosions = Const::ExplosionPoolTransform()) explosions->SetActive(false);
  LoadingSceneManager::Instance()->LoadSceneMainUI(sceneName);
}
