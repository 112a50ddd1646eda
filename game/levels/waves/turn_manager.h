#pragma once
#include <algorithm>
#include <map>
#include <string>
#include <vector>

#include "game/enemies/base_enemy.h"
#include "game/frame/extension_methods.h"
#include "game/frame/singleton.h"

namespace Zorvik {

// One step of a turn: which enemy comes, and what it does on its way.
struct MiniTurn {
  Template enemyPrefab;
  std::vector<float> properties;
  std::vector<PointAndAction> pointAndAction;
  FIELDS(enemyPrefab, properties, pointAndAction)
};

// What a turn hands to its enemies for the actions that ask for it: a new speed, the length of a pause, a further path
// and where it begins, and whether enemies that came together move alike.
struct EnemyOrders {
  float newSpeed = 2, timePauseAction = 3;
  Template newPath;
  Vec2 posStartPathNew;
  bool syncAnimation = false;

  void SetDataToEnemy(BaseEnemy& enemy) const;
};

// A group of enemies of a wave. After its own delay it spawns them one after the other, and it ends when none of them
// is left or its time is over. The kinds of turns only say which enemies a step brings, and where.
class TurnManager : public Behaviour {
 public:
  Template path;
  float timeToBegin = 0;
  float timeToEnd = -1;  // 0 or less: no limit
  float timeToNextEnemy = 0.5f;
  int totalEnemy = 0;
  int uid = 0;
  Event<> endTurnEvent;
  Event<BaseEnemy&> OnInitEnemy;

  void OnFirstFrame() override { SetEnemyRemain(totalEnemy = CountEnemies()); }
  // Returns how many enemies will come.
  virtual int StartCountDelayTurn();
  virtual void BeginTurn();
  virtual void EndTurn();

  int enemyRemain() const { return enemyRemain_; }
  // At 0 a running turn ends.
  void SetEnemyRemain(int count);
  bool IsRunning() const { return isRunning_; }
  const RefList<BaseEnemy>& GetEnemyList() const { return enemyList_; }
  int CountEnemies() const;

  FIELDS(path, timeToBegin, timeToEnd, timeToNextEnemy, endTurnEvent)

 protected:
  // Its steps come one after the other; each brings so many enemies.
  virtual int StepCount() const = 0;
  virtual int EnemiesOf(int step) const = 0;
  // Takes the n-th enemy of a step from the pool and hands it to InitEnemy.
  virtual void SpawnEnemy(int step, int n) = 0;
  // Whether the first enemy comes at once or after one interval.
  virtual bool SpawnsAtOnce() const { return true; }
  // An enemy from the pool, below this turn's object.
  Ref<BaseEnemy> Spawn(const MiniTurn& step, Place place);
  void InitEnemy(BaseEnemy& enemy, const MiniTurn& miniTurn);
  // The common part of an end: nothing spawns any more, and what is left does what the level bound to "Time Out".
  void Finish(bool lastFirst);

  bool isRunning_ = false;
  RefList<BaseEnemy> enemyList_;

 private:
  void SpawnNext();

  int enemyRemain_ = -1;
  int step_ = 0, spawned_ = 0;  // where this run has come to
  int enemyIndex_ = 0;          // enemies initialised in all runs of this turn
  int firstIndex_ = 0;          // of them, before this run
  DisposableCoroutine spawning_, checkEndTurnByTime_;
};

// A step of an on-demand turn.
struct MiniTurnEx1 : MiniTurn {
  int number = 1;
  FIELDS_AND(MiniTurn, number)
};

// A turn that a boss calls for when it wants help, as often as it likes. It may follow an object while it spawns.
class FreeTurnPelarqo : public TurnManager, public EnemyOrders {
 public:
  Ref<SceneObject> target;
  bool followTarget = false, followTargetLerp = true, spawnInTarget = false;
  float followSpeed = 2;
  std::vector<MiniTurnEx1> listMiniTurn;

  void OnFrame() override;
  int StartCountDelayTurn() override;
  void BeginTurn() override;
  // Counts for no wave, and the turn can be called again.
  void EndTurn() override;

  FIELDS_AND(TurnManager, target, followTarget, followTargetLerp, spawnInTarget, followSpeed, listMiniTurn, newSpeed,
             timePauseAction, newPath, posStartPathNew, syncAnimation)

 protected:
  int StepCount() const override { return int(listMiniTurn.size()); }
  int EnemiesOf(int step) const override { return std::max(listMiniTurn[size_t(step)].number, 1); }
  void SpawnEnemy(int step, int n) override;
};

// The on-demand turns of a scene, grouped by the names of their objects.
class FreeWavePelarqo : public DruSingleton<FreeWavePelarqo> {
 public:
  // The first turn of the group that is not running.
  void StartTurn(const std::string& name, Ref<SceneObject> target = {});
  void StartTurn(FreeTurnPelarqo& turn, Ref<SceneObject> target);

 protected:
  void RegisterInstance() override;

 private:
  std::map<std::string, std::vector<Ref<FreeTurnPelarqo>>> allTurn;
};

}  // namespace Zorvik

using Zorvik::FreeTurnPelarqo;
using Zorvik::FreeWavePelarqo;
using Zorvik::MiniTurn;
using Zorvik::TurnManager;
