#pragma once
#include "engine/object/behaviour.h"

// A craft as menus show it, idling. The object needs a SpriteAnimation.
class CraftAnimations : public Behaviour {
 public:
  void PlayAnimations(int type, int rank);

 protected:
  // How the names of its pictures begin.
  virtual const char* Family() const = 0;
};

class AircraftAnimations : public CraftAnimations {
  const char* Family() const override { return "aircraft"; }
};

class WingmanAnimations : public CraftAnimations {
  const char* Family() const override { return "wingman"; }
};

class WingAnimations : public CraftAnimations {
  const char* Family() const override { return "wing"; }
};
