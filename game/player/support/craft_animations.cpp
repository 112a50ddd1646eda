/*
 * Selects the idle animation of a wingman or wing by building the name prefix of its frames.
 */
#include "game/player/support/craft_animations.h"

#include "engine/draw/sprite_animation.h"

COMPONENT(WingmanAnimations)
COMPONENT(WingAnimations)

static std::string IdleFrames(const char* family, int type, int rank) {
  // Type 3 at rank 2 of the family "wing" gives "wing3_e2_idle_".
  return family + std::to_string(type) + "_e" + std::to_string(rank) + "_idle_";
}

void WingmanAnimations::PlayAnimations(int type, int rank) {
  Get<SpriteAnimation>()->SetPrefix(IdleFrames("wingman", type, rank));
}

void WingAnimations::PlayAnimations(int type, int rank) {
  Get<SpriteAnimation>()->SetPrefix(IdleFrames("wing", type, rank));
}
