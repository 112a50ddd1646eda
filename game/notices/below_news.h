#pragma once
#include "engine/object/behaviour.h"

// Lowers its object while the news ticker runs, which would cross it otherwise.
class BelowNews : public Behaviour {
 public:
  void OnFrame() override;

 private:
  float lowered_ = 0;  // by so much now
};
