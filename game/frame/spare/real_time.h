#pragma once
#include "engine/time/time.h"

// The clock that neither a pause nor a slower game holds up.
struct RealTime {
  static float time() { return float(Time::Real()); }  // seconds since the start
  static float deltaTime() { return Time::RealDelta(); }
};
