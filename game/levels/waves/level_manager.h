#pragma once
#include <deque>
#include <string>
#include <unordered_map>
#include <vector>

#include "game/enemies/base_enemy.h"
#include "game/frame/extension_methods.h"
#include "game/frame/singleton.h"
#include "game/levels/waves/game_state_type.h"
#include "game/levels/waves/turn_manager.h"

namespace Zorvik {

// Anything a level can start as a wave.
class IWaveManager {
 public:
  virtual void StartWave() = 0;

 protected:
  ~IWaveManager() = default;
};

// The level's interface to the rest of the game: its score and its state changes.
class LevelManagerCore : public DruSingleton<LevelManagerCore> {
 public:
  static int Score() { return score; }
  static void SetScore(int value);
  Event<int> OnScoreChange;

  // Always Playing: state changes are only sent as an event, never stored, so that a revived player can still win.
  GameStateType GameState() const { return GameStateType::Playing; }
  Event<GameStateType> OnGameStateChange;

  // Counts for this level by enemy ID, and the game time of the player's last kill of each.
  static inline std::unordered_map<std::string, int> enemyKilled, enemySpawned;
  static inline double lastTimeEnemyDie = -1;

  virtual void NextWave() = 0;
  virtual void NextWaveTime() = 0;
  virtual void EndLevel() = 0;
  virtual Ref<IWaveManager> GetCurrentWave() = 0;

  OPERATIONS(NextWave)

 protected:
  void RegisterInstance() override;

 private:
  static inline int score = 0;

  STATICS(enemyKilled, enemySpawned, lastTimeEnemyDie, score)
};

// Runs a level's waves one after the other, and raises the victory when no enemy is left. Waves that were added with a
// duration advance by time instead; if there are any, the other waves are ignored.
class LevelManager : public LevelManagerCore {
 public:
  static inline RefList<BaseEnemy> aliveEnemy;
  // Raised with the index of the wave that has just ended; -1 before the first.
  static inline Event<int> OnNextWave;
  Event<int> OnStartWave;
  int currentWave = -1;

  static void OnEnemySpawned(const std::string& id) { ++enemySpawned[id]; }
  static void OnEnemyDie(const std::string& id, int enemyScore);

  void OnFirstFrame() override;
  void OnDestroyed() override;

  void AddWave(Ref<IWaveManager> wave, float waveTime = -1);
  Ref<IWaveManager> GetWave(int index) const { return mWM.at(size_t(index)); }
  void NextWave() override;
  void NextWaveTime() override;
  void EndLevel() override;
  Ref<IWaveManager> GetCurrentWave() override;

  OPERATIONS_AND(LevelManagerCore, EndLevel)

 protected:
  void RegisterInstance() override;

 private:
  struct TimedWave {
    Ref<IWaveManager> wave;
    float seconds = 0;
  };

  Routine StartWaveOnFirstUpdate();
  Routine EndWhenNobodyIsLeft();

  std::vector<Ref<IWaveManager>> mWM;
  std::deque<TimedWave> waveWithTime;
  TimedWave currentWaveWithTime;
  bool timed_ = false;
  DisposableCoroutine countWaveTimeStream, countEnemy;

  STATICS(aliveEnemy, OnNextWave)
};

// A wave: turns that start together. A wave without turns pauses the level until other code calls NextWave.
class WaveManager : public Behaviour, public IWaveManager {
 public:
  bool StartTurnAsync = false;  // a frame passes between two turns' starts
  Event<> OnStartWave, OnEndWave;
  int uid = 0;
  std::vector<Ref<TurnManager>> mTM;

  // The number of waves ended in a clan-war collection level; the event is raised with it after each.
  static inline int count = 0;
  static inline Event<int> OnCollectionWaveEnded;

  void OnCreated() override;
  void StartWave() override;
  void EndWave();

  int TurnRemain() const { return turnRemain_; }
  void SetTurnRemain(int turns);
  bool IsRunning() const { return isRunning_; }
  bool IsDelayWave() const { return mTM.empty(); }

  FIELDS(StartTurnAsync, OnStartWave, OnEndWave)

 private:
  Routine StartAllTurn();

  int turnRemain_ = -1;
  bool isRunning_ = false;

  STATICS(count, OnCollectionWaveEnded)
};

}  // namespace Zorvik

using Zorvik::IWaveManager;
using Zorvik::LevelManager;
using Zorvik::LevelManagerCore;
using Zorvik::WaveManager;
