/*
 * Adds the actions that a level can ask of an enemy: shooting once or in a loop, pausing, warning,
 * and changing its path or speed. They work on the enemy's one path mover, and flags keep several
 * of them from starting twice in a life. Restart readies the animation, guns and parts, while Die
 * counts the death and then clears the flags, the mover's settings and the running routines for
 * the next use.
 */
#include "game/enemies/enemy_action_2017.h"

#include <algorithm>
#include <limits>

#include "engine/device/log.h"
#include "game/enemies/enemy_change_animation.h"
#include "game/enemies/enemy_change_gun.h"
#include "game/enemies/enemy_drop_item.h"
#include "game/enemies/enemy_part.h"
#include "game/enemies/special/enemy_mui_ten_xanh_rotate.h"
#include "game/frame/const.h"
#include "game/frame/effect_list.h"
#include "game/frame/extension_methods.h"
#include "game/frame/game_context.h"
#include "game/frame/sound_manager.h"
#include "game/levels/main_scene.h"
#include "game/levels/panel_ui_top.h"
#include "game/state/cache_game.h"
#include "game/state/data_remote.h"

COMPONENT(EnemyAction2017)

namespace {

constexpr float kWarningHeight = 5.2f, kWarningFromEdge = 0.32f;
constexpr float kWarningSeconds = 1.8f;

bool InMode(GameContext::ModeGamePlay mode) { return GameContext::modeGamePlay == mode; }

// The clamp works in double, so a product too large for an int is cut to the limit before the
// cast. The result is at least 1: 0.4 gives 1, and 12.9 gives 12.
int Scaled(double hp) { return int(std::clamp(hp, 1.0, double(std::numeric_limits<int>::max()))); }

}  // namespace

void EnemyAction2017::OnCreated() {
  // The mover's original speed, which Die puts back.
  speedStart = pathMover() ? pathMover()->speed : 0;
  enemyChangeAnimation = object().GetInChildren<EnemyChangeAnimation>();
  enemyDropItem = Get<EnemyDropItem>();
  enemyChangeGunIns = Get<EnemyChangeGun>();
}

void EnemyAction2017::OnFirstFrame() {
  // The scaling multiplies maxHP in place, so it belongs here and not in Restart, where the hit
  // points would grow with each life.
  if (growsWithDifficulty) ChangeDataByDifficult();
  if (enemyHpBarIns) enemyHpBarIns->baseEnemyTransIns = &object();
}

void EnemyAction2017::ChangeDataByDifficult() {
  std::optional<float> factor = DataRemoteEnemy::FactorNow();
  if (!factor) return;
  valueAddHp = *factor;
  bool inCampaign = InMode(GameContext::ModeGamePlay::Campaign);
  double levelFactor = inCampaign ? CacheGame::GetValueLevelModifiServer(CacheGame::GetCurrentLevel()) : 1;
  // The fraction is dropped after each factor: 15 hit points times 1.5 give 22, and a level factor
  // of 2 then makes 44, not 45.
  maxHP = currentHP = Scaled(levelFactor * Scaled(float(maxHP) * valueAddHp));
}

// ---- life and death

void EnemyAction2017::Restart() {
  EnemyData::Restart();
  if (enemyChangeAnimation) enemyChangeAnimation->ResetAnimator();
  for (auto& gun : gunCtrlList) gun->StopShotRoutine();
  for (auto& part : object().GetAll<EnemyPart>(true)) part->OnNewLife();
}

void EnemyAction2017::Die(EnemyKilledBy type) {
  // Counted before the base class takes over, and only while the enemy is out of its pool, so a
  // repeated call counts nothing.
  if (Pool::Named(Const::enemyPoolName)->IsOut(&object())) CountDeath(type);
  EnemyData::Die(type);
  if (enemyChangeAnimation) enemyChangeAnimation->StopRoutines();
  syncAnimation = speedChanged = isPauseAndShootLoop = isShootLoop = pathLoopChanged = isFollowed = false;
  // The mover stays with the pooled enemy, so a loop or a changed speed would otherwise show in
  // its next life.
  if (Ref<PathMover> mover = pathMover()) {
    mover->moveToPath = false;
    mover->loop = PathLoop::None;
    mover->speed = speedStart;
  }
  // The shooting loops have no end of their own and stop here; their flags are cleared above, so
  // the next life can start them again.
  StopRoutines();
}

void EnemyAction2017::CountDeath(EnemyKilledBy type) {
  MainScene& level = *MainScene::Instance();
  if (type == EnemyKilledBy::Player) {
    PanelUITop::Instance()->SetTextScore(score);
    SoundManager::SoundEnemyDie();
    ++level.numEnemyKilled;
  }
  // A kill reported by the partner lets the parts react too, but only the player's own kill adds
  // to the score and numEnemyKilled.
  if (type == EnemyKilledBy::Player || type == EnemyKilledBy::Server) {
    for (auto& part : object().GetAll<EnemyPart>()) part->OnKilled();
  }
  if (object().tag() != "Hazzard" && !level.gameFinished) ++level.totalEnemyCanDie;
}

