#include "game/map/map_sky.h"

#include <algorithm>
#include <cmath>

#include "game/frame/game_context.h"

COMPONENT(MapSkyLayer)

// A world without a picture of its own takes that of the world before it.
PictureName MapSkyLayer::PictureOf(int32_t world) const {
  for (world = std::clamp(world, 1, GameContext::TOTAL_LEVEL / GameContext::LEVELS_OF_WORLD); world > 0; --world) {
    if (PictureName picture = "sky_world" + std::to_string(world) + "_" + layer) return picture;
  }
  return {};
}

void MapSkyLayer::Show(float worlds) {
  constexpr float kFadeLength = 0.3f;  // in worlds
  auto border = int32_t(std::lround(worlds));
  if (std::exchange(border_, border) != border) {
    lower->picture = PictureOf(border);
    upper->picture = PictureOf(border + 1);
  }
  float share = std::clamp((worlds - float(border)) / kFadeLength + 0.5f, 0.f, 1.f);
  // Additive pictures have to share the strength; an opaque one is simply covered.
  bool additive = lower->picture && lower->picture.Get()->light;
  lower->tint.a = strength * (additive ? 1 - share : 1);
  upper->tint.a = strength * share;
}
