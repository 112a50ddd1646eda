#include "game/map/map_sky.h"

#include <algorithm>
#include <cmath>

#include "game/frame/game_context.h"

COMPONENT(MapSkyLayer)

PictureName MapSkyLayer::PictureOf(int32_t world) const {
  world = std::clamp(world, 1, GameContext::TOTAL_LEVEL / GameContext::LEVELS_OF_WORLD);
  return "sky_world" + std::to_string(world) + "_" + layer;
}

void MapSkyLayer::Show(float worlds) {
  constexpr float kFadeLength = 0.3f;  // in worlds
  auto border = int32_t(std::lround(worlds));
  if (std::exchange(border_, border) != border) {
    lower->picture = PictureOf(border);
    upper->picture = PictureOf(border + 1);
  }
  float share = std::clamp((worlds - float(border)) / kFadeLength + 0.5f, 0.f, 1.f);
  lower->tint.a = strength * (opaque ? 1 : 1 - share);
  upper->tint.a = strength * share;
}
