#include "game/frame/sound_manager.h"

#include "engine/data/store.h"
#include "engine/sound/sounds.h"

// 1 means off.
static bool SoundIsOn() { return Store::Int("SoundValue") != 1; }

void SoundManager::PlayClickButton() {
  if (SoundIsOn()) Sounds::Play("click_button");
}
