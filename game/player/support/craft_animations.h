#pragma once
#include "engine/object/behaviour.h"

// A wingman or a wing as menus show it, idling. The object needs a SpriteAnimation.

class WingmanAnimations : public Behaviour {
 public:
  void PlayAnimations(int type, int rank);
};

class WingAnimations : public Behaviour {
 public:
  void PlayAnimations(int type, int rank);
};
