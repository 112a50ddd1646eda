#pragma once
#include "engine/draw/sprite.h"

// A single background object, such as a planet or a moon. It scrolls down with the picture behind it, and can reappear
// from above after some distance.
class Drifting : public Behaviour {
 public:
  Ref<TiledSprite> with;
  float comesBackAfter = 0;  // in world units; 0: it never reappears

  void OnFrame() override;

  FIELDS(with, comesBackAfter)
};
