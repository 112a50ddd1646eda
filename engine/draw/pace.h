#pragma once
#include "engine/time/clock.h"
#include "engine/time/time.h"

// The time in which something animates itself: by the clock on its object or the nearest parent, else that of the game,
// or real time.
class Pace {
 public:
  // To be told whenever the object is enabled.
  void Follow(const SceneObject& object) { clock_ = object.GetInParents<Clock>(); }
  // How long this frame lasts.
  float Delta(bool realTime) const {
    if (realTime) return Time::RealDelta();
    Clock* clock = clock_.Get();
    return clock ? Time::Delta() * clock->scale() : Time::Delta();
  }

 private:
  Ref<Clock> clock_;
};
