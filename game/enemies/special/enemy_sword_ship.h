#pragma once
#include <vector>

#include "engine/draw/animator.h"
#include "engine/draw/line.h"
#include "engine/draw/particles.h"
#include "engine/world/collider.h"
#include "game/enemies/ship_finder.h"

class EnemyAction2017;
class EnemySwordShipController;

// The zone around a sword ship. While it is armed, a shot of the player that enters it makes the ship dodge.
class EnemySwordShipArea : public Behaviour {
 public:
  bool isBlink = false;  // armed: 3 s into a life, and again after each attack and dodge
  float timeReset = 3;   // seconds in which no shot is noticed after a dodge

  void OnEnabled() override;
  void OnContact(Collider& other) override;

  FIELDS(timeReset)

 private:
  Routine Rest();
};

// The sword ship. It stops, turns to the ship, lunges at where that was, sometimes twice, and glides back. Between
// attacks it dodges shots by jumping to one of its points.
class EnemySwordShipController : public Behaviour {
 public:
  Ref<EnemySwordShipArea> shipArea;
  Ref<BoxCollider> boxCollider2D;  // deadly during a lunge
  Ref<Line> wayBack;               // warns of the glide back, which is as deadly as the lunge
  Ref<Particles> effectBlink;
  Ref<Animator> animEnemy;
  float speedLookAt = 8;
  float normalSpeed = 6;
  float timeLookPlayer = 1, speedReturn = 1;  // seconds of turning to the ship, and of the glide back
  std::vector<Vec2> listPoint;                // where it dodges to from the left, then from the right

  void OnEnabled() override;

  void SwordBladeActionLoop(float timeLoop);
  void Blink();

  FIELDS(shipArea, boxCollider2D, wayBack, effectBlink, animEnemy, speedLookAt, normalSpeed, timeLookPlayer,
         speedReturn, listPoint)
  OPERATIONS(SwordBladeActionLoop)

 private:
  static constexpr float kFirstSpeedAdd = 12, kLaterSpeedAdd = 6;

  Routine StartSwordBladeAction();
  Routine Attack();
  Routine SwordBladeStep1();  // turns to the ship
  Routine SwordBladeStep2();  // aims, then lunges
  Routine Change_Atk_To_Idle(Vec2 home);
  Routine Dodge();
  Vec2 GetPointBlink(Vec2 from) const;
  void FlyOn();

  Ref<EnemyAction2017> enemyActionIns;
  ShipFinder playerTrans;
  float timeLoop = 0;               // 0 until the level starts the attacks
  float speedAdd = kFirstSpeedAdd;  // times normalSpeed; it grows during a lunge
};
