#pragma once
#include <string>

#include "engine/object/behaviour.h"

// An object's own time scale, on top of the game's. Something that moves by Time::Delta() * clock->scale() keeps its
// speed in slow motion when its clock is sped up to match. A clock can follow a named clock of the scene, such as
// "Player", which the player's ship and bullets follow.
class Clock : public Behaviour {
 public:
  // The scene's clock of this name, created on first use. It is destroyed with the scene; the next scene's starts at 1.
  static Ref<Clock> Named(const std::string& name);

  // This frame's duration for an object: scaled by the clock on it or on its nearest ancestor that has one, else plain
  // game time. With `realTime` all clocks are ignored.
  static float DeltaFor(const SceneObject& object, bool realTime = false);

  // Its own scale times that of the clock it follows.
  float scale() const;
  // Sets only its own scale, not that of the clock it follows.
  void SetOwnScale(float scale) { pace = scale; }
  void Follow(const std::string& name);

 private:
  std::string follows;
  float pace = 1;
  mutable Ref<Clock> followed_;

  FIELDS(follows, pace)
  OPERATIONS(SetOwnScale)
};
