#pragma once
#include "engine/draw/sprite.h"
#include "engine/time/tween.h"
#include "engine/world/collider.h"
#include "game/enemies/base_enemy.h"
#include "game/enemies/patterns/zelb_shot.h"

// Enemies of several parts: a body that can't be shot down, and the guns on it, which can. BattleshipAsTurn spawns
// them.

namespace Zorvik::Demo {

class GunTurret;

class Battleship : public BaseEnemy {
 public:
  RefList<GunTurret> allGun;  // those that live
  bool DieWhenAllGunDie = false;
  float DieDelay = 2;  // seconds after the last gun

  void Restart() override;
  void ForceRemove() override;
  // A gun calls it once it has left `allGun`.
  virtual void OnGunDie();

  FIELDS_AND(BaseEnemy, DieWhenAllGunDie, DieDelay)
};

class GunTurret : public BaseEnemy {
 public:
  Ref<Battleship> battleshipBody;
  Vec2 offsetToBody;  // in the body's space
  bool IsRunning = false;
  bool startShotOnRestart = true, LookAtPlayer = true;
  Ref<ZelbShotCtrl> _shotCtrl;

  void OnLateFrame() override;
  void Restart() override;
  using BaseEnemy::Die;
  void Die(EnemyKilledBy type) override;
  void ForceRemove() override;

  FIELDS_AND(BaseEnemy, startShotOnRestart, LookAtPlayer, _shotCtrl)

 protected:
  // The explosion rides on the body.
  void Explode() override;
};

// A gun that launches enemies instead of bullets, in the on-demand turn "FreeTurn1".
class BattleshipSpawnPoint : public GunTurret {
 public:
  void Restart() override;
  void StartSpawnEnemy();
  OPERATIONS(StartSpawnEnemy)
};

// A gun that stays hidden until as many guns have died as its first property says.
class GunDemo1 : public GunTurret {
 public:
  int CountToShow() const { return _countToShow; }
  void SetCountToShow(int count);

  void OnCreated() override;
  virtual void ShowUp() { SetShown(true); }
  virtual void Hide() { SetShown(false); }
  void Restart() override;

  OPERATIONS(ShowUp, Hide)

 private:
  void SetShown(bool shown);

  int _countToShow = 1;
  Ref<Sprite> myRenderer;
  Ref<Collider> myCollider;
};

class BossDemo1 : public Battleship {
 public:
  float speed = 2, radius = 4;

  void OnGunDie() override;
  // From side to side.
  void MovePatrol();
  // Anywhere within the radius of where it is now.
  void MoveRandom();
  void SpawnBabyEnemy();
  Vec2 GetRandomTargetValue(Vec2 centre) const;

  FIELDS_AND(Battleship, speed, radius)
  OPERATIONS(MovePatrol, MoveRandom, SpawnBabyEnemy)

 private:
  Routine Wander();
  // Ends the movement that runs.
  void Halt();

  Vec2 stopPathPosition;
  Tween patrol_;
  RoutineHandle wandering_;
};

}  // namespace Zorvik::Demo
