#pragma once
#include <vector>

#include "engine/draw/animator.h"
#include "game/enemies/base_enemy.h"

// The kit's sample enemies. A level binds their operations as actions: see content/samples/templates/kit.

namespace Zorvik::Demo {

// Its first property turns its path clockwise, in degrees.
class Asteroid : public BaseEnemy {
 public:
  void SetPath(const Template& path, int framePauseAfterSetPath) override;
  // Pauses for up to so many seconds, so that those that come together spread.
  void DelayRandom(float time);
  OPERATIONS(DelayRandom)
};

class Enemy1 : public BaseEnemy {
 public:
  Ref<Animator> anim;
  bool syncAnimation = true;  // enemies that came together move alike

  void OnFirstFrame() override;
  void RestartAnimator() override;
  // Counts as killed by the player.
  void ForceRemove() override;

  void PrintStart() { Print(" start"); }
  void PrintIndex() { Print(" index: "); }
  void PrintDie() { Print(" die"); }
  void LookDown();
  void DropItem(const Template& item);

  FIELDS_AND(BaseEnemy, anim, syncAnimation)
  OPERATIONS(PrintStart, PrintIndex, PrintDie, LookDown, DropItem)

 private:
  void Print(const char* what) const;
};

// Comes in the on-demand turn "Baby", which it can start anew.
class BabyEnemy : public Enemy1 {
 public:
  float delay = 0.5f;  // seconds
  void RestartTurn();
  FIELDS_AND(Enemy1, delay)
  OPERATIONS_AND(Enemy1, RestartTurn)
};

// Flies in a circle: to the left with a negative first property, to the right with another one.
class Enemy2 : public BaseEnemy {
 public:
  void MoveCircle();
  void GoAway();
  OPERATIONS(MoveCircle, GoAway)

 private:
  Routine Circle(float sense);
  Vec2 dir;
};

// Flies along one of its own paths, and from its end to the place that its two properties name.
class Enemy3 : public BaseEnemy {
 public:
  std::vector<Template> listPath;
  void Restart() override;
  FIELDS_AND(BaseEnemy, listPath)

 private:
  void FlyToPlace();
};

}  // namespace Zorvik::Demo
