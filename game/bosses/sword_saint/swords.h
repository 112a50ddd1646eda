#pragma once
#include <vector>

#include "engine/draw/animator.h"
#include "engine/ui/tweens.h"
#include "game/enemies/patterns/zelb_shot.h"
#include "game/enemies/ship_finder.h"

// The weapons of the Sword Saint's normal lists. All but the stab are made from templates and end their attack when
// they are hidden. Most take the boss's phase, and have a form for 0, for 1, and for 2 and above.

class BossSwordSaintAnimController;
class BossSwordSaintLockSwordElement;
class BossSwordSaintWindThrushElement;

// The third hand: it reaches out and stabs at where the ship was 1.25 s after the call.
class BossSwordSaintComboSwordController : public Behaviour {
 public:
  void OnCreated() override;
  void OnFrame() override;

  void ComboSword() { Start(Stab()); }
  // Ends a stab at once.
  void Rest();

  FIELDS(element1, elementBlade, blade, animHand, mark)

 private:
  Routine Stab();
  void Idle();

  Ref<SceneObject> element1, elementBlade, blade;  // the arm, the blade's holder on it, and the blade
  Ref<Animator> animHand;
  Template mark;  // an effect that shows where the blade will land
  Vec2 origiPositionElement1, origiPositionElementBlade;
  bool isLockPlayer = false;  // the holder turns to the ship
  ShipFinder ship_;
};

// A turning ring of blades rides on the ship for a while, then stands still and strikes.
class BossSwordSaintLockSwordController : public Behaviour {
 public:
  void OnDisabled() override { isLockPlayer = false; }
  void OnLateFrame() override;

  void AttackPlayer(int phase);

  FIELDS(timeStart, timeEnd, effect)

 private:
  friend BossSwordSaintLockSwordElement;
  Routine Lock(int phase);

  float timeStart = 1, timeEnd = 1;  // the range of the lock's length
  Template effect;                   // where blades meet
  bool isLockPlayer = false;
  ShipFinder ship_;
};

// A blade is lowered from the boss, spins and fires, and a second one is thrown to bounce about the screen. The end of
// the gun's list calls DeActiveObj.
class BossSwordSaintSpinSwordController : public Behaviour {
 public:
  void OnEnabled() override { swordSpin->SetLocalPosition({}); }

  void ShootBullet(int phase);
  void DeActiveObj();
  // The same, and the bouncing sword vanishes too.
  void Rest();

  FIELDS(gun, timeDelayShootMin, timeDelayShootMax, swordSpin, tweenRotation, bouncingSwordPrefab)
  OPERATIONS(DeActiveObj)

 private:
  Routine Lower();
  Routine Fire(int phase);

  Ref<ZelbShotCtrl> gun;
  float timeDelayShootMin = 0, timeDelayShootMax = 0;
  Ref<SceneObject> swordSpin;
  Ref<TweenRotation> tweenRotation;
  Template bouncingSwordPrefab;
  Ref<SceneObject> bouncingSword_;
};

// Swords swing to and fro along the top of the screen and rain bullets.
class BossSwordSaintWindThrushController : public Behaviour {
 public:
  void WindThrushAction(int phase) { Start(StartWindThrushAction(phase)); }
  void OnDisabled() override;

  FIELDS(timeStart, timeEnd, timeBetween)

 private:
  Routine StartWindThrushAction(int phase);

  float timeStart = 1, timeEnd = 1;  // the range of the time until a sword fires
  float timeBetween = 1;             // from one sword to the next
};
