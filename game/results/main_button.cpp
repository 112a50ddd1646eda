#include "game/results/main_button.h"

#include "engine/object/messages.h"
#include "game/frame/mode_rules.h"
#include "game/levels/main_scene.h"
#include "game/net/event_name.h"
#include "game/player/craft/all_player_manager.h"
#include "game/player/craft/player_init.h"
#include "game/results/level_flow.h"
#include "game/state/cache_pvp.h"

COMPONENT(MainButton)

void MainButton::PauseButtonClick() { LevelFlow::Instance()->Pause(); }

void MainButton::ButtonInitPlayerTest() {
  AllPlayerManager::LocalPlayer()->InitAircraftBackup(AircraftTypeEnum::TwilightX);
}

void MainButton::OnLateFrame() {
  if (ModeRules::Now().isMatch) pauseButton->SetEnabled(MainScene::Instance()->MayPause());
}

void MainButton::OnEnabled() {
  CachePvp::canPause = false;
  for (auto start : {EventName::PVP::StartGamePVP, EventName::PVP::StartGamePVP2v2}) {
    Messages::Listen(start, WhileEnabled(this), [] { CachePvp::canPause = true; });
  }
}
