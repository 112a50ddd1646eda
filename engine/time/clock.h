#pragma once
#include <string>

#include "engine/object/behaviour.h"

// The pace of one object. The game's own time scale is left out: what moves by Time::Delta() * clock->scale() keeps its
// speed in slow motion when its clock runs faster by as much. An object's clock can follow a clock that the scene knows
// by name, such as "Player", which the player's ship and bullets follow.
class Clock : public Behaviour {
 public:
  // The scene's clock of this name, made when first asked for. It goes with the scene, and the next one's starts at 1.
  static Ref<Clock> Named(const std::string& name);

  // How long this frame was for an object: by the clock on it or on its nearest parent that has one, else game time; or
  // in real time, whatever clocks say.
  static float DeltaFor(const SceneObject& object, bool realTime = false);

  // Its own pace times that of the clock it follows.
  float scale() const;
  // Changes its own pace alone.
  void SetOwnScale(float scale) { pace = scale; }
  void Follow(const std::string& name);

 private:
  std::string follows;
  float pace = 1;
  mutable Ref<Clock> followed_;

  FIELDS(follows, pace)
  OPERATIONS(SetOwnScale)
};
