#pragma once
#include "engine/device/log.h"
#include "game/enemies/patterns/zelb_shot.h"
#include "game/levels/main_scene.h"
#include "game/player/craft/all_player_manager.h"
#include "game/player/craft/player_init.h"
#include "tests/play.h"

// A play in a level. Any error in the log fails it.
class FightPlay : public Play {
 protected:
  FightPlay() {
    Log::SetOutput(false);  // some bosses log every hit
    errors_ = Log::Listen([](Log::Kind kind, std::string_view text) { EXPECT_NE(kind, Log::kError) << text; });
  }
  ~FightPlay() override { Log::StopListening(errors_); }

  static MainScene& Level() { return *MainScene::Instance(); }
  static PlayerInit& Player() { return *AllPlayerManager::LocalPlayer(); }

  // Switches off the guns of the player's craft.
  static void HoldFire() {
    for (auto& pattern : Player().object().GetAll<ZelbBaseShot>(true)) pattern->object().SetActive(false);
  }

 private:
  int errors_;
};
