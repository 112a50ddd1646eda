#pragma once
#include <vector>

#include "engine/draw/beam.h"
#include "engine/draw/particles.h"
#include "engine/ui/tweens.h"

// The turning mount of one beam of the laser gun.
class LaserGunAirCraftElement : public Behaviour {
 public:
  void RotateLaser();
  // Stops the sweep and returns to the rest angle.
  void FinishLaser();

  FIELDS(tweenRotation, laserPositionFrom, laserPositionTo)

 private:
  TweenRotation& Sweep() const { return *(tweenRotation ? tweenRotation : Get<TweenRotation>()); }

  Ref<TweenRotation> tweenRotation;                  // by default the one on the same object
  float laserPositionFrom = 0, laserPositionTo = 0;  // its angle at rest, and where the sweep ends
};

// The laser that a pick-up lends the ship: after a short warm-up its beams sweep the sky for four seconds.
class LaserGunAirCraft : public Behaviour {
 public:
  int mainWeaponPower = 0;  // the damage of each hit that a beam reports

  // Starts a burst; a running one starts over.
  void StartShootLaser();
  // Switches everything off at once.
  void StopShootLaserWhenDie();
  // Ends the burst early.
  void FinishTweenShootLaser() { Start(FadeOut()); }

  void OnCreated() override;

  FIELDS(spriteBasedLaserList, laserGunAirCraftElements, effectLaser)
  OPERATIONS(FinishTweenShootLaser)

 private:
  Routine Burst();
  Routine FadeOut();
  void SwitchOff();
  void LaserOnOnLaserHitTriggered(Contacts::Hit hitInfo);

  std::vector<Ref<LaserBeam>> spriteBasedLaserList;
  std::vector<Ref<LaserGunAirCraftElement>> laserGunAirCraftElements;
  Ref<Particles> effectLaser;
};
