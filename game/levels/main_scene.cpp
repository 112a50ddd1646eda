/*
 * Keeps the state of one level from its opening to its end. The level manager's state change leads
 * to SetupStateFinishGame, which fixes the outcome and raises OnFinished; GoOn takes a defeat back
 * and raises OnResumed. Two fields work together: gameFinished says that the fight stands still,
 * and outcome_ how it was decided. Win sets the second without the first, since the fight still
 * runs.
 */
#include "game/levels/main_scene.h"

#include "engine/time/time.h"
#include "game/ads/firebase_log_vexnor.h"
#include "game/enemies/patterns/zelb_bullet.h"
#include "game/frame/effect_list.h"
#include "game/frame/mode_rules.h"
#include "game/frame/sound_manager.h"
#include "game/levels/level_news.h"
#include "game/levels/waves/level_manager.h"
#include "game/player/craft/all_player_manager.h"
#include "game/player/craft/panel_skill_controller.h"
#include "game/player/craft/player_controller.h"
#include "game/player/craft/player_init.h"
#include "game/player/ships/aircraft.h"
#include "game/state/cache_pvp.h"

COMPONENT(MainScene)

void MainScene::OnCreated() {
  Singleton::OnCreated();
  GameContext::isInGameCampaign = true;
  clockPlayer = Clock::Named("Player");
}

void MainScene::OnFirstFrame() {
  SoundManager::StopMainBG();
  SoundManager::StopHomeBG();
  SoundManager::PlayMain2BG();
  GameContext::typeShowBarFromScene = GameContext::TypeShowBarFromScene::Main;
  Time::SetScale(1);
  if (auto level = LevelManagerCore::Instance()) level->OnGameStateChange.Add(this, &MainScene::SetupStateFinishGame);
  Start(CountSeconds());
  FirebaseLogVexnor::LogLevelStart();
  LevelNews::OnOpened();
}

Routine MainScene::CountSeconds() {
  for (;; ++timePlayLevel) co_await RealSeconds(1);
}

void MainScene::OnFrame() {
  // The order of the test matters: while gameFinished is set, the waiting victory isn't touched.
  // It is taken, and its flag cleared, in the first frame after GoOn.
  if (!gameFinished && std::exchange(victoryWaits_, false)) SetupStateFinishGame(GameStateType::Victory);
}

Rect MainScene::PlayArea() const {
  Vec2 topLeft = posAnchorTopLeft->localPosition(), bottomRight = posAnchorBottomRight->localPosition();
  // Mixes the corners to get the lowest and the highest: (-3, 5) and (3, -5) give {-3, -5} and {3,
  // 5}.
  return {{topLeft.x, bottomRight.y}, {bottomRight.x, topLeft.y}};
}

bool MainScene::MayPause() const {
  if (activeSkillIsPlaying) return false;
  // A match skips the checks below; there a changed time scale is enough to forbid the pause.
  if (ModeRules::Now().isMatch) return Time::Scale() == 1 && CachePvp::canPause;
  auto player = AllPlayerManager::LocalPlayer();
  bool shipIsAway = player && player->Aircraft() && player->Aircraft()->aircraftIsStopMove;
  return !gameFinished && outcome_ == GameStateType::Playing && !gameStopping && !playerStopMove && !shipIsAway;
}

void MainScene::SetStopped(bool stopped) {
  gameStopping = stopped;
  Time::SetScale(stopped ? 0 : 1);
}

void MainScene::SetupStateFinishGame(GameStateType state) {
  using enum GameStateType;
  if (gameFinished) {
    // The last enemies may leave while the revival popup is open; that victory counts after a revival.
    victoryWaits_ |= state == Victory && outcome_ == GameOver;
    return;
  }
  gameFinished = true;
  // After Win the outcome is Victory already, so a GameOver that comes now is passed on as Victory
  // and isn't counted in numUseRevival.
  if (outcome_ == Playing) outcome_ = state;
  if (GameContext::modeGamePlay == GameContext::ModeGamePlay::Campaign && outcome_ == GameOver) ++numUseRevival;
  OnFinished(outcome_);
}

bool MainScene::Stop(GameStateType state) {
  if (outcome_ != GameStateType::Playing) return false;
  gameFinished = true;
  outcome_ = state;
  return true;
}

void MainScene::Win() {
  isWon_ = true;
  if (outcome_ == GameStateType::Playing) outcome_ = GameStateType::Victory;
}

void MainScene::GoOn() {
  gameFinished = false;
  // A Win during the game over left outcome_ as it was and set only isWon_, so that victory is
  // picked up here.
  outcome_ = isWon_ ? GameStateType::Victory : GameStateType::Playing;
  clockPlayer->SetOwnScale(1);
  Time::SetScale(1);
  OnResumed();
}

void MainScene::ClearSky() {
  for (const Ref<SceneObject>& shot : Scenes::FindAllWithTag("EnemyBullet")) {
    auto bullet = shot->GetInParents<ZelbBullet>();
    // A tagged object without a ZelbBullet can't go back to the pool, so it is left alone.
    if (!bullet) continue;
    EffectList::Play(&EffectList::enemyTriggerBullet, shot->position());
    ZelbObjectPool::Instance()->ReleaseBullet(bullet);
  }
  if (auto player = AllPlayerManager::LocalPlayer(); player && player->Aircraft()) player->Aircraft()->Gather();
}

void MainScene::FlyOut() {
  ClearSky();
  if (auto player = AllPlayerManager::LocalPlayer()) player->Get<PlayerController>()->PlayerWin();
}
