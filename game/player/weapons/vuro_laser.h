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

  struct Times {
    float shown = 0, hidden = 0;
  };
  // For a gun to start: after a second it shows and hides the beam in turn, and leaves it hidden when stopped. Each
  // step reads its time anew, so `times` must outlive the routine.
  Routine LaserShootLoop(const Times& times);

  void OnEnabled() override;

  FIELDS(checkTime, maxLaserDistance, layermask)

 private:
  Routine CheckHits();
};
