/*
 * Scales and caps game time, while real time takes the seconds in full.
 */
#include "engine/time/time.h"

#include <algorithm>

void Time::SetScale(float value) {
  scale = std::max(value, 0.f);
  // Changes only delta; now has already advanced for this frame.
  delta = float(std::min(double(realDelta) * scale, kLongestFrame));
}

void Time::Advance(double seconds) {
  ++frame;
  realDelta = float(seconds);
  real += seconds;
  delta = float(std::min(seconds * scale, kLongestFrame));
  now += std::min(seconds * scale, kLongestFrame);
}

void Time::Reset() {
  now = real = 0;
  delta = realDelta = 0;
  scale = 1;
  frame = 0;
}
