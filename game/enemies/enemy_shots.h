#pragma once
#include "game/enemies/patterns/zelb_shot.h"
#include "game/enemies/special/lethal_contact.h"

// Entries of a gun's list that fire no bullets.

// Only raises its events. First in the list and followed by a delay, it is the warning before the real shot.
class SignalShot : public ZelbBaseShot {
 protected:
  const char* Missing() const override { return nullptr; }
  int BulletCount() const override { return 0; }
  bool Aim(int, ZelbFlight&) override { return false; }
};

// Switches the beams below its object on for a time.
class BeamShot : public SignalShot {
 public:
  float seconds = 0.6f;

  void Shot() override;
  FIELDS_AND(ZelbBaseShot, seconds)

 private:
  Routine Shine();
};
