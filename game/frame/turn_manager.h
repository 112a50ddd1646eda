#pragma once
#include <map>
#include <string>
#include <vector>

#include "game/frame/base_enemy.h"
#include "game/frame/extension_methods.h"
#include "game/frame/singleton.h"

class ZelbShotCtrl;

namespace Zorvik {

// One step of a turn: which enemy comes, and what it does on its way.
struct MiniTurn {
  Template enemyPrefab;
  std::vector<float> properties;
  std::vector<PointAndAction> pointAndAction;
  FIELDS(enemyPrefab, properties, pointAndAction)
};

// A group of enemies of a wave. After its own delay it spawns them one after the other, and it ends when none of them is
// left or its time is over. The kinds of turns only say which enemy comes next, and where.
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

  // Returns how many enemies will come.
  void OnFirstFrame() override { SetEnemyRemain(totalEnemy = CountEnemies()); }
  virtual int StartCountDelayTurn();
  virtual void BeginTurn();
  virtual void EndTurn();

  int enemyRemain() const { return enemyRemain_; }
  // At 0 a running turn ends.
  void SetEnemyRemain(int count);
  bool IsRunning() const { return isRunning_; }
  const RefList<BaseEnemy>& GetEnemyList() const { return enemyList_; }

  FIELDS(path, timeToBegin, timeToEnd, timeToNextEnemy, endTurnEvent)

 protected:
  // Spawns the next enemy and hands it to InitEnemy.
  virtual void SpawnNext() = 0;
  // Whether the first enemy comes at once or after one interval.
  virtual bool SpawnsAtOnce() const { return true; }
  virtual int CountEnemies() const = 0;
  // An enemy from the pool, below this turn's object.
  Ref<BaseEnemy> Spawn(const MiniTurn& step, Place place);
  void InitEnemy(BaseEnemy& enemy, const MiniTurn& miniTurn);
  // The common part of an end: nothing spawns any more, and what is left does what the level bound to "Time Out".
  void Finish(bool lastFirst);

  bool isRunning_ = false;
  RefList<BaseEnemy> enemyList_;

 private:
  int enemyRemain_ = -1;
  int enemyIndex_ = 0;  // enemies initialised in all runs of this turn
  int firstIndex_ = 0;  // of them, before this run
  DisposableCoroutine spawning_, checkEndTurnByTime_;
};

// A step of an on-demand turn.
struct MiniTurnEx1 : MiniTurn {
  int number = 1;
  FIELDS_AND(MiniTurn, number)
};

// A turn that a boss calls for when it wants help, as often as it likes. It may follow an object while it spawns.
class FreeTurnPelarqo : public TurnManager {
 public:
  Ref<SceneObject> target;
  bool followTarget = false, followTargetLerp = true, spawnInTarget = false;
  float followSpeed = 2;
  std::vector<MiniTurnEx1> listMiniTurn;
  // Handed to each enemy.
  float newSpeed = 2, timePauseAction = 3;
  Template newPath;
  Vec2 posStartPathNew;
  bool syncAnimation = false;

  void OnFrame() override;
  int StartCountDelayTurn() override;
  void BeginTurn() override;
  // Counts for no wave, and the turn can be called again.
  void EndTurn() override;

  FIELDS_AND(TurnManager, target, followTarget, followTargetLerp, spawnInTarget, followSpeed, listMiniTurn, newSpeed,
             timePauseAction, newPath, posStartPathNew, syncAnimation)

 protected:
  void SpawnNext() override;
  int CountEnemies() const override;

 private:
  size_t step_ = 0;
  int spawned_ = 0;  // of this step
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
