#pragma once
#include "engine/object/behaviour.h"

// A ship as menus show it, idling.
class AircraftAnimations : public Behaviour {
 public:
  void PlayAnimations(int type, int rank);
};
