/*
 * Gives an enemy its hit points, its path and the actions that a level binds, and takes it out of
 * play again. Restart readies a pooled enemy and drops the listeners of its last life, so
 * SetPathAndAction has to come after it. There the path is set before the actions, because path
 * triggers are placed by counting the points of the path now flown. A death goes through Die to
 * LeaveLevel, which tells the turn and the level and gives the path and the enemy back to their
 * pools.
 */
#include "game/enemies/base_enemy.h"

#include <algorithm>

#include "engine/device/log.h"
#include "game/frame/const.h"
#include "game/frame/extension_methods.h"
#include "game/frame/fu.h"
#include "game/frame/mode_rules.h"
#include "game/levels/waves/coop_enemies.h"
#include "game/levels/waves/level_manager.h"
#include "game/levels/waves/turn_manager.h"

namespace Zorvik {
namespace {

// The order is that of PointAndAction::listType, because SetAction turns the position of a text in
// that list into one of these values.
enum Trigger { kPoint, kStarted, kDead, kEveryPoint, kAfterIndex, kBeforeLast, kTimeOut, kAfterTime };

}  // namespace

// Types are compared with these texts exactly, so a changed word no longer matches the levels that
// hold the old one.
const std::vector<std::string> PointAndAction::listType = {
    "Point = X",         "Started",
    "Dead by player",    "Point mod X = 0, Point != 0",
    "Point = Index + X", "Point = LastPoint - Index + X",
    "Time Out",          "After X Millisecond",
};

bool PointAndAction::HideX() const {
  return type == listType[kStarted] || type == listType[kDead] || type == listType[kTimeOut];
}

void BaseEnemy::OnEnabled() {
  // Only an empty reference is filled, so a hit box set in the enemy's fields is kept.
  if (!enemyCollisionBase) enemyCollisionBase = Get<EnemyCollisionBase>();
}

void BaseEnemy::OnFrame() {
  // std::exchange clears each flag as it is read, so a report is applied once. A reported death is
  // dealt as damage equal to all the remaining hit points.
  if (std::exchange(isDie_, false)) enemyCollisionBase->TakeDamage(currentHP, true);
  if (std::exchange(isHp_, false)) enemyCollisionBase->TakeDamage(hpFromServer_, true);
}

Ref<PathMover> BaseEnemy::pathMover() {
  if (!pathMover_) pathMover_ = Get<PathMover>();
  return pathMover_;
}

// ---- actions along its path

std::vector<std::string> BaseEnemy::GetListActionName() const {
  std::vector<std::string> names;
  // A template's own actions come first here and in GetActionByName, so there they win over
  // inherited ones of the same name.
  for (const auto* actions : {&moreActions, &m_Action}) {
    for (const EnemyAction& each : *actions) names.push_back(each.displayName);
  }
  return names;
}

// The pointer leads into one of the two vectors, and the listeners that SetAction adds keep using
// it. Neither vector may be resized while such listeners exist.
Event<>* BaseEnemy::GetActionByName(const std::string& name) {
  for (auto* actions : {&moreActions, &m_Action}) {
    auto found = std::ranges::find(*actions, name, &EnemyAction::displayName);
    if (found != actions->end()) return &found->action;
  }
  return nullptr;
}

void BaseEnemy::SetPathAndAction(const Template& path, const std::vector<PointAndAction>& pointAndAction,
                                 int framePauseAfterSetPath) {
  // Without a path the enemy keeps the one it has, and the actions are bound to that.
  if (path) SetPath(path, framePauseAfterSetPath);
  for (const PointAndAction& each : pointAndAction) SetAction(each.type, each.x, each.actionName);
}

void BaseEnemy::SetPath(const Template& path, int framePauseAfterSetPath) {
  newPathTransform = Pool::Named(Const::pathPool)->Take(path, {position(), path.Example()->angle()});
  pathMover()->SetPath(newPathTransform->Get<Path>());
  pathMover()->brake = 1;  // it may have been paused when it last returned to the pool
  if (object().activeInTree()) Start(PauseAndResumeMoveAfterFrame(framePauseAfterSetPath));
}

Routine BaseEnemy::PauseAndResumeMoveAfterFrame(int frame) {
  // Below 1 the mover is never held and the animator is not restarted; with 3 the mover stands
  // still for three frames.
  if (frame < 1) co_return;
  pathMover()->brake = 0;
  for (int i = 0; i < frame; ++i) co_await NextFrame();
  pathMover()->brake = 1;
  RestartAnimator();
}

void BaseEnemy::AtPoint(int point, const std::string& what, Event<>& action) {
  // Valid points run from 0 to pointCount() - 1. On a path of 5 points, an index of 3 and an X of
  // 2 ask for point 5, which is logged and not bound.
  if (point < 0 || point >= pathMover()->pointCount()) {
    return Log::Error(ID + ": \"" + what + "\" misses its path of " + std::to_string(pathMover()->pointCount()) +
                      " points");
  }
  pathMover()->AtPoint(point).Add(this, [&action] { action(); });
}

void BaseEnemy::SetAction(const std::string& type, int x, const std::string& actionName) {
  Event<>* found = GetActionByName(actionName);
  if (!found) return Log::Error("Không thấy action với tên: " + actionName);
  Event<>& action = *found;
  auto run = [&action] { action(); };
  // This is -1 without a mover or points, so the loop for kEveryPoint then has no rounds.
  int last = pathMover() ? pathMover()->pointCount() - 1 : -1;
  switch (std::find(PointAndAction::listType.begin(), PointAndAction::listType.end(), type) -
          PointAndAction::listType.begin()) {
    // An X off the path moves to its nearer end: with 6 points, 9 binds point 5 and -2 binds point
    // 0. The inner max keeps the upper bound of the clamp from falling below the lower one.
    case kPoint: return AtPoint(std::clamp(x, 0, std::max(last, 0)), type, action);
    // Runs at once, inside the call that binds it.
    case kStarted: return run();
    case kDead: return void(deadEvent.Add(this, run));
    case kEveryPoint:
      // With a step of 0 the loop below would not end.
      if (x < 1) return Log::Error(ID + ": \"" + type + "\" needs an X of at least 1");
      // Starts at x and so leaves out point 0: with last = 7 and x = 3 it binds points 3 and 6.
      for (int point = x; point <= last; point += x) AtPoint(point, type, action);
      return;
    case kAfterIndex: return AtPoint(x + index, type, action);
    // Enemies with a higher index act earlier on the path: with last = 9 and x = 0, index 0 gets
    // point 9 and index 2 gets point 7.
    case kBeforeLast: return AtPoint(last - index + x, type, action);
    case kTimeOut: return void(forceRemoveEvent.Add(this, run));
    default:  // whole seconds, because the levels are tuned to that
      // The integer division drops the rest: 2700 waits 2 seconds, 999 waits 0. A negative X binds
      // nothing.
      if (x >= 0) ExtensionMethods::Delay(*this, float(x / 1000), run);
  }
}

void BaseEnemy::ForceRemove() {
  isRemoved = true;
  forceRemoveEvent();
}

// ---- life and death

void BaseEnemy::Restart() {
  currentHP = maxHP;
  // Only currentHP gets the substitute; maxHP stays as it is.
  if (maxHP < 1) {
    Log::Error("Máu enemy <= 0, tự gán = 5");
    currentHP = 5;
  }
  // In a pair match the enemy takes over the hit points known for its uid, so uid has to be set
  // before this call. The clamp keeps them between 0 and the full value.
  if (ModeRules::Now().isPair) {
    auto known = CoopEnemies::dictionaryCurrentHPEnemy.find(uid);
    if (known != CoopEnemies::dictionaryCurrentHPEnemy.end()) currentHP = std::clamp(known->second, 0, currentHP);
  }
  isRemoved = fxDie = isDie_ = isHp_ = false;
  LevelManager::aliveEnemy.Add(this);
  LevelManager::OnEnemySpawned(ID);
  // A reused enemy would otherwise run the actions of its last life as well as the new ones.
  forceRemoveEvent.RemoveAll();
  deadEvent.RemoveAll();
  if (pathMover()) pathMover()->RemoveListeners();
}

void BaseEnemy::OnTakeDamage(int damage) {
  currentHP -= damage;
  if (currentHP <= 0) Die(EnemyKilledBy::Player);
}

void BaseEnemy::Die(EnemyKilledBy type) {
  if (ModeRules::Now().isPair) CoopEnemies::TellDeath(*this);
  LeaveLevel(type);
}

void BaseEnemy::Explode() { Fu::SpawnExplosion(dieExplosion, position()); }

// Tells the turn first, which may start the next wave inside this call, before the score and the drops.
void BaseEnemy::LeaveLevel(EnemyKilledBy type) {
  // Without this test a second death would lower the turn's count twice.
  if (!Pool::Named(Const::enemyPoolName)->IsOut(&object())) return;
  Ref<TurnManager> turn = parent() ? parent()->Get<TurnManager>() : nullptr;
  if (turn) turn->SetEnemyRemain(turn->enemyRemain() - 1);
  Explode();
  if (type == EnemyKilledBy::Player) {
    LevelManager::OnEnemyDie(ID, score);
    Guarded(ID.c_str(), [this] { deadEvent(); });
  }
  // The member is emptied as the copy goes back, so the enemy keeps no reference to a path that
  // may be handed out again.
  Pool::Named(Const::pathPool)->GiveBack(std::exchange(newPathTransform, {}));
  if (pathMover()) pathMover()->Stop();
  // The parent, the position and the listeners are used above, so the enemy goes back only after
  // them.
  Pool::Named(Const::enemyPoolName)->GiveBack(&object());
  LevelManager::aliveEnemy.Remove(this);
}

}  // namespace Zorvik
