#include "game/results/popup_finish_tutorial.h"

#include "engine/time/time.h"
#include "game/frame/extension_methods.h"
#include "game/frame/sound_manager.h"
#include "game/results/level_flow.h"
#include "game/state/cache_game.h"

COMPONENT(PopupFinishTutorial)

void PopupFinishTutorial::OnFirstFrame() {
  CacheGame::SetTutorialGame(1);
  SoundManager::PlayGameWinPopup();
}

void PopupFinishTutorial::ConfirmNPC() {
  constexpr float kShipArrives = 0.5f;
  SoundManager::PlayClickButton();
  panelNPC->SetActive(false);
  panelNewPlane->SetActive(true);
  ExtensionMethods::Delay(*this, kShipArrives, SoundManager::SoundPlayerGetSock, true);
}

void PopupFinishTutorial::ConfirmPlane() {
  SoundManager::PlayClickButton();
  Time::SetScale(1);
  LevelFlow::Instance()->LoadNewSceneFromMain("SelectLevel");
}
