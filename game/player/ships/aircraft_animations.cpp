#include "game/player/ships/aircraft_animations.h"

#include "engine/draw/sprite_animation.h"

COMPONENT(AircraftAnimations)

void AircraftAnimations::PlayAnimations(int type, int rank) {
  Get<SpriteAnimation>()->SetPrefix("aircraft" + std::to_string(type) + "_e" + std::to_string(rank) + "_idle_");
}
