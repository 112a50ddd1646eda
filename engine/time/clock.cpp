/*
 * Gives an object its frame duration: game time multiplied by the scale of the nearest clock,
 * which in turn multiplies along the chain of clocks that it follows.
 */
#include "engine/time/clock.h"

#include <unordered_map>

#include "engine/time/time.h"

COMPONENT(Clock)

Ref<Clock> Clock::Named(const std::string& name) {
  static std::unordered_map<std::string, Ref<Clock>> known;
  Ref<Clock>& clock = known[name];
  if (clock) return clock;
  Ref<SceneObject> holder = SceneObject::Make(name + " clock");
  return clock = holder ? holder->Add<Clock>() : Ref<Clock>();
}

float Clock::DeltaFor(const SceneObject& object, bool realTime) {
  if (realTime) return Time::RealDelta();
  Ref<Clock> clock = object.GetInParents<Clock>();
  return clock ? Time::Delta() * clock->scale() : Time::Delta();
}

float Clock::scale() const {
  if (follows.empty()) return pace;
  if (!followed_) followed_ = Named(follows);
  return followed_ ? pace * followed_->scale() : pace;
}

void Clock::Follow(const std::string& name) {
  follows = name;
  // Drops the cached clock, so that the next scale() looks up the new name.
  followed_ = {};
}
