#pragma once
#include "engine/draw/sprite.h"

// Something single in the sky, a planet or a moon: it drifts down together with the picture behind it, and comes again
// from above after some distance, or never.
class Drifting : public Behaviour {
 public:
  Ref<TiledSprite> with;
  float comesBackAfter = 0;  // units; 0: it doesn't

  void OnFrame() override;

  FIELDS(with, comesBackAfter)
};
