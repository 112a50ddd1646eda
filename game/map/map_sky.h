#pragma once
#include <vector>

#include "engine/draw/sprite.h"

// One layer of the sky behind the map. Each world has its own picture for it, such as "sky_world3_gas".
class MapSkyLayer : public Behaviour {
 public:
  // Blends the picture of `world` with that of the next world, whose `share` is from 0 to 1.
  void Show(int32_t world, float share);

 private:
  PictureName PictureOf(int32_t world) const;

  std::string layer;  // the end of the pictures' names
  float strength = 1;
  bool opaque = false;            // the upper picture covers the lower one, which then needs no fading
  Ref<TiledSprite> lower, upper;  // of the worlds below and above the nearest border
  int32_t world_ = -1;

  FIELDS(layer, strength, opaque, lower, upper)
};

// The sky behind the map. It fades from one world's pictures to the next while the map scrolls across their border, and
// hides the stars and planets in worlds that show a surface.
class MapSky : public Behaviour {
 public:
  // `worlds` is the distance from the start of the map: world 1 reaches from 0 to 1.
  void Show(float worlds);

 private:
  std::vector<Ref<MapSkyLayer>> layers;
  std::vector<int32_t> surfaceWorlds;
  std::vector<Ref<TiledSprite>> stars;
  std::vector<Ref<Sprite>> planets;

  FIELDS(layers, surfaceWorlds, stars, planets)
};
