/*
 * Flies an enemy through a scripted chain of straight moves and, where the script says so, on to
 * another path whose waypoints change its speed, pause it or start its gun. SetGoToPoint drops the
 * current path and starts FlyGoToPoints, which waits for FlyTo leg by leg; a leg with SwitchSNP
 * ends the chain in SetNewPath. Death stops the chain and restores the noted speed, so that a
 * pooled enemy does not keep the speed of its last path.
 */
#include "game/enemies/base_enemy_ai.h"

#include <algorithm>

#include "engine/device/log.h"
#include "engine/time/time.h"
#include "game/frame/const.h"
#include "game/frame/extension_methods.h"
#include "game/frame/fu.h"
#include "game/frame/sound_manager.h"

COMPONENT(BaseEnemyAI)
COMPONENT(ScriptedEnemyCollision)

void BaseEnemyAI::OnEnabled() {
  constexpr float kFacingDown = 270;
  BaseEnemy::OnEnabled();
  object().SetAngle(kFacingDown);
  // Noted for DataOldEnemy to restore; SetupFirstProperty replaces it with the speed of the
  // design.
  tempSpeedEnemy = pathMover()->speed;
  // Puts the plain colour back in case the last life ended during a hit flash.
  if (spriteEnemy) spriteEnemy->SetColour({});
}

void BaseEnemyAI::SetupFirstProperty() {
  // Zero counts as a set value, so a score of 0 replaces the enemy's own.
  if (eFirstProperty.score >= 0) score = eFirstProperty.score;
  if (eFirstProperty.HP >= 0) maxHP = eFirstProperty.HP;
  PathMover& mover = *pathMover();
  mover.speed = tempSpeedEnemy = eFirstProperty.speed;
  mover.ease = eFirstProperty.easeType;
  mover.startPoint = eFirstProperty.startPoint;
  mover.moveToPath = eFirstProperty.moveToPath;
}

// ---- straight moves

void BaseEnemyAI::LeavePath() {
  // The mover stops first, because the pool may hand the path to another enemy once it is back.
  pathMover()->Stop();
  Pool::Named(Const::pathPool)->GiveBack(std::exchange(newPathTransform, {}));
}

void BaseEnemyAI::SetGoToPoint() {
  LeavePath();
  // Ends a chain already under way, both its routine and the move it waits for; otherwise two
  // chains would pull at one position.
  flight_.Stop();
  tweenGoTPointSeq.End();
  flight_ = Start(FlyGoToPoints());
}

Routine BaseEnemyAI::FlyGoToPoints() {
  for (size_t i = 0; i < tweenGoPoint.size(); ++i) {
    // The flag is read before the wait and FlyTo takes its leg by value, so neither depends on the
    // list staying unchanged during the flight.
    bool switchesPath = tweenGoPoint[i].typeTimeShot & DataTweenGoToPoint::SwitchSNP;
    co_await FlyTo(tweenGoPoint[i]);
    if (switchesPath) co_return SetNewPath();
  }
}

Routine BaseEnemyAI::FlyTo(DataTweenGoToPoint point) {
  // A relative target counts from where the leg begins: from {1, 4}, a position of {0, -3} gives
  // {1, 1}.
  Vec2 target = point.isRelative ? position() + point.position : point.position;
  tweenGoTPointSeq = MoveTo(&object(), target, point.durationNDelay.x)
                         .Delay(point.durationNDelay.y)
                         .Ease(point.easeType)
                         .Loops(std::max(point.numberLoop, 1), Tween::LoopKind(point.loopType))
                         .OwnedBy(this);
  // The gun's delay runs from here, beside the delay of the move: with a move delay of 1 and a
  // delayShot.x of 0.5, the gun starts half a second before the enemy moves.
  if (point.typeTimeShot & DataTweenGoToPoint::ShotOPlay) ShootAfter(point.delayShot.x);
  RoutineHandle looking = point.lookAhead ? Start(LookAhead(point, target)) : RoutineHandle();
  // LookAhead has no end of its own, so the guard stops it when this routine is left.
  AtEnd stopLooking([&looking] { looking.Stop(); });
  co_await tweenGoTPointSeq;
  if (point.lookBottomComplete > 0) TurnTo(&object(), point.lookBottomComplete, point.speedLook).OwnedBy(this);
  if (point.typeTimeShot & DataTweenGoToPoint::ShotODone) ShootAfter(point.delayShot.y);
}

