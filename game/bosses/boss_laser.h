#pragma once
#include <vector>

#include "engine/draw/beam.h"
#include "engine/ui/tweens.h"
#include "game/bosses/boss_weapon.h"

// A laser gun of a boss. Its beams are all LaserBeams below it; while it charges, each shows its child "warning".
class BossLaserGun : public BossArmament {
 public:
  void OnCreated() override;
  void OnDisabled() override { StopShootLaserWhenDie(); }
  void CeaseFire() override { StopShootLaserWhenDie(); }

  void ShootLaserStep1();
  // The sweep has ended: the beams go off a moment later.
  void FinishTweenShootLaser() { Start(StopShootLaser()); }
  virtual void StopShootLaserWhenDie();
  Routine StartShootLaser() {
    return AttackForEver([this] { ShootLaserStep1(); });
  }

  FIELDS(effectLaser)
  OPERATIONS(ShootLaserStep1, FinishTweenShootLaser, StopShootLaserWhenDie, StartShootLaser)

 protected:
  // One whole attack.
  virtual Routine Shot() = 0;
  // The beams have gone off after a sweep.
  virtual void OnRest() {}

  // Warns for so many seconds, then switches the beams on.
  Routine Charge(float seconds);
  void SetBeams(bool on);
  bool charging() const { return charging_; }

  std::vector<Ref<LaserBeam>> spriteBasedLaserList;
  float timeAfterSweep = 1;  // seconds until the beams go off
  bool takesAllLivesInTutorial = true;

 private:
  Routine StopShootLaser();
  void ShowCharge(bool shown);
  void LaserOnOnLaserHitTriggered(Contacts::Hit hit);

  Ref<SceneObject> effectLaser;
  bool charging_ = false;
};

// A laser gun whose beams turn to one side, and at the next shot to the other. While it charges, the Line "wedge" below
// each beam covers the area that the beam will sweep.
class SweepingLaserGun : public BossLaserGun {
 public:
  void OnFrame() override;
  void StopShootLaserWhenDie() override;

  FIELDS_AND(BossLaserGun, tweenRotLaser)

 protected:
  // How far the next sweep turns, in degrees, and how long it takes.
  virtual float SweepAngle() const = 0;
  virtual float SweepSeconds() const { return tweenRotLaser->duration; }

  Routine Shot() override;
  void OnRest() override;

 private:
  float NextTurn() const { return leftRightLaser % 2 ? SweepAngle() : -SweepAngle(); }

  Ref<TweenRotation> tweenRotLaser;  // its end calls FinishTweenShootLaser
  int leftRightLaser = 0;            // sweeps so far
};
