#pragma once
#include "game/enemies/enemy_collision.h"

// Stops the player's shots without losing anything, piercing ones included: the base of the summer boss's shields and
// of the War Turtle's mirrors.
class ShotAbsorber : public EnemyArmour {
 public:
  explicit ShotAbsorber(bool isMirror) : isMirror_(isMirror) {}
  void OnContact(Collider& other) override;

 protected:
  virtual void OnAbsorbed(Name tag) {}

 private:
  bool isMirror_;
};
