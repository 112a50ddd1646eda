#pragma once
#include "engine/object/behaviour.h"

// Makes an enemy weave across its path, or dash and halt along it. The path mover keeps flying evenly; this adds a
// swinging offset to where it has put the enemy, so waypoints and formations work as for any other kind.
class EnemyGait : public Behaviour {
 public:
  float sway = 0;    // units to each side
  float surge = 0;   // 1 makes it come to a halt once in each period, between dashes at twice its speed
  float period = 1;  // seconds

  void OnEnabled() override;
  void OnAnimation() override;

  FIELDS(sway, surge, period)

 private:
  Vec2 onPath_, shown_;  // without and with the offset
  float phase_ = 0;      // radians
};
