#include "game/enemies/enemy_sound.h"

#include "game/enemies/patterns/zelb_shot.h"
#include "game/frame/sound_manager.h"

COMPONENT(EnemySound)

void EnemySound::OnCreated() {
  if (auto pattern = Get<ZelbBaseShot>())
    pattern->m_shotFiredCallbackEvents.Add(this, [this] { PlaySound(whenFired); });
}

void EnemySound::PlaySound(std::string name) {
  if (!name.empty()) SoundManager::PlayEffect(name);
}
