#include "game/popups/exit_popup.h"

#include "engine/object/engine.h"
#include "game/frame/sound_manager.h"
#include "game/popups/popup_manager_pelar.h"

COMPONENT(ExitPopup)

void ExitPopup::ButtonYes() {
  SoundManager::PlayClickButton();
  Engine::Quit();
}

void ExitPopup::ButtonNo() {
  SoundManager::PlayClickButton();
  PopupManagerPelar::Instance()->HideExitGamePopup();
}
