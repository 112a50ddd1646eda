#pragma once
#include <vector>

#include "engine/draw/animator.h"
#include "engine/draw/line.h"
#include "engine/draw/particles.h"
#include "engine/ui/tweens.h"
#include "engine/world/collider.h"
#include "game/enemies/ship_finder.h"

class EnemyAction2017;

// A straight cut across the play area, in world coordinates.
struct EyeSlash {
  Vec2 startPoint, endPoint;
};

// The warning line of a slash. It hides itself a moment after it is shown.
class EnemySlashingSignElement : public Behaviour {
 public:
  void OnEnabled() override { Start(Warning()); }

 private:
  Routine Warning();
};

// One blade of the slashing eye: it sweeps along a slash while a hit line on that slash kills the ship.
class EnemySlashingElement : public Behaviour {
 public:
  Ref<SceneObject> blade;  // what sweeps, with its trail
  Ref<Line> sign;
  Ref<EdgeCollider> edgeCollider;

  void OnDisabled() override;
  void ShowWarning(const EyeSlash& slash);
  void SlashingBlade(const EyeSlash& slash);

  FIELDS(blade, sign, edgeCollider)

 private:
  Routine StartActiveBlade(EyeSlash slash);

  RoutineHandle strike_;
};

// The slashing eye. It stops for good, plans rows of slashes, shows them row by row as warnings, then strikes them in
// the same order. Two slashes of each row cross where the ship was when the attack was planned.
class EnemySlashingEyeController : public Behaviour {
 public:
  using Point = EyeSlash;

  float timeDelay = 0.6f;  // seconds between two rows
  int numberSlashing = 2;  // in a row, each with a blade of its own
  int numberAction = 2;    // rows of one attack
  std::vector<Ref<EnemySlashingElement>> enemySlashingElements;
  Ref<Particles> effectEye;
  Ref<Animator> animEye;
  std::vector<Ref<TweenScale>> tweenScaleChild;  // what shrinks in Dead

  void OnEnabled() override;
  void OnDisabled() override;

  void StartActionLoop(float timeLoop);
  // Shrinks away, which counts as the player's kill.
  Routine Dead();
  void ScaleEnemy() { effectEye->Play(); }

  FIELDS(timeDelay, numberSlashing, numberAction, enemySlashingElements, effectEye, animEye, tweenScaleChild)
  OPERATIONS(StartActionLoop, Dead, ScaleEnemy)

 private:
  Routine SlashingAction();
  void Plan();
  // Hands each slash of the plan to its blade, a row at a time.
  Routine RowByRow(void (EnemySlashingElement::*act)(const EyeSlash&));

  ShipFinder player;
  std::vector<std::vector<Point>> listPoint;
  int count = 0;  // slashes planned so far, in all lives; a random one is upright if this is odd, else level
  std::vector<Vec2> normalScaleChild;
};
