#include "game/player/weapons/vuro_laser.h"

#include "engine/world/layers.h"

COMPONENT(VuroLaser)

Routine VuroLaser::CheckHits() {
  uint32_t layers = 0;
  for (const std::string& layer : layermask) layers |= 1u << LayerNumber(layer);
  for (;; co_await Seconds(checkTime)) {
    auto hit = Contacts::Ray(position(), object().right(), maxLaserDistance, layers);
    if (hit) OnLaserDamageTarget(*hit);
  }
}
