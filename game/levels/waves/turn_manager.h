#pragma once
#include <algorithm>
#include <map>
#include <string>
#include <vector>

#include "game/enemies/base_enemy.h"
#include "game/frame/extension_methods.h"
#include "game/frame/singleton.h"

namespace Zorvik {

// One spawn step of a turn: which enemy spawns, and its actions along the path.
struct MiniTurn {
  Template enemyPrefab;
  std::vector<float> properties;
  std::vector<PointAndAction> pointAndAction;
  FIELDS(enemyPrefab, properties, pointAndAction)
};

// Parameters that a turn gives its enemies for their actions: a new speed, the length of a pause, another path and
// where it begins, and whether their animations are synchronised.
struct EnemyOrders {
  float newSpeed = 2, timePauseAction = 3;
  Template newPath;
  Vec2 posStartPathNew;
  bool syncAnimation = false;

  void SetDataToEnemy(BaseEnemy& enemy) const;
};

// A turn is one group of enemies in a wave. After its own delay it spawns them one after the other, and it ends when
// none is left or its time is over. Subclasses only say which enemies each step spawns, and where.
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
  // Setting 0 ends a running turn.
  void SetEnemyRemain(int count);
  bool IsRunning() const { return isRunning_; }
  const RefList<BaseEnemy>& GetEnemyList() const { return enemyList_; }
  int CountEnemies() const;

  FIELDS(path, timeToBegin, timeToEnd, timeToNextEnemy, endTurnEvent)

 protected:
  // The number of spawn steps, and the number of enemies in each.
  virtual int StepCount() const = 0;
  virtual int EnemiesOf(int step) const = 0;
  // Takes the n-th enemy of a step from the pool and hands it to InitEnemy.
  virtual void SpawnEnemy(int step, int n) = 0;
  // Whether the first enemy comes at once or after one interval.
  virtual bool SpawnsAtOnce() const { return true; }
  // An enemy from the pool, below this turn's object.
  Ref<BaseEnemy> Spawn(const MiniTurn& step, Place place);
  void InitEnemy(BaseEnemy& enemy, const MiniTurn& miniTurn);
  // Shared by all ways to end: stops spawning, and runs the "Time Out" action of each remaining enemy.
  void Finish(bool lastFirst);

  bool isRunning_ = false;
  RefList<BaseEnemy> enemyList_;

 private:
  void SpawnNext();

  int enemyRemain_ = -1;
  int step_ = 0, spawned_ = 0;  // the progress of this run
  int enemyIndex_ = 0;          // enemies initialised in all runs of this turn
  int firstIndex_ = 0;          // enemyIndex_ at the start of this run
  DisposableCoroutine spawning_, checkEndTurnByTime_;
};

// A step of an on-demand turn.
struct MiniTurnEx1 : MiniTurn {
  int number = 1;
  FIELDS_AND(MiniTurn, number)
};

// An on-demand turn, which can be started any number of times. It may follow an object while it spawns.
class OnDemandTurn : public TurnManager {
 public:
  Ref<SceneObject> target;
  bool followTarget = false, followTargetLerp = true, spawnInTarget = false;
  float followSpeed = 2;
  std::vector<MiniTurnEx1> listMiniTurn;

  void OnFrame() override;
  int StartCountDelayTurn() override;
  void BeginTurn() override;
  // Tells no wave, and leaves the turn ready to start again.
  void EndTurn() override;

  FIELDS_AND(TurnManager, target, followTarget, followTargetLerp, spawnInTarget, followSpeed, listMiniTurn)

 protected:
  int StepCount() const override { return int(listMiniTurn.size()); }
  int EnemiesOf(int step) const override { return std::max(listMiniTurn[size_t(step)].number, 1); }
  void SpawnEnemy(int step, int n) override;
  // Sets up an enemy before InitEnemy.
  virtual void Prepare(BaseEnemy& enemy) {}
};

// The on-demand turn of the bosses.
class FreeTurnPelarqo : public OnDemandTurn, public EnemyOrders {
  FIELDS_AND(OnDemandTurn, newSpeed, timePauseAction, newPath, posStartPathNew, syncAnimation)

 protected:
  void Prepare(BaseEnemy& enemy) override { SetDataToEnemy(enemy); }
};

// On-demand turns, grouped by the names of their objects.
class TurnGroups {
 public:
  // Starts the first turn of the group that is not running. Without the argument the turn keeps its last target.
  void StartTurn(const std::string& name);
  void StartTurn(const std::string& name, Ref<SceneObject> target);
  void StartTurn(FreeTurnPelarqo& turn) { turn.StartCountDelayTurn(); }
  void StartTurn(FreeTurnPelarqo& turn, Ref<SceneObject> target);

 protected:
  // Takes the turns on this object and below it.
  void FindTurns(const SceneObject& object);

 private:
  // Logs an error and returns nothing when the group is unknown or all its turns are running.
  Ref<FreeTurnPelarqo> IdleTurn(const std::string& name) const;

  std::map<std::string, std::vector<Ref<FreeTurnPelarqo>>> allTurn;
};

// The on-demand turns of a scene.
class FreeWavePelarqo : public DruSingleton<FreeWavePelarqo>, public TurnGroups {
 protected:
  void RegisterInstance() override;
};

}  // namespace Zorvik

using Zorvik::FreeTurnPelarqo;
using Zorvik::FreeWavePelarqo;
using Zorvik::MiniTurn;
using Zorvik::TurnManager;
