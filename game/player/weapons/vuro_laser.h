#pragma once
#include <string>
#include <vector>

#include "engine/object/event.h"
#include "engine/world/contacts.h"

// Feels what a laser beam hits: while its object is active it tells, several times a second, of the first thing on its
// way. The beam leaves to the object's right.
class VuroLaser : public Behaviour {
 public:
  float checkTime = 0.1f;  // seconds of game time
  float maxLaserDistance = 20;
  std::vector<std::string> layermask{"Enemy"};  // what it can hit

  Event<const Contacts::Hit&> OnLaserDamageTarget;

  void OnEnabled() override { Start(CheckHits()); }

  FIELDS(checkTime, maxLaserDistance, layermask)

 private:
  Routine CheckHits();
};
