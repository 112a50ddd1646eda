/*
 * Builds the prefix of a craft's idle pictures: a wing of type 2, rank 3 gives "wing2_e3_idle_".
 */
#include "game/player/craft_animations.h"

#include "engine/draw/sprite_animation.h"

COMPONENT(AircraftAnimations)
COMPONENT(WingmanAnimations)
COMPONENT(WingAnimations)

void CraftAnimations::PlayAnimations(int type, int rank) {
  Get<SpriteAnimation>()->SetPrefix(Family() + std::to_string(type) + "_e" + std::to_string(rank) + "_idle_");
}
