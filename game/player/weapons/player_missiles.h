#pragma once
#include "game/enemies/missiles/seeker.h"
#include "game/player/weapons/vexnor_patterns.h"

// The pattern that launches one homing missile of the player's craft.
class CtrlMissilePlayer : public SeekerShot<VexnorShootSetData> {
 public:
  void Shot() override;
};

// The heat missile that a pick-up lends. It pops out of the ship, hovers, and then hunts the enemy it was given.
// Whenever it has no target it takes a random enemy in the play area.
class MissileFindAllEnemy : public Seeker {
 public:
  void FindTarget(Ref<SceneObject> enemy) { Start(FindEnemy(enemy)); }
  void FindTarget() override { FindTarget({}); }

 protected:
  float Pace() const override { return GetTimeSphereOfObj(); }
  Ref<SceneObject> Reacquire() override;

 private:
  Routine FindEnemy(Ref<SceneObject> enemy);
};

// The pattern of the heat missiles: `m_bulletNum` of them, one after the other, dealt out in turn to the enemies that
// are in the play area when the volley begins.
class CtrMissileFindAllEnemy : public ZelbBaseShot {
 public:
  float timeNextMissile = 0.2f;

  void Shot() override;

  FIELDS_AND(ZelbBaseShot, timeNextMissile)

 protected:
  bool Aim(int, ZelbFlight&) override { return false; }

 private:
  Routine LaunchAll();
  void LaunchAt(Ref<SceneObject> enemy);

  int numMissileShoted = 0;  // an interrupted volley leaves its count to the next one
};
