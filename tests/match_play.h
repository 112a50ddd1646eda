#pragma once
#include "engine/device/log.h"
#include "engine/time/calendar.h"
#include "game/state/cache_game.h"
#include "game/state/cache_pvp.h"
#include "tests/dodger.h"
#include "tests/play.h"
#include "tools/fitting_craft.h"
#include "tools/prepared_save.h"

// A play of online matches. The test starts a stand-in server first.
class MatchPlay : public Play {
 protected:
  MatchPlay() {
    Log::SetOutput(false);
    Calendar::Set(DateTime(2031, 5, 17, 12));
  }

  // Someone at this level of the campaign, with the craft that matches of this rank are made for.
  static void BeAt(int32_t level, int rank) {
    CacheGame::SetMaxLevel("Normal", level);
    CacheGame::SetTotalCoinJorVO(5000);
    Dodger::TakeShip(FittingCraft(rank));
  }
  // Starts the program, and opens the home screen for a player with a name.
  void LogIn() {
    Restart();
    hand.Wait(1);
    PreparedSave::SkipCalendars();
    Open("Home");
    hand.Wait(1);
    CachePvp::Name("Nova");
  }
};