// Near the target, within twice as many units as the move takes seconds, it keeps the direction it has found.
Routine BaseEnemyAI::LookAhead(DataTweenGoToPoint point, Vec2 target) {
  float rot_z = object().angle();
  while (true) {
    if (Distance(position(), target) > 2 * point.durationNDelay.x) rot_z = AngleOf(target - position()) + 90;
    // The share of the remaining angle turned in this frame: 0.08 for a speedLook of 0.5 and a
    // frame of 0.02 seconds. The cap of 1 prevents overshooting in a long frame, and a speedLook
    // of 0 or less turns at once.
    float share = point.speedLook > 0 ? std::min(2 * Time::Delta() / point.speedLook, 1.f) : 1;
    object().SetAngle(object().angle() + AngleBetween(object().angle(), rot_z) * share);
    co_await NextFrame();
  }
}

// ---- another path

void BaseEnemyAI::SetNewPath() {
  // Tested before LeavePath, so that an enemy without a new path stays on its present one.
  if (!attrSetPath.newPath) return Log::Error(ID + ": SetNewPath has no path");
  LeavePath();
  if (attrSetPath.setPathType != AttrSetPath::TypeSetPath::PathTurnES) pathMover()->ease = attrSetPath.easyNew;
  SetPath(attrSetPath.newPath, 0);
  ExtensionMethods::Delay(*this, attrSetPath.delaySetPath, [this] { BindWaypointActions(); });
}

void BaseEnemyAI::BindWaypointActions() {
  for (const DataActionSetPath& action : attrSetPath.dataAction) {
    // The action is captured by copy, so the listener does not depend on attrSetPath later.
    pathMover()->AtPoint(action.point).Add(this, [this, action] { ActAtWaypoint(action); });
  }
}

void BaseEnemyAI::ActAtWaypoint(const DataActionSetPath& action) {
  // The flags add up: 10 is 2 + 8, which changes the speed and starts the gun without a pause.
  if (action.actionSetPath & DataActionSetPath::SpeedChange) {
    auto change = [this, speed = action.dataSpeed.x] { pathMover()->ChangeSpeed(speed); };
    ExtensionMethods::Delay(*this, std::max(action.dataSpeed.y, 0.f), change);
  }
  if (action.actionSetPath & DataActionSetPath::PauseMove) pathMover()->Pause(action.delayPauseMove.x);
  if (action.actionSetPath & DataActionSetPath::Shotting) ShootAfter(action.delayPauseMove.y);
}

// ---- the gun and other actions

void BaseEnemyAI::ShootAfter(float seconds) {
  ExtensionMethods::Delay(*this, std::max(seconds, 0.f), [this] { StartShotingGun(); });
}

void BaseEnemyAI::StartShotingGun() {
  if (zelbShotCtrl) zelbShotCtrl->StartShotRoutine();
}

void BaseEnemyAI::StopShotingGun() {
  if (zelbShotCtrl) zelbShotCtrl->StopShotRoutine();
}

void BaseEnemyAI::SpawnItem() {
  if (extraA.itemObj) Pool::Named(Const::itemPoolName)->Take(extraA.itemObj, {position()});
}

void BaseEnemyAI::DebugTest(std::string text) { Log::Error(text); }

// ---- hits and death

void BaseEnemyAI::OnTakeDamage(int) {
  if (!spriteEnemy) return;
  ColourTo(spriteEnemy, spriteColorChange, timeChangeColor).OwnedBy(this).Then([this] { spriteEnemy->SetColour({}); });
}

// The cause is DeadZone, so the gem, the score and the deadEvent of a player's kill do not follow.
void BaseEnemyAI::ForceDie() {
  Fu::SpawnExplosion(dieExplosion, position());
  Die(EnemyKilledBy::DeadZone);
}

void BaseEnemyAI::DataOldEnemy() {
  flight_.Stop();
  tweenGoTPointSeq.End();
  pathMover()->speed = tempSpeedEnemy;
}

void BaseEnemyAI::Die(EnemyKilledBy type) {
  DataOldEnemy();
  // Asked before BaseEnemy::Die, which returns the enemy to its pool. A repeated call then finds
  // it returned and leaves no second gem.
  if (type == EnemyKilledBy::Player && Pool::Named(Const::enemyPoolName)->IsOut(&object())) {
    Pool::Named(Const::itemPoolName)->Take("items/Gem", {position()});
  }
  BaseEnemy::Die(type);
}

void ScriptedEnemyCollision::ShowHit() {
  // Passes 0 because the call is wanted only for the flash, and BaseEnemyAI ignores the number.
  enemyObj->OnTakeDamage(0);
  SoundManager::SoundBullet_Enemy();
}
