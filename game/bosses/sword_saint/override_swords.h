#pragma once
#include <vector>

#include "engine/draw/animator.h"
#include "engine/object/template.h"
#include "game/enemies/ship_finder.h"

// What fights in the Sword Saint's place during an override. Each ends its attack when it is hidden.

class BossSwordSlashingElement;
class BossSwordSaintGunSwordElement;

class AnimBigEyeController : public Behaviour {
 public:
  void Attack_Step1() { Get<Animator>()->SetTrigger("isAttack"); }
};

// Draws rows of lines across the screen, two of each row through the ship. It warns of them row by row, and then a
// blade flies along each.
class BossSwordSlashingUltimate : public Behaviour {
 public:
  struct Point {
    Vec2 startPoint, endPoint;
    Ref<SceneObject> trace;  // shows the line from when it is drawn until its blade flies
  };

  int numberAction = 0;  // rows

  void StartAction(Ref<AnimBigEyeController> eye);
  void OnDisabled() override { Forget(); }

  FIELDS(timeDelay, numberSlashing, enemySlashingElements, tracePrefab)

 private:
  Routine SlashingAction(Ref<AnimBigEyeController> eye);
  Point DrawSlash(int slash, int aim);
  void Forget();

  float timeDelay = 1;     // seconds between two rows being drawn
  int numberSlashing = 1;  // lines in a row, at most one for each element
  std::vector<Ref<BossSwordSlashingElement>> enemySlashingElements;
  Template tracePrefab;  // carries a Line
  std::vector<std::vector<Point>> listPoint;
  int count = 0;  // lines so far; odd random ones run down, even ones across
  Point last_;
  ShipFinder ship_;
};

// Volleys of swords that appear, turn to the ship, fire and vanish.
class BossSwordSaintGunSwordController : public Behaviour {
 public:
  int numberSword = 4;  // in a volley

  void OnFirstFrame() override;
  void OnDisabled() override;
  void StartShootBullet(Ref<AnimBigEyeController> eye) { Start(ShootBullet(eye)); }

  FIELDS(numberShoot, numberSword, timeLookPlayer, timeDelay)

 private:
  Routine ShootBullet(Ref<AnimBigEyeController> eye);
  Routine ShowSwords();
  std::vector<Ref<BossSwordSaintGunSwordElement>> Elements() const;

  int numberShoot = 1;  // volleys
  float timeLookPlayer = 1, timeDelay = 2;
};
