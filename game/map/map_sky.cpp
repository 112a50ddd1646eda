#include "game/map/map_sky.h"

#include <algorithm>
#include <cmath>

#include "engine/draw/preload.h"
#include "game/frame/game_context.h"

COMPONENT(MapSkyLayer)
COMPONENT(MapSky)

PictureName MapSkyLayer::PictureOf(int32_t world) const {
  world = std::clamp(world, 1, GameContext::TOTAL_LEVEL / GameContext::LEVELS_OF_WORLD);
  return "sky_world" + std::to_string(world) + "_" + layer;
}

void MapSkyLayer::Show(int32_t world, float share) {
  if (std::exchange(world_, world) != world) {
    lower->picture = PictureOf(world);
    upper->picture = PictureOf(world + 1);
    for (const Ref<TiledSprite>& next : {lower, upper}) Preload::Ahead(next->picture.str());
  }
  lower->tint.a = strength * (opaque ? 1 : 1 - share);
  upper->tint.a = strength * share;
}

void MapSky::Show(float worlds) {
  // In worlds. Planets fade faster, so that none is translucent while a world's first or last level is centred.
  constexpr float kSkyFade = 0.3f, kPlanetFade = 0.12f;
  auto below = int32_t(std::lround(worlds));  // the world below the nearest border
  auto shareOfNext = [&](float fade) { return std::clamp((worlds - float(below)) / fade + 0.5f, 0.f, 1.f); };
  for (Ref<MapSkyLayer>& layer : layers) layer->Show(below, shareOfNext(kSkyFade));

  auto alphaIn = [&](int32_t world) { return std::ranges::count(surfaceWorlds, world) ? 0.f : 1.f; };
  float alpha = std::lerp(alphaIn(below), alphaIn(below + 1), shareOfNext(kPlanetFade));
  const bool areNear = alphaIn(below) + alphaIn(below + 1) > 0;
  for (Ref<TiledSprite>& layer : stars) {
    layer->tint.a = alpha;
    if (areNear) Preload::Ahead(layer->picture.str());
  }
  for (Ref<Sprite>& planet : planets) planet->tint.a = alpha;
}
