#pragma once
#include <string>
#include <vector>

#include "engine/object/event.h"
#include "engine/object/template.h"
#include "engine/world/path_mover.h"
#include "game/enemies/enemy_collision_base.h"

// Why an enemy died.
enum class EnemyKilledBy { Player, DeadZone, TimeOut, Server };

namespace Zorvik {

// Something an enemy can do, under the name by which a level calls it.
struct EnemyAction {
  std::string displayName;
  Event<> action;
  FIELDS(displayName, action)
};

// One line of a level: when this happens on the enemy's way, it does that.
struct PointAndAction {
  // What it can wait for; kinds with an X take a number.
  static const std::vector<std::string> listType;

  std::string type;
  int x = 0;
  std::string actionName;

  bool HideX() const;
  FIELDS(type, x, actionName)
};

// What every enemy and boss is made of: it has hit points, flies a copy of its turn's path, acts where the level says
// so, and when it dies counts itself off its turn and the level and goes back to its pool. One object lives many lives.
class BaseEnemy : public Behaviour {
 public:
  Ref<EnemyCollisionBase> enemyCollisionBase;  // its hit box, by default the one on its own object
  std::string ID;                              // its kind
  int uid = 0, index = 0;                      // given by its turn for each life
  int score = 0, maxHP = 0, currentHP = 0;
  Template dieExplosion;
  bool fxDie = false;                   // its death has been handled
  bool isRemoved = false;               // its turn's time is over
  Event<> deadEvent, forceRemoveEvent;  // killed by the player; its turn's time ran out
  std::vector<EnemyAction> m_Action;
  std::vector<float> properties;
  Ref<SceneObject> newPathTransform;  // its own copy of the path

  void OnEnabled() override;
  void OnFrame() override;

  Ref<PathMover> pathMover();
  std::vector<std::string> GetListActionName() const;
  // None when no action bears this name.
  Event<>* GetActionByName(const std::string& name);

  void SetPathAndAction(const Template& path, const std::vector<PointAndAction>& pointAndAction,
                        int framePauseAfterSetPath);
  void SetAction(const std::string& type, int x, const std::string& actionName);
  virtual void ForceRemove();
  // Begins a new life.
  virtual void Restart();
  virtual void Die(EnemyKilledBy type);
  void Die(int type) { Die(EnemyKilledBy(type)); }
  virtual void SetPath(const Template& path, int framePauseAfterSetPath);
  virtual void RestartAnimator() {}
  virtual void OnTakeDamage(int damage);

  // What the partner of a two-against-two match reports; it takes effect in the next frame.
  void SetDie() { isDie_ = true; }
  void SetHPFromServer(int damage) { hpFromServer_ = damage, isHp_ = true; }

  FIELDS(enemyCollisionBase, ID, score, maxHP, dieExplosion, m_Action, properties)

 private:
  // Enemies that came together leave one frame apart.
  Routine PauseAndResumeMoveAfterFrame(int frame);
  void AtPoint(int point, const std::string& what, Event<>& action);
  void LeaveLevel(EnemyKilledBy type);

  Ref<PathMover> pathMover_;
  bool isDie_ = false, isHp_ = false;
  int hpFromServer_ = 0;
};

}  // namespace Zorvik

using Zorvik::BaseEnemy;
using Zorvik::EnemyAction;
using Zorvik::PointAndAction;
