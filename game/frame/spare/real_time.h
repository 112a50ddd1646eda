#pragma once
#include "engine/time/time.h"

// Real time, which pauses and slow motion don't affect.
struct RealTime {
  static float time() { return float(Time::Real()); }  // seconds since the start
  static float deltaTime() { return Time::RealDelta(); }
};
