#include "game/results/main_button.h"

#include "game/levels/main_scene.h"
#include "game/net/event_name.h"
#include "game/player/craft/all_player_manager.h"
#include "game/player/craft/player_init.h"
#include "game/state/cache_pvp.h"

COMPONENT(MainButton)

void MainButton::PauseButtonClick() { MainScene::Instance()->Pause(); }

void MainButton::ButtonInitPlayerTest() {
  AllPlayerManager::LocalPlayer()->InitAircraftBackup(AircraftTypeEnum::TwilightX);
}

void MainButton::OnEnabled() {
  CachePvp::canPause = false;
  for (auto start : {EventName::PVP::StartGamePVP, EventName::PVP::StartGamePVP2v2}) {
    Messages::Listen(EnumText(start), this, &MainButton::OnStartGamePVP);
  }
}

void MainButton::OnStartGamePVP(const Message&) { CachePvp::canPause = true; }
