#include "game/levels/main_scene.h"

#include "engine/device/device.h"
#include "engine/device/log.h"
#include "engine/input/input.h"
#include "engine/time/time.h"
#include "game/ads/firebase_log_vexnor.h"
#include "game/enemies/patterns/zelb_bullet.h"
#include "game/frame/const.h"
#include "game/frame/effect_list.h"
#include "game/frame/mode_rules.h"
#include "game/frame/sound_manager.h"
#include "game/levels/level_news.h"
#include "game/levels/panel_ui_top.h"
#include "game/levels/waves/level_manager.h"
#include "game/player/craft/all_player_manager.h"
#include "game/player/craft/panel_skill_controller.h"
#include "game/player/craft/player_controller.h"
#include "game/player/craft/player_init.h"
#include "game/player/ships/aircraft.h"
#include "game/popups/back_steps.h"
#include "game/popups/loading_scene_manager.h"
#include "game/popups/popup_manager.h"
#include "game/popups/popup_manager_pelar.h"
#include "game/popups/popup_rate.h"
#include "game/popups/popup_setting.h"
#include "game/results/popup_game_result.h"
#include "game/results/popup_revival.h"
#include "game/state/cache_game.h"
#include "game/state/cache_pvp.h"
#include "game/state/vuro_cache_game.h"

COMPONENT(MainScene)

using enum GameContext::ModeGamePlay;
using enum GameStateType;

static void Open(Ref<SceneObject> popup) {
  if (popup) popup->SetActive(true);
}
static void Close(Ref<Behaviour> part) {
  if (part) part->object().SetActive(false);
}

// ---- the scene

void MainScene::OnCreated() {
  Singleton::OnCreated();
  GameContext::isInGameCampaign = true;
  clockPlayer = Clock::Named("Player");
  auto popups = PopupManagerPelar::Instance();
  if (ModeRules::Now().isMatch || !popups) return;
  // What will be needed is made now, not in the middle of a fight.
  popups->ShowPanelCoinGem();
  popups->HidePanelCoinGem();
  popups->ShowShopPopup();
  popups->HideShopPopup();
  if (!CacheGame::KnowsHome()) return;
  popups->ShowPanelBtnVideoTop();
  popups->HidePanelBtnVideoTop();
}

void MainScene::OnFirstFrame() {
  SoundManager::StopMainBG();
  SoundManager::StopHomeBG();
  SoundManager::PlayMain2BG();
  GameContext::typeShowBarFromScene = GameContext::TypeShowBarFromScene::Main;
  Time::SetScale(1);
  if (auto level = LevelManagerCore::Instance()) level->OnGameStateChange.Add(this, &MainScene::SetupStateFinishGame);
  WaveManager::OnCollectionWaveEnded.Add(this, &MainScene::EndCollection);
  Start(CountSeconds());
  FirebaseLogVexnor::LogLevelStart();
  readyClickBack = true;
  LevelNews::OnOpened();
}

Routine MainScene::CountSeconds() {
  for (;; ++timePlayLevel) co_await RealSeconds(1);
}

void MainScene::OnFrame() {
  if (Input::BackPressed() && readyClickBack) PressBack();
  if (!gameFinished && std::exchange(victoryWaits_, false)) SetupStateFinishGame(Victory);
}

// A call or another window must cost no life.
void MainScene::OnPause(bool paused) {
  if (!paused) return;
  OnQuit();  // it may not come back
  if (!ModeRules::Now().isMatch) Pause();
}

// What was won counts now.
void MainScene::OnQuit() {
  if (end_ == Victory && GameContext::modeGamePlay == Campaign && !InTutorial()) SettleVictory();
}

Rect MainScene::PlayArea() const {
  Vec2 topLeft = posAnchorTopLeft->localPosition(), bottomRight = posAnchorBottomRight->localPosition();
  return {{topLeft.x, bottomRight.y}, {bottomRight.x, topLeft.y}};
}

// ---- pausing

