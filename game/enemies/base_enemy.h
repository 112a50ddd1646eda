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

// A level's instruction to an enemy: a trigger, such as a path point, and the action to run then.
struct PointAndAction {
  // The trigger types; those with an X take a number.
  static const std::vector<std::string> listType;

  std::string type;
  int x = 0;
  std::string actionName;

  bool HideX() const;
  FIELDS(type, x, actionName)
};

// The base of every enemy and boss. It has hit points, flies a copy of its turn's path, and runs the actions that the
// level binds. When it dies it tells its turn and the level, and returns to its pool for reuse.
class BaseEnemy : public Behaviour {
 public:
  Ref<EnemyCollisionBase> enemyCollisionBase;  // its hit box, by default the one on its own object
  std::string ID;                              // its kind
  int uid = 0, index = 0;                      // assigned by its turn at each spawn
  int score = 0, maxHP = 0, currentHP = 0;
  Template dieExplosion;
  bool fxDie = false;                   // its death has been handled
  bool isRemoved = false;               // its turn's time is over
  Event<> deadEvent, forceRemoveEvent;  // raised when the player kills it, and when its turn's time runs out
  std::vector<EnemyAction> m_Action;
  std::vector<EnemyAction> moreActions;  // a template's own, over those that it inherits in m_Action
  float partsEndure = 1;                 // times the hit points of parts that have their own
  std::vector<float> properties;
  Ref<SceneObject> newPathTransform;  // its own copy of the path

  void OnEnabled() override;
  void OnFrame() override;

  Ref<PathMover> pathMover();
  int HitPointsOfPart(int own) const { return int(float(own) * partsEndure); }
  std::vector<std::string> GetListActionName() const;
  // nullptr when no action has this name.
  Event<>* GetActionByName(const std::string& name);

  void SetPathAndAction(const Template& path, const std::vector<PointAndAction>& pointAndAction,
                        int framePauseAfterSetPath);
  void SetAction(const std::string& type, int x, const std::string& actionName);
  virtual void ForceRemove();
  // Resets the enemy when it is spawned from its pool.
  virtual void Restart();
  virtual void Die(EnemyKilledBy type);
  void Die(int type) { Die(EnemyKilledBy(type)); }
  virtual void SetPath(const Template& path, int framePauseAfterSetPath);
  virtual void RestartAnimator() {}
  virtual void OnTakeDamage(int damage);

  // Applies what the partner in a two-against-two match reports; it takes effect in the next frame.
  void SetDie() { isDie_ = true; }
  void SetHPFromServer(int damage) { hpFromServer_ = damage, isHp_ = true; }

  FIELDS(enemyCollisionBase, ID, score, maxHP, dieExplosion, m_Action, moreActions, partsEndure, properties)

 protected:
  // Tells its turn and the level of its death, and returns to the pool. Does nothing when it has already returned.
  void LeaveLevel(EnemyKilledBy type);
  virtual void Explode();

 private:
  // Staggers enemies that arrived together, so that they resume one frame apart.
  Routine PauseAndResumeMoveAfterFrame(int frame);
  void AtPoint(int point, const std::string& what, Event<>& action);

  Ref<PathMover> pathMover_;
  bool isDie_ = false, isHp_ = false;
  int hpFromServer_ = 0;
};

}  // namespace Zorvik

using Zorvik::BaseEnemy;
using Zorvik::EnemyAction;
using Zorvik::PointAndAction;
