#pragma once
#include <vector>

#include "game/enemies/base_enemy_ai.h"
#include "game/levels/waves/turn_manager.h"

// The usual spawn step: a number of enemies at the turn's position, or one at each offset from it.
struct MiniTurnLevelInGame : MiniTurn, Zorvik::EnemyOrders {
  bool enemyStartByNumber = true;
  int number = 1;
  bool enemyStartByPosition = false;
  std::vector<Vec2> startPosition;  // offsets from the turn's position

  // `number` if it is set, else the number of offsets. Setting both, or neither, is an error in the level.
  int CountEnemies() const;

  FIELDS_AND(MiniTurn, newSpeed, timePauseAction, newPath, posStartPathNew, syncAnimation, enemyStartByNumber, number,
             enemyStartByPosition, startPosition)
};

// A spawn step of scripted enemies: one at each offset, with its script.
struct MiniTurnExLevelInGame : MiniTurn {
  bool FirstProperty = true;
  EFirstProperty propertyFirst;
  bool TweenGoToPointEvent = false;
  std::vector<DataTweenGoToPoint> tweenGoTPoint;
  bool SetNewPathEvent = false;
  AttrSetPath attrSetPath;
  std::vector<Vec2> startPosition;

  FIELDS_AND(MiniTurn, FirstProperty, propertyFirst, TweenGoToPointEvent, tweenGoTPoint, SetNewPathEvent, attrSetPath,
             startPosition)
};

// The background's scroll speed from the start of a turn on.
struct ChangeDurationCamera {
  bool changeSpeedCamera = false;
  float speedBG = 2, speedDecor = 2.6f;
  float timeChange = 3;  // seconds
  FIELDS(changeSpeedCamera, speedBG, speedDecor, timeChange)
};

// The turn that levels are made of.
class TurnDesignPelarqo1 : public TurnManager {
 public:
  std::vector<MiniTurnLevelInGame> listMiniTurn;
  ChangeDurationCamera changeDurationCamera;

  void OnFirstFrame() override;
  void BeginTurn() override;

  FIELDS_AND(TurnManager, listMiniTurn, changeDurationCamera)

 protected:
  int StepCount() const override { return int(listMiniTurn.size()); }
  int EnemiesOf(int step) const override { return listMiniTurn[size_t(step)].CountEnemies(); }
  void SpawnEnemy(int step, int n) override;
};

// The turn of scripted enemies. The first comes after one interval.
class TurnDesign : public TurnManager {
 public:
  std::vector<MiniTurnExLevelInGame> listMiniTurn;

  FIELDS_AND(TurnManager, listMiniTurn)

 protected:
  int StepCount() const override { return int(listMiniTurn.size()); }
  int EnemiesOf(int step) const override { return std::max(int(listMiniTurn[size_t(step)].startPosition.size()), 1); }
  void SpawnEnemy(int step, int n) override;
  bool SpawnsAtOnce() const override { return false; }
};