bool MainScene::MayPause() const {
  if (activeSkillIsPlaying) return false;
  if (ModeRules::Now().isMatch) return Time::Scale() == 1 && CachePvp::canPause;
  auto player = AllPlayerManager::LocalPlayer();
  bool shipIsAway = player && player->Aircraft() && player->Aircraft()->aircraftIsStopMove;
  return !gameFinished && !gameStopping && !playerStopMove && !shipIsAway;
}

void MainScene::Pause() {
  if (!MayPause() || !popupPause) return;
  SoundManager::PlayShowPopup();
  popupPause->SetActive(true);
  if (auto settings = popupPause->GetInChildren<PopupSetting>()) settings->Change_When_OpenPopup();
  if (ModeRules::Now().isMatch) return;
  gameStopping = true;
  Time::SetScale(0);
}

void MainScene::Resume() {
  gameStopping = false;
  Time::SetScale(1);
  SoundManager::PlayClickButton();
  popupPause->SetActive(false);
}

// ---- the back key

namespace {

// One of the level's own popups: the key does what its button does.
template <class Popup>
BackStep Pressing(Ref<SceneObject> MainScene::*popup, void (Popup::*button)()) {
  return {[=] {
            Ref<SceneObject> object = (*MainScene::Instance()).*popup;
            return object && object->activeInTree();
          },
          [=] { (*((*MainScene::Instance()).*popup)->GetInChildren<Popup>().*button)(); }};
}

}  // namespace

void MainScene::PressBack() {
  using Own = PopupManagerPelar;
  static const BackStep steps[] = {
      Keeping(&Own::IsActivePopupLoadingPurchase),
      Closing(&Own::IsActiveShopPopup, &Own::HideShopPopup),
      Keeping(&PopupManager::IsClaimPopupActive),
      Closing(&PopupManager::IsVideoRewardPopupActive, &PopupManager::HideVideoRewardPopup),
      Closing(&Own::IsActiveVideoEndgamePopup, &Own::HideVideoEndgamePopup),
      Closing(&Own::IsActive3PackPopup, &Own::Hide3PackPopup),
      Closing(&Own::IsActiveCardPackPopup, &Own::HideCardPackPopup),
      Closing(&Own::IsActiveRatePopup, &Own::HideRatePopup),
      Closing(&Own::IsActiveGiftCodePopup, &Own::HideGiftCodePopup),
      Pressing(&MainScene::popupWin, &PopupGameResult::BackListLevel),
      Pressing(&MainScene::popupLose, &PopupGameResult::BackListLevel),
      Pressing(&MainScene::popupRevival, &PopupRevival::BackListLevel),
      {[] { return MainScene::Instance()->popupPause && MainScene::Instance()->popupPause->activeInTree(); },
       [] { MainScene::Instance()->Resume(); }},
      {[] { return true; }, [] { MainScene::Instance()->Pause(); }},
  };
  readyClickBack = false;
  ExtensionMethods::Delay(
      *this, 0.2f, [this] { readyClickBack = true; }, true);
  BackStep::Take(steps);
}

// ---- the end of a level

std::span<const MainScene::Ending> MainScene::Endings() {
  using Scene = MainScene;
  static const Ending endings[] = {
      {{}, Victory, &Scene::InTutorial, {{0.3f, &Scene::Praise}, {2, &Scene::FinishTutorial}, {2, &Scene::StopTime}}},
      {{}, {}, &Scene::InTutorial, {{2, &Scene::FinishTutorial}, {2, &Scene::StopTime}}},
      {Campaign, Victory, {}, {{0, &Scene::FlyOut}, {0, &Scene::CountPassedLevel}, {5, &Scene::ShowWin}}},
      {Campaign, GameOver, &Scene::IsFirstGameOver, {{0, &Scene::OfferRevival}, {1, &Scene::StopTime}}},
      {Campaign, GameOver, &Scene::MayCallBackup, {{0, &Scene::OfferBackup}, {1, &Scene::StopTime}}},
      {Campaign, GameOver, {}, {{1, &Scene::ShowLose}, {1, &Scene::StopTime}}},
      {EndLess, Victory, {}, {{1, &Scene::ShowLose}, {1, &Scene::StopTime}}},
      {EndLess, GameOver, {}, {{1, &Scene::ShowLose}, {1, &Scene::StopTime}}},
      {Events, Victory, {}, {{1, &Scene::ShowLose}, {1, &Scene::StopTime}}},
      {Events, GameOver, {}, {{1, &Scene::ShowLose}, {1, &Scene::StopTime}}},
      {TryPlane, {}, {}, {{1, &Scene::Leave}}},
      {ClanWarCollection, GameOver, {}, {{1, &Scene::ShowClanWar}, {2.5f, &Scene::LeaveClanWarLost}}},
      {ClanWarBoss, Victory, {}, {{1, &Scene::FlyOut}, {6.5f, &Scene::ShowClanWar}, {7.5f, &Scene::LeaveClanWarWon}}},
      {ClanWarBoss,
       GameOver,
       {},
       {{0, &Scene::ReportDeathAtBoss}, {1, &Scene::ShowClanWar}, {2, &Scene::LeaveClanWarLost}}},
      {ClanWarBoss, StopFromServer, {}, {{1, &Scene::ShowClanWar}, {2, &Scene::LeaveClanWarLost}}},
  };
  return endings;
}

