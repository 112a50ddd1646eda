#include "game/player/weapons/vuro_laser.h"

#include "engine/world/layers.h"
#include "game/frame/sound_manager.h"
#include "game/player/shown.h"

COMPONENT(VuroLaser)

void VuroLaser::OnEnabled() {
  SoundManager::PlayEffect("player_laser");
  Start(CheckHits());
}

Routine VuroLaser::LaserShootLoop(const Times& times) {
  co_await Seconds(1);
  for (;; co_await Seconds(times.hidden)) {
    Shown beam(&object());
    co_await Seconds(times.shown);
  }
}

Routine VuroLaser::CheckHits() {
  uint32_t layers = 0;
  for (const std::string& layer : layermask) layers |= 1u << LayerNumber(layer);
  for (;; co_await Seconds(checkTime)) {
    auto hit = Contacts::Ray(position(), object().right(), maxLaserDistance, layers);
    if (hit) OnLaserDamageTarget(*hit);
  }
}
