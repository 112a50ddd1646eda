#pragma once
#include "engine/object/behaviour.h"
#include "engine/object/template.h"

// A missile that swings out along a curve and then flies straight on. In spite of its name it seeks nothing. It
// returns to its pool when it meets an enemy or the edge of the play area.
class BulletHomingController : public Behaviour {
 public:
  // The curve runs from `posSt` to `posSt + distancePos` and bends toward the point `dir`.
  void SetupSpeedAndDuration(float speedFire, float durationBezier, Vec2 posSt, Vec2 distancePos, Vec2 dir);
  // Leaves the curve now.
  void ResetMissile();
  // Entry points for scenes, without effect.
  void AcceptSeekTarget() {}
  void DeclineSeekTarget() {}
  void MovePanapol() {}

  OPERATIONS(ResetMissile, AcceptSeekTarget, DeclineSeekTarget, MovePanapol)

  void OnFrame() override;
  void OnContact(Collider& other) override;

 private:
  void Fire();

  float speedMovement = 0;  // the impulse at the end of the curve
  float duration = 1.1f, currentDuration = 0;
  Vec2 startPos, _directMotion, endPos;
};

// Launches such missiles at a fixed interval for as long as the player's craft is active.
class GunMissileHoming : public Behaviour {
 public:
  Ref<SceneObject> playerIns;
  Template nameMissile;
  Vec2 directMotion, distancePos;  // the curve's control point and its end, seen from the gun
  float durationMoveFirst = 1, speedMoveFire = 6, timeLoop = 0.5f;

  void StartShootMissile() { Start(ShootMissiles()); }
  void StopShootMissile() { StopRoutines(); }
  void FireMissile();
  // Entry points for scenes, without effect.
  void ActiveAutoFire() {}
  void DeactiveAutoFire() {}
  void SetupValueFromShop() {}

  FIELDS(playerIns, nameMissile, directMotion, distancePos, durationMoveFirst, speedMoveFire, timeLoop)
  OPERATIONS(StartShootMissile, StopShootMissile, FireMissile, ActiveAutoFire, DeactiveAutoFire, SetupValueFromShop)

 private:
  Routine ShootMissiles();
};