void EnemyAction2017::RestartAnimator() {
  // BaseEnemy calls this after holding the enemy for some frames on a new path, so the replay
  // begins as the flight goes on.
  if (!syncAnimation) return;
  auto animator = enemyChangeAnimation ? enemyChangeAnimation->Get<Animator>() : nullptr;
  if (!animator) return Log::Error("khong tim thay Enemy Animator");
  animator->Replay();
}

// ---- shooting

void EnemyAction2017::Shoot() { enemyChangeAnimation->ChangeAnim_Atk_Step1(); }

void EnemyAction2017::PauseAndShoot() {
  pathMover()->Pause(0);
  Shoot();
}

void EnemyAction2017::ShootLoop(float timeDelay) {
  // std::exchange returns the old value, so a second call in the same life starts no second loop.
  if (!std::exchange(isShootLoop, true) && object().activeInTree()) Start(StartShootLoop(timeDelay, false));
}

void EnemyAction2017::PauseAndShootLoop(float timeDelay) {
  if (!std::exchange(isPauseAndShootLoop, true) && object().activeInTree()) Start(StartShootLoop(timeDelay, true));
}

Routine EnemyAction2017::StartShootLoop(float timeDelay, bool pause) {
  // The first attack comes at once, on the screen or not. With a delay of 2 the next ones fall due
  // after 2 and 4 seconds, and a round is skipped while the enemy is off the screen.
  for (pause ? PauseAndShoot() : Shoot();;) {
    co_await Seconds(timeDelay);
    if (!enemyInScreen) continue;
    if (enemyChangeGunIns) enemyChangeGunIns->GetTypeGunToShoot();
    pause ? PauseAndShoot() : Shoot();
  }
}

// ---- pauses and warnings

void EnemyAction2017::Pause() { PauseFor(timeActionPause); }

void EnemyAction2017::PauseFor(float seconds) {
  // This pause is ended by the Resume below, not by a time of its own.
  pathMover()->Pause(0);
  ExtensionMethods::Delay(*this, seconds, [this] { pathMover()->Resume(); });
}

void EnemyAction2017::WarningHazzard() {
  EffectList::Play(&EffectList::warningHazzard, {position().x, kWarningHeight});
  PauseFor(kWarningSeconds);
}

void EnemyAction2017::WarningNhen() {
  const MainScene& level = *MainScene::Instance();
  float left = level.posAnchorLeft->localPosition().x, right = level.posAnchorRight->localPosition().x;
  // One warning near each side, moved inwards: anchors at -3 and 3 give -2.68 and 2.68.
  for (float x : {left + kWarningFromEdge, right - kWarningFromEdge}) {
    EffectList::Play(&EffectList::warningHazzard, {x, kWarningHeight});
  }
  PauseFor(kWarningSeconds);
}

void EnemyAction2017::PauseListEnemy(float timePause) {
  if (!parent()) return;
  for (SceneObject* each : parent()->children()) {
    // The caller is among its parent's children, so it pauses as well.
    if (auto enemy = each->Get<EnemyAction2017>()) enemy->pathMover()->Pause(timePause);
  }
}

void EnemyAction2017::DropItem() { enemyDropItem->Drop(); }

// ---- paths and speed

void EnemyAction2017::ChangeToPathLoop() {
  if (pathLoopChanged) return;
  // The flag takes the result, so an attempt that failed for want of a path can be repeated.
  pathLoopChanged = TakeNextPath(PathLoop::Loop);
}

// Keeps the present kind of loop and sets no flag, so it can be used several times in a life.
void EnemyAction2017::SetNextPath() { TakeNextPath(pathMover()->loop); }

bool EnemyAction2017::TakeNextPath(PathLoop loop) {
  if (!newPath_Loop) return Log::Error("Da dien` new path vao turn chua???"), false;
  PathMover& mover = *pathMover();
  Ref<Pool> paths = Pool::Named(Const::pathPool);
  // The old copy goes back before another is taken, or each change would leave one out of the
  // pool.
  if (mover.currentPath()) paths->GiveBack(&mover.currentPath()->object());
  // Kept in newPathTransform so that LeaveLevel returns this copy when the enemy dies.
  newPathTransform = paths->Take(newPath_Loop, {posStartPathLoop, newPath_Loop.Example()->angle()});
  mover.loop = loop;
  mover.moveToPath = true;
  mover.SetPath(newPathTransform->Get<Path>());
  return true;
}

void EnemyAction2017::StartFollowPlayer() {
  if (!std::exchange(isFollowed, true)) Get<Enemy_MuiTenXanh_Rotate>()->isStartFollow = true;
}

void EnemyAction2017::ChangeSpeed() {
  if (speedChanged) return;
  // Zero means that no speed was given. The flag stays unset, so a later call can still change the
  // speed.
  if (newSpeed == 0) return Log::Error("Chua truyen` newSpeed vao` turn manager");
  pathMover()->ChangeSpeed(newSpeed);
  speedChanged = true;
}
