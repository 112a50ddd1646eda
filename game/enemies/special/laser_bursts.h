#pragma once
#include <vector>

#include "engine/draw/particles.h"
#include "game/enemies/enemy_part.h"
#include "game/enemies/special/lethal_contact.h"

// Several beams that fire together in bursts: warning lines first, then the beams for a set time. Bursts that overlap
// share both. Left out in data, they are all beams and all lines below its object.
class LaserBursts : public Behaviour, public EnemyPart {
 public:
  float timeLaser = 0;  // seconds
  std::vector<Ref<LethalBeam>> spriteBasedLaserList;
  std::vector<Ref<SceneObject>> blueLaserArc;  // the warnings
  Event<> onBurst;                             // one begins

  void OnCreated() override;
  void OnDisabled() override { StopShootLaserWhenDie(); }
  void OnKilled() override { StopShootLaserWhenDie(); }

  void ShootLaserStep1();
  // A burst now, and from the first call of a life on one every so many seconds while the enemy is on screen.
  void ShootLaserLoop(float timeLoop);
  virtual void StopShootLaserWhenDie();

  FIELDS(timeLaser, spriteBasedLaserList, blueLaserArc, onBurst)
  OPERATIONS(ShootLaserStep1, ShootLaserLoop, StopShootLaserWhenDie)

 protected:
  virtual Routine Burst() = 0;
  Routine Warn(float seconds);
  Routine Shine();

 private:
  void ShowWarnings(bool shown);
  void SwitchBeams(bool on);

  bool isShotLaserLoop = false;
};

// The head of the rotating laser enemy. It turns without pause, also while its beams are on.
class EnemyLaserRoundter : public LaserBursts {
 public:
  Ref<Particles> effectLaser;  // the charge
  float speedRotation = 35;    // half of the degrees it turns in a second
  float timeWarning = 1.75f;

  EnemyLaserRoundter() { timeLaser = 2.5f; }
  void OnEnabled() override { object().SetLocalAngle(0); }
  void OnFrame() override;
  void StopShootLaserWhenDie() override;

  FIELDS_AND(LaserBursts, effectLaser, speedRotation, timeWarning)

 protected:
  Routine Burst() override;
};

// The beams of a hazard. After each burst it turns the object above it upright again.
class SuperIceBeamController : public LaserBursts {
 public:
  SuperIceBeamController() { timeLaser = 1.5f; }

 protected:
  Routine Burst() override;
};

// Marks a satellite of a laser enemy in data; it does nothing.
class EnemyLaserStatelliteController : public Behaviour {};
