#pragma once
#include "engine/object/behaviour.h"

// The core of a shield, on the third child of its enemy. While it is stunned the enemy can't attack.
class EnemyOngShieldController : public Behaviour {
 public:
  bool isStun = false;
};
