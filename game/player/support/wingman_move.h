#pragma once
#include "engine/object/behaviour.h"

// Carries the wingmen behind the ship.
class WingmanMove : public Behaviour {
 public:
  bool wingmanReadyMove = false;  // whether the wingmen follow the ship

  // Call after the craft was built, or its ship replaced.
  void WingmanStartMove();
};
