#pragma once
#include "engine/object/behaviour.h"

// Turns an enemy's nose, its lower end, towards where it flies, as far as its kind can. At rest it looks down.
class EnemyHeading : public Behaviour {
 public:
  void OnEnabled() override;
  void OnLateFrame() override;

  float most = 12;  // degrees
  FIELDS(most)

 private:
  Vec2 before_;
  float turn_ = 0;  // its share of the enemy's angle; others may turn it too
};
