#pragma once
#include "game/frame/game_context.h"
#include "game/frame/sound_manager.h"

// Whether the scene takes taps on its popups yet. If so, plays the popup sound.
inline bool PassPopupGate() {
  if (GameContext::readyClickShowPopup) SoundManager::PlayShowPopup();
  return GameContext::readyClickShowPopup;
}
