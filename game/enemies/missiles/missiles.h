#pragma once
#include "game/enemies/missiles/seeker.h"

enum class TypeMissile { PlayerMissile, EnemyMissile, Boss2Missile };

// A homing missile of the player, an enemy or a boss; its template says which. The player's takes the first enemy in
// the play area, an enemy's follows the ship for a while, and the second boss's follows it until its fuse runs out.
class MissileHommingCtrl : public Seeker {
 public:
  TypeMissile typeMissile = TypeMissile::PlayerMissile;
  float timeDelayMissileExplosionMin = 128, timeDelayMissileExplosionMax = 188;  // the fuse, in hundredths of a second

  void FindTarget() override;
  // The first enemy or boss part in the play area, not the nearest; missing when there is none.
  static Ref<SceneObject> FindNewEnemy();

  void OnCreated() override;
  void OnEnabled() override;

  FIELDS_AND(Seeker, typeMissile, timeDelayMissileExplosionMin, timeDelayMissileExplosionMax)

 protected:
  float Pace() const override { return typeMissile == TypeMissile::PlayerMissile ? GetTimeSphereOfObj() : 1; }

 private:
  Routine FindEnemy();
  Routine FindPlayer();
  Routine MissileBoss2FindPlayer();

  Ref<SceneObject> playerTarget;
  float timeDelayBoss2MissileExplosion = 0;  // drawn once; a reused missile keeps it
};

// A bug that chases the ship for `timeFollow` seconds, then stops and explodes.
class BulletBlastBugControll : public Seeker {
 public:
  float timeExplosive = 0;  // seconds from the explosion to its return to the pool
  Template particleExplosive;

  void FindTarget() override { Start(FindPlayer()); }

  FIELDS_AND(Seeker, timeExplosive, particleExplosive)

 protected:
  // It waits where it is for a ship that has become inactive.
  void LoseTarget() override {}

 private:
  Routine FindPlayer();
};

// The patterns with which enemies launch them.
class CtrlMissile : public SeekerShot<ZelbBaseShot> {};
class CtrMissibleBlastBug : public SeekerShot<ZelbBaseShot> {};
