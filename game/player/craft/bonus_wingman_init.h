#pragma once
#include "engine/object/behaviour.h"

// Once per device: who had the second or third wingman from before there were more of them gets its successor.
class BonusWingmanInit : public Behaviour {
 public:
  void OnFirstFrame() override;
};
