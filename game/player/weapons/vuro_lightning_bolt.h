#pragma once
#include "engine/object/behaviour.h"

// Lightning that leaps from the ship to its enemies.
class VuroLightningBolt : public Behaviour {
 public:
  virtual void ActiveLightning(int damage, float seconds) = 0;
};
