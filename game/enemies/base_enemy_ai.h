#pragma once
#include <vector>

#include "engine/draw/sprite.h"
#include "engine/time/tween.h"
#include "game/enemies/base_enemy.h"
#include "game/enemies/enemy_collision.h"
#include "game/enemies/patterns/zelb_shot.h"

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
  enum TypeShot { ShotOPlay = 2, ShotODone = 4, SwitchSNP = 8 };  // fires at its start; at its end; takes the new path

  int typeTimeShot = 0;  // a sum of TypeShot
  Vec2 delayShot;        // seconds until the gun starts, for the first two
  Ease easeType = Ease::Linear;
  Vec2 position;
  bool isRelative = false;
  Vec2 durationNDelay;               // seconds of the move, and before it
  int loopType = 0, numberLoop = 0;  // a Tween::LoopKind, and how many rounds
  bool lookAhead = false;
  float speedLook = 0.5f;
  float lookBottomComplete = -1;  // the angle it turns to at the end, when above 0
  FIELDS(typeTimeShot, delayShot, easeType, position, isRelative, durationNDelay, loopType, numberLoop, lookAhead,
         speedLook, lookBottomComplete)
};

// What happens at a waypoint of a new path.
struct DataActionSetPath {
  enum ActionSetPath { SpeedChange = 2, PauseMove = 4, Shotting = 8 };

  int actionSetPath = 0;  // a sum of ActionSetPath
  int point = 0;
  Vec2 dataSpeed;       // the new speed, and seconds until it is taken
  Vec2 delayPauseMove;  // seconds of the pause, and until the gun starts
  FIELDS(actionSetPath, point, dataSpeed, delayPauseMove)
};

// How a scripted enemy leaves its path for another one.
struct AttrSetPath {
  enum class TypeSetPath { NewPath, NewPathES, PathTurnES };

  TypeSetPath setPathType = TypeSetPath::PathTurnES;
  Ease easyNew = Ease::Linear;
  Template newPath;
  float delaySetPath = 0;  // seconds until the waypoint actions count; below 0 never
  std::vector<DataActionSetPath> dataAction;
  bool useChangeSpeed = true;

  // Sets the defaults of its kind.
  void ValueSetPathType() {
    delaySetPath = setPathType == TypeSetPath::NewPath ? -1 : 0;
    easyNew = Ease::Linear;
  }

  FIELDS(setPathType, easyNew, newPath, delaySetPath, dataAction, useChangeSpeed)
};

// When its gun starts and its flight goes on, in seconds, and what it leaves there.
struct ExtrasAction {
  float delayShooting = 0, delayResume = 0;
  Template itemObj;
  FIELDS(delayShooting, delayResume, itemObj)
};

// Two further records of level designs, which no enemy reads.
struct DataPauseAction {
  float timePause = 3;
  FIELDS(timePause)
};
struct DataSetNewPath {
  Template newPath;
  Vec2 startPositionPathNew;
  FIELDS(newPath, startPositionPathNew)
};

// An enemy whose flight and fire are written in the level's design: it leaves its path for a chain of straight moves,
// and may then take another path. At the angle 0 it faces right. Each one that the player kills leaves a gem.
class BaseEnemyAI : public BaseEnemy {
 public:
  EFirstProperty eFirstProperty;
  std::vector<DataTweenGoToPoint> tweenGoPoint;
  AttrSetPath attrSetPath;
  ExtrasAction extraA;
  Ref<Sprite> spriteEnemy;
  Colour spriteColorChange{1.5f, 1.5f, 1.5f};  // of the hit flash
  float timeChangeColor = 0.05f;
  Ref<ZelbShotCtrl> zelbShotCtrl;

  void OnEnabled() override;
  void Die(EnemyKilledBy type) override;
  // Only the hit flash; the hit box lowers the hit points.
  void OnTakeDamage(int power) override;

  // Takes over eFirstProperty.
  void SetupFirstProperty();
  // Ends the chain of moves and restores the path's speed.
  void DataOldEnemy();

  // ---- what a level can bind

  void SetGoToPoint();
  void SetNewPath();
  void StartShotingGun();
  void StartShottingGunWithDelay() { ShootAfter(extraA.delayShooting); }
  void StopShotingGun();
  void StopPathAfterDelay() { pathMover()->Pause(extraA.delayResume); }
  void SpawnItem();
  void ForceDie();
  void DebugTest(std::string text);

  FIELDS_AND(BaseEnemy, extraA, spriteEnemy, spriteColorChange, timeChangeColor, zelbShotCtrl)
  OPERATIONS(SetGoToPoint, SetNewPath, StartShotingGun, StartShottingGunWithDelay, StopShotingGun, StopPathAfterDelay,
             SpawnItem, ForceDie, DebugTest)

 private:
  Routine FlyGoToPoints();
  Routine FlyTo(DataTweenGoToPoint point);
  Routine LookAhead(DataTweenGoToPoint point, Vec2 target);
  void BindWaypointActions();
  void ActAtWaypoint(const DataActionSetPath& action);
  void ShootAfter(float seconds);
  void LeavePath();

  RoutineHandle flight_;
  Tween tweenGoTPointSeq;
  float tempSpeedEnemy = 0;
};

// Its hit box, which lets the enemy show its own hit flash.
class ScriptedEnemyCollision : public EnemyCollision {
 protected:
  void ShowHit() override;
};
