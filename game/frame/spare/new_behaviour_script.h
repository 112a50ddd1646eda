#pragma once
#include "engine/object/behaviour.h"

// Keeps its object under the finger or mouse.
class NewBehaviourScript : public Behaviour {
 public:
  void OnFrame() override;
};
