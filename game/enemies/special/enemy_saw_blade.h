#pragma once
#include "engine/draw/animator.h"
#include "game/enemies/ship_finder.h"

// The saw-blade enemy. A second into its life it leaves its path and drifts the way it faces; whenever the ship is near
// it homes in on it, ever faster.
class EnemyAction_308LuoiCua : public Behaviour {
 public:
  Ref<Animator> animEnemy;
  float normalSpeed = 2.5f;

  void OnEnabled() override { Start(StartFindPlayerAction()); }

  FIELDS(animEnemy, normalSpeed)

 private:
  Routine StartFindPlayerAction();
  Routine FollowTarget();
  // The ship, while it is within range and not respawning.
  Ref<SceneObject> Prey();

  ShipFinder playerTrans;
};
