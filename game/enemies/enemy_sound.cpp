#include "game/enemies/enemy_sound.h"

#include "engine/draw/camera.h"
#include "game/enemies/patterns/zelb_shot.h"
#include "game/frame/sound_manager.h"

COMPONENT(EnemySound)

void EnemySound::OnCreated() {
  if (auto pattern = Get<ZelbBaseShot>())
    pattern->m_shotFiredCallbackEvents.Add(this, [this] { PlaySound(whenFired); });
}

// An enemy that has left also explodes, in the dead zone, and nobody should hear that.
void EnemySound::OnEnabled() {
  if (Camera::MainView().Area().Contains(position())) PlaySound(whenShown);
}

void EnemySound::PlaySound(std::string name) {
  if (!name.empty()) SoundManager::PlayEffect(name);
}
