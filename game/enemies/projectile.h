#pragma once

// Whatever hurts an enemy by touching it: a bullet of the ship, a bird of its wing.
class Projectile {
 public:
  // Hit points that one touch costs.
  virtual int hitPower() const = 0;

 protected:
  ~Projectile() = default;
};