void MainScene::SetupStateFinishGame(GameStateType state) {
  if (gameFinished) {
    // The last enemies may leave while the player still thinks about a revival.
    victoryWaits_ |= state == Victory && end_ == GameOver;
    return;
  }
  gameFinished = true;
  end_ = state;
  if (ModeRules::Now().isMatch) return;
  auto mode = GameContext::modeGamePlay;
  if (mode == Campaign && state == GameOver) ++numUseRevival;
  for (const Ending& ending : Endings()) {
    bool fits = (!ending.mode || ending.mode == mode) && (!ending.state || ending.state == state);
    if (!fits || (ending.when && !(this->*ending.when)())) continue;
    ending_ = Start(Follow(ending.steps));
    return;
  }
}

Routine MainScene::Follow(const std::vector<Step>& steps) {
  float passed = 0;
  for (const Step& step : steps) {
    if (step.after > passed) co_await RealSeconds(step.after - passed);
    passed = step.after;
    (this->*step.what)();
  }
}

void MainScene::GoOn() {
  ending_.Stop();
  gameFinished = false;
  end_ = Playing;
  clockPlayer->SetOwnScale(1);
  Time::SetScale(1);
}

bool MainScene::MayCallBackup() const {
  return !AllPlayerManager::LocalPlayer()->usingAircraftBackup && CacheGame::GetMaxLevel3Difficult() >= 14 &&
         !GameContext::IsExtraLevel();
}

void MainScene::FlyOut() {
  ClearSky();
  if (auto player = AllPlayerManager::LocalPlayer()) player->Get<PlayerController>()->PlayerWin();
}

// The last shots go out, and the coins that lie about are the player's.
void MainScene::ClearSky() {
  for (const Ref<SceneObject>& shot : Scenes::FindAllWithTag("EnemyBullet")) {
    auto bullet = shot->GetInParents<ZelbBullet>();
    if (!bullet) continue;
    EffectList::Play(&EffectList::enemyTriggerBullet, shot->position());
    ZelbObjectPool::Instance()->ReleaseBullet(bullet);
  }
  if (auto player = AllPlayerManager::LocalPlayer(); player && player->Aircraft()) player->Aircraft()->Gather();
}

void MainScene::Praise() {
  ClearSky();
  EffectList::Show(&EffectList::fxVictory, 1.5f);
  SoundManager::PlayGameWinText();
}

void MainScene::CountPassedLevel() {
  using enum GameContext::TypeItemDailyQuest;
  CacheGame::Count({PassLevelEasy, PassLevelHard});
}

void MainScene::OfferRevival() {
  if (!popupRevival) return ShowLose();
  popupRevival->SetActive(true);
  popupRevival->GetInChildren<PopupRevival>()->StartTimeRevival();
}

void MainScene::OfferBackup() {
  PopupManagerPelar::Instance()->ShowCallingBackUpPopup();
  AllPlayerManager::LocalPlayer()->usingAircraftBackup = true;
  Start(LoseWithoutBackup());
}

