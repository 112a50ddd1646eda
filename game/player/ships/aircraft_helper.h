#pragma once
#include "engine/ui/sprite.h"

// A capture zone: its gauge fills while the ship is inside and drains while it is not. The zone disappears once it is
// full.
class AircraftHelper : public Behaviour {
 public:
  float time = 4;  // seconds until it is full

  void OnFirstFrame() override;
  void OnFrame() override;
  void OnContact(Collider& other) override;
  void OnContactEnd(Collider& other) override;

  FIELDS(time)

 private:
  Ref<UISprite> uISprite;
  float timeCache = 0;   // seconds accumulated so far
  bool isCheck = false;  // the ship is inside
};
