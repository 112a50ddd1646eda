#pragma once
#include <vector>

#include "engine/world/path_mover.h"
#include "engine/world/pool.h"
#include "game/enemies/enemy_collision.h"
#include "game/enemies/patterns/zelb_shot.h"

class SnakeSphereControl;

// One segment of a snake, on an object below the head; the head itself carries the first one. A segment with a path
// mover of its own also flies the head's paths.
class TailController : public Behaviour {
 public:
  std::vector<Ref<ZelbShotCtrl>> gun;

  void ChangToPathLoop(Ref<Path> path);
  void PauseWithHead(bool isHeadPause);
  void TailShoot();
  // Leaves the snake, which closes the gap.
  void Die();

  FIELDS(gun)
  OPERATIONS(TailShoot, Die)

 private:
  friend class SnakeSphereControl;
  Place place_;  // in the world, since the head's moves and turns must not carry it along
};

// The hit box of a segment. It has hit points of its own, and breaking it only shortens the snake.
class TailCollision : public EnemyPartCollision {
 public:
  int hp = 100;
  FIELDS_AND(EnemyCollision, hp)

 protected:
  int FullHitPoints() const override { return hp; }
  void Break(bool fromServer) override;
};

// The head of a snake, a generic enemy. Each segment is drawn after the one before it. All fall with the head, and
// all are back in its next life.
class SnakeSphereControl : public Behaviour, public Pooled {
 public:
  std::vector<Ref<TailController>> tails;  // the head's own first
  float minDistance = 0.25f, speed = 1;    // a segment closes speed * 1.2 / minDistance of its gap in a second
  float rotationSpeed = 50;
  float spaceTail = 1;  // the gap that is left while the head pauses
  float timeDelayShootBetween = 0.5f;

  void OnCreated() override { allTails_ = tails; }
  void OnEnabled() override;
  void OnLateFrame() override;
  void OnDespawned() override;

  // Starts the head's path again, for each segment a frame later.
  Routine MoveHead();
  void ChangeToPathLoop();
  // The segments halt and, after a delay, fire.
  void PauseAndShoot();
  void ResumeMove() { SetPaused(false); }

  FIELDS(tails, minDistance, speed, rotationSpeed, spaceTail, timeDelayShootBetween)
  OPERATIONS(MoveHead, ChangeToPathLoop, PauseAndShoot, ResumeMove)

 private:
  void SetPaused(bool paused);
  float GapBefore(size_t segment) const;

  std::vector<Ref<TailController>> allTails_;
  bool headIsPauseMove = false;
};
