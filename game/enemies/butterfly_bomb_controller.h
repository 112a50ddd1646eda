/*
 * Declares an enemy behaviour that StartFindPlayerAction sets off and that then runs by itself
 * through a timed aim, a dive moved frame by frame and a delayed explosion.
 */
#pragma once
#include "engine/object/behaviour.h"
#include "engine/object/template.h"

class EnemyAction2017;

// A kamikaze: it locks on to the place where the ship is, dives there and explodes.
class ButterflyBombController : public Behaviour {
 public:
  void OnEnabled() override;
  void OnDisabled() override;
  void OnFrame() override;

  void StartFindPlayerAction() { Start(FindPlayer()); }
  void FollowTarget(Vec2 target, float distance, float normalSpeed);
  void AttackStep2() { Start(Explode()); }

  float timeBomb = 0.75f;
  float speedLookAt = 3;
  float normalSpeed = 4;
  Template effect;
  FIELDS(timeBomb, speedLookAt, normalSpeed, effect)
  OPERATIONS(StartFindPlayerAction)

 private:
  Routine FindPlayer();
  Routine Explode();
  void Trigger(const char* name);

  Ref<SceneObject> playerTrans;
  Ref<EnemyAction2017> enemyActionIns;
  Vec2 playerPositionCache;
  // Multiplies normalSpeed and grows during the dive; OnDisabled sets it back to 1.
  float speedAdd = 1;
  bool isLookAt = false, startFindPlayer = false;
};
