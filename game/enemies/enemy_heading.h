#pragma once
#include "engine/object/behaviour.h"

// Turns an enemy's nose, its lower end, towards its direction of flight, up to a limit. At rest it points down.
class EnemyHeading : public Behaviour {
 public:
  void OnEnabled() override;
  void OnLateFrame() override;

  float most = 12;  // degrees
  FIELDS(most)

 private:
  Vec2 before_;
  float turn_ = 0;  // the angle that this behaviour has added; others may turn the enemy too
};