// The offer was closed, and no ship has come. It takes as long as any other loss.
Routine MainScene::LoseWithoutBackup() {
  co_await RealSeconds(1);
  co_await Until([] { return !PopupManagerPelar::Instance()->IsActiveCallingBackUpPopup(); });
  if (gameFinished && !IsLeaving()) ShowLose();
}

void MainScene::ReportDeathAtBoss() { LevelNews::OnDiedAtBoss(); }
void MainScene::StopTime() { Time::SetScale(0); }
void MainScene::ShowWin() { ShowResult(popupWin); }
void MainScene::ShowLose() { ShowResult(popupLose); }
void MainScene::ShowClanWar() { Open(popupClanWar); }
void MainScene::FinishTutorial() { Open(popupFinishTutorial); }

void MainScene::ShowResult(Ref<SceneObject> popup) {
  Close(PanelUITop::Instance());
  Close(skillControllerScript);
  Open(popup);
}

// A collection for the clan is won with its twelfth wave.
void MainScene::EndCollection(int wavesEnded) {
  static const std::vector<Step> kWon = {{1, &MainScene::FlyOut}, {6.5f, &MainScene::LeaveClanWarWon}};
  if (wavesEnded == 12) Start(Follow(kWon));
}

void MainScene::LeaveClanWar(bool won) {
  CachePvp::winCollection = won;
  LoadNewSceneFromMain("ClanWarEndGame");
}

// ---- what counts

const LevelResult& MainScene::SettleVictory() {
  if (!victory_) {
    tallied_ = true;
    victory_ = LevelResult::SettleVictory();
  }
  return *victory_;
}

void MainScene::TallyFailure(bool reported) {
  if (std::exchange(tallied_, true)) return;
  TallyLevel(false);
  if (reported) ReportLevelEnd(false);
}

// ---- the way out

void MainScene::Retry() {
  using Campaign = GameContext::TypeLoadPopupSelectCampaign;
  using Endless = GameContext::TypeLoadPopupSelectEndless;
  using Event = GameContext::TypeLoadPopupSelectEvent;
  Time::SetScale(1);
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

void MainScene::Leave() {
  Time::SetScale(1);
  GameContext::typeLoadPopupSelectCampaign = GameContext::TypeLoadPopupSelectCampaign::NotShow;
  GameContext::typeLoadPopupSelectEndless = GameContext::TypeLoadPopupSelectEndless::NotShow;
  GameContext::typeLoadPopupSelectEvent = GameContext::TypeLoadPopupSelectEvent::NotShow;
  LoadNewSceneFromMain(LeadsToMap() ? "SelectLevel" : GameContext::modeGamePlay == pvp ? "PVPMain" : "Home");
}

bool MainScene::LeadsToMap() {
  auto mode = GameContext::modeGamePlay;
  bool triedFromMap = GameContext::typeOpenSceneFromTry == GameContext::TypeOpenSceneFromTry::SelectLevel;
  return mode == Campaign || mode == EndLess || (mode == TryPlane && triedFromMap);
}

bool MainScene::IsLeaving() const {
  auto loading = LoadingSceneManager::Instance();
  return leaving_ || (loading && loading->loadingOpened);
}

void MainScene::LoadNewSceneFromMain(const std::string& sceneName) {
  if (IsLeaving()) return;
  leaving_ = true;
  if (auto explosions = Const::ExplosionPoolTransform()) explosions->SetActive(false);
  LoadingSceneManager::Instance()->LoadSceneMainUI(sceneName);
}

bool MainScene::CanShowPopupRate() {
  const struct {
    bool holds;
    const char* reason;
  } checks[] = {
      {Device::Online(), "there is no network"},
      {!PopupRate::IsTheSameDay(), "it was shown today"},
      {CacheGame::GetCurrentLevel() >= 5, "the level is below 5"},
      {VuroCacheGame::GetDayCountRate() < 3, "it was shown three times"},
      {!VuroCacheGame::IsAlreadyRate(), "the player has rated"},
  };
  for (const auto& check : checks) {
    if (check.holds) continue;
    Log::Info(std::string("No rating popup: ") + check.reason);
    return false;
  }
  return true;
}
