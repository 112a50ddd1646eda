#pragma once
#include <vector>

#include "engine/time/ease.h"
#include "game/enemies/base_enemy.h"

// The initial properties of a scripted enemy; a negative score or HP keeps the enemy's own.
struct EFirstProperty {
  int score = -1, HP = -1;
  float speed = 3;
  Ease easeType = Ease::Linear;
  bool moveToPath = false;
  int startPoint = 0;
  FIELDS(score, HP, speed, easeType, moveToPath, startPoint)
};

// One leg of a scripted flight: a straight move to a point, and when the gun fires on it.
struct DataTweenGoToPoint {
  int typeTimeShot = 0;  // 2: fires when the move starts, 4: when it ends, 8: changes the path when it ends
  Vec2 delayShot;        // the delays of the shots for flags 2 and 4
  Ease easeType = Ease::Linear;
  Vec2 position;
  bool isRelative = false;
  Vec2 durationNDelay;  // seconds
  int loopType = 0, numberLoop = 0;
  bool lookAhead = false;
  float speedLook = 0.5f;
  float lookBottomComplete = -1;  // the angle it turns to at the end, when above 0
  FIELDS(typeTimeShot, delayShot, easeType, position, isRelative, durationNDelay, loopType, numberLoop, lookAhead,
         speedLook, lookBottomComplete)
};

// What happens at a waypoint of a new path.
struct DataActionSetPath {
  int actionSetPath = 0;  // 2: changes its speed, 4: pauses, 8: shoots
  int point = 0;
  Vec2 dataSpeed, delayPauseMove;
  FIELDS(actionSetPath, point, dataSpeed, delayPauseMove)
};

// How a scripted enemy leaves its path for another one.
struct AttrSetPath {
  enum class TypeSetPath { NewPath, NewPathES, PathTurnES };

  TypeSetPath setPathType = TypeSetPath::PathTurnES;
  Ease easyNew = Ease::Linear;
  Template newPath;
  float delaySetPath = 0;
  std::vector<DataActionSetPath> dataAction;
  bool useChangeSpeed = true;
  FIELDS(setPathType, easyNew, newPath, delaySetPath, dataAction, useChangeSpeed)
};

// When its gun starts and its flight goes on, in seconds, and what it leaves there.
struct ExtrasAction {
  float delayShooting = 0, delayResume = 0;
  Template itemObj;
  FIELDS(delayShooting, delayResume, itemObj)
};

// An enemy whose flight and fire are written in the level's design.
class BaseEnemyAI : public BaseEnemy {
 public:
  EFirstProperty eFirstProperty;
  std::vector<DataTweenGoToPoint> tweenGoPoint;
  AttrSetPath attrSetPath;
  ExtrasAction extraA;

  // Takes over eFirstProperty.
  void SetupFirstProperty();
};
