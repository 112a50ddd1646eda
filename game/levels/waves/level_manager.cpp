/*
 * Carries a level from its first wave to victory. LevelManager collects the waves below its object
 * and starts one; the wave starts its turns, and when none remain it calls NextWave for the
 * following one. After the last, the level waits until aliveEnemy is empty. Timed waves come from
 * a queue instead, and a timer moves them on.
 */
#include "game/levels/waves/level_manager.h"

#include "engine/time/time.h"
#include "engine/world/pool.h"
#include "game/frame/const.h"
#include "game/frame/game_context.h"
#include "game/frame/mode_rules.h"
#include "game/levels/waves/coop_enemies.h"
#include "game/levels/waves/wave_cache_manager.h"

COMPONENT(Zorvik::LevelManager)
COMPONENT(Zorvik::WaveManager)

namespace {

// Makes each wave's enemies and their paths ahead of the fight, so that a large formation doesn't slow the frame in
// which it appears. The other pools are made too, since the first use of one searches the whole scene for it.
void PreloadEnemies(const SceneObject& level) {
  Ref<Pool> enemies = Pool::Named(Const::enemyPoolName), paths = Pool::Named(Const::pathPool);
  for (Name name : {Const::itemPoolName, Const::explosiveName}) Pool::Named(name);
  for (auto& wave : level.GetAll<WaveManager>()) {
    for (const auto& [enemy, count] : RandomPoolUtils::CountEnemy(wave)) enemies->Preload(enemy, count);
    for (auto& turn : wave->mTM) {
      // One path for each enemy of the turn, not one for the whole turn.
      if (turn->path) paths->Preload(turn->path, turn->CountEnemies());
    }
  }
}

}  // namespace

namespace Zorvik {

// ---- what counts

void LevelManagerCore::RegisterInstance() {
  // The counts are static and outlive a level, so each new one resets them.
  Singleton::RegisterInstance();
  lastTimeEnemyDie = -1;
  SetScore(0);
  enemyKilled.clear();
  enemySpawned.clear();
}

void LevelManagerCore::SetScore(int value) {
  score = value;
  if (auto level = Instance()) level->OnScoreChange(value);
}

void LevelManager::OnEnemyDie(const std::string& id, int enemyScore) {
  ++enemyKilled[id];
  lastTimeEnemyDie = Time::Now();
  SetScore(Score() + enemyScore);
}

// ---- one wave after the other

void LevelManager::RegisterInstance() {
  LevelManagerCore::RegisterInstance();
  aliveEnemy.Clear();
}

void LevelManager::OnFirstFrame() {
  currentWave = -1;
  mWM = object().GetAll<IWaveManager>();
  PreloadEnemies(object());
  Start(StartWaveOnFirstUpdate());
}

void LevelManager::OnDestroyed() {
  // These tables are static too, and uids are built from wave and turn numbers, so old entries
  // could match enemies of the next level.
  if (ModeRules::Now().isPair) CoopEnemies::Clear();
}

Routine LevelManager::StartWaveOnFirstUpdate() {
  // Leaves other code a frame in which to add timed waves. If it does, the first of them starts
  // with a call of NextWaveTime.
  co_await NextFrame();
  if (!timed_) NextWave();
}

void LevelManager::AddWave(Ref<IWaveManager> wave, float waveTime) {
  if (waveTime > 0) {
    timed_ = true;
    waveWithTime.push_back({wave, waveTime});
    return;
  }
  // OnFirstFrame refills mWM from the object, so a wave added before that is kept by being placed
  // below it.
  if (auto* behaviour = dynamic_cast<Behaviour*>(wave.Get())) behaviour->object().SetParent(&object());
  mWM.push_back(wave);
}

void LevelManager::NextWave() {
  if (timed_) return;
  OnNextWave(currentWave);
  if (currentWave + 1 < int(mWM.size())) {
    // Raised before StartWave, because the wave derives its uid from currentWave.
    ++currentWave;
    mWM[size_t(currentWave)]->StartWave();
    OnStartWave(currentWave);
  } else {
    countEnemy = Start(EndWhenNobodyIsLeft());
  }
}

Routine LevelManager::EndWhenNobodyIsLeft() {
  do co_await NextFrame();
  while (!aliveEnemy.Empty());
  EndLevel();
}

// Goes by the clock, whether enemies are left or not: three waves of 10 seconds start at 0, 10 and
// 20, and victory comes at 30.
void LevelManager::NextWaveTime() {
  if (!timed_) return;
  OnNextWave(currentWave);
  if (waveWithTime.empty()) return EndLevel();
  ++currentWave;
  currentWaveWithTime = waveWithTime.front();
  waveWithTime.pop_front();
  currentWaveWithTime.wave->StartWave();
  OnStartWave(currentWave);
  // If this was called early, the old timer is still running and would skip ahead in the new wave.
  countWaveTimeStream.Stop();
  countWaveTimeStream = ExtensionMethods::Delay(
      *this, currentWaveWithTime.seconds, [this] { NextWaveTime(); }, true);
}

void LevelManager::EndLevel() { OnGameStateChange(GameStateType::Victory); }

Ref<IWaveManager> LevelManager::GetCurrentWave() {
  if (timed_) return currentWaveWithTime.wave;
  if (mWM.empty()) return {};
  // Before the first wave currentWave is -1, and the first wave is returned.
  return mWM[currentWave >= 0 && currentWave < int(mWM.size()) ? size_t(currentWave) : 0];
}

// ---- a wave

void WaveManager::OnCreated() {
  count = 0;
  mTM = object().GetAll<TurnManager>();
  turnRemain_ = int(mTM.size());
}

void WaveManager::StartWave() {
  OnStartWave();
  uid = Const::GetWaveID(static_cast<LevelManager&>(*LevelManagerCore::Instance()).currentWave);
  // isRunning_ stays false here, so SetTurnRemain can't end a wave without turns.
  if (IsDelayWave()) return;
  isRunning_ = true;
  Start(StartAllTurn());
}

Routine WaveManager::StartAllTurn() {
  for (size_t i = 0; i < mTM.size(); ++i) {
    // The turn's uid is set before its countdown starts.
    mTM[i]->uid = Const::GetTurnID(int(i), uid);
    mTM[i]->StartCountDelayTurn();
    if (StartTurnAsync) co_await NextFrame();
  }
}

void WaveManager::SetTurnRemain(int turns) {
  turnRemain_ = turns;
  // A count of 0 ends the wave only while it runs, so reporting 0 again later has no effect.
  if (turns != 0 || !isRunning_) return;
  EndWave();
  isRunning_ = false;
}

void WaveManager::EndWave() {
  // By the time OnEndWave is raised, the next wave has already started. In a timed level this call
  // does nothing.
  LevelManagerCore::Instance()->NextWave();
  OnEndWave();
  if (GameContext::modeGamePlay == GameContext::ModeGamePlay::ClanWarCollection) OnCollectionWaveEnded(++count);
}

}  // namespace Zorvik
