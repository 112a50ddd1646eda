#pragma once
#include "engine/object/behaviour.h"

// A one-time migration: a player who owned the second or third wingman in an older version gets its successor.
class BonusWingmanInit : public Behaviour {
 public:
  void OnFirstFrame() override;
};
