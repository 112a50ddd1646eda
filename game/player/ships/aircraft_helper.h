#pragma once
#include "engine/ui/sprite.h"

// A place that asks the ship to stay for a while: its sign fills while the ship is inside and drains while it is not.
// Once it is full the place is gone.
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
  float timeCache = 0;   // seconds that count
  bool isCheck = false;  // the ship is inside
};
