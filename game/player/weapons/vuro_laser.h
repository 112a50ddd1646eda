#pragma once
#include <string>
#include <vector>

#include "engine/object/event.h"
#include "engine/world/contacts.h"

// The hit detection of a laser: while its object is active, it reports the first collider in the beam several times a
// second. The beam points along the object's x axis.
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
