#pragma once
#include "engine/object/behaviour.h"

// The laser that a pick-up lends the ship.
class LaserGunAirCraft : public Behaviour {
 public:
  int mainWeaponPower = 0;
  virtual void StartShootLaser() = 0;
};
