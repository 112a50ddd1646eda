#pragma once
#include "engine/draw/sprite.h"

// One layer of the sky behind the map. Each world has its own picture for it, "sky_world3_gas", and the layer fades
// from one world's picture to the next while the map scrolls across their border.
class MapSkyLayer : public Behaviour {
 public:
  // `worlds` is the distance from the start of the map: world 1 reaches from 0 to 1.
  void Show(float worlds);

 private:
  PictureName PictureOf(int32_t world) const;

  std::string layer;  // the end of the pictures' names
  float strength = 1;
  bool opaque = false;            // the upper picture covers the lower one, which then needs no fading
  Ref<TiledSprite> lower, upper;  // of the worlds below and above the nearest border
  int32_t border_ = -1;

  FIELDS(layer, strength, opaque, lower, upper)
};
