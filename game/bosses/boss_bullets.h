#pragma once
#include "game/enemies/missiles/seeker.h"

// A shot pattern that launches homing missiles one after the other, in the direction of its object.
class MissileSalvo : public SeekerShot<ZelbBaseShot> {
 public:
  void Shot() override;

  FIELDS_AND(ZelbBaseShot, timeNextMissile)

 protected:
  // Missiles of a salvo; it always has at least one.
  virtual float MissileCount() const = 0;
  virtual void OnLaunched(bool last) {}

 private:
  Routine StartShoot();

  float timeNextMissile = 0.2f;
};

// A bullet that turns into a spider's web after a random time.
class SilkBullet : public Behaviour {
 public:
  SilkBullet(float earliest, float latest) : earliest_(earliest), latest_(latest) {}

  void OnEnabled() override { Start(SetSick()); }
  void OnContact(Collider& other) override;

 private:
  Routine SetSick();

  float earliest_, latest_;
};
