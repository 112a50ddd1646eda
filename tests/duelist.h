#pragma once
#include <functional>
#include <stdexcept>

#include "engine/object/scene.h"
#include "game/player/craft/all_player_manager.h"
#include "game/player/craft/player_init.h"
#include "game/pvp/in_game_duel.h"
#include "game/pvp/match.h"
#include "tests/dodger.h"

// How a duel went for the player.
struct Duel {
  int32_t score = 0, rivals = 0;
  int leadChanges = 0;
};

// From the hub of matches on, searches for an opponent and flies a whole duel, to the result screen. Without limits the
// ship isn't steered. `watch` is called at least twice a second. The tournament's matches begin with its own button, or
// by themselves if `start` is empty.
inline Duel FlyDuel(
    Hand& hand, const Limits* limits, unsigned seed, const std::function<void()>& watch = [] {},
    const char* start = "fight") {
  auto isIn = [](const char* scene) { return [scene] { return Scenes::ActiveName() == scene; }; };
  if (*start) hand.Tap(start);
  for (int tries = 0; !hand.WaitUntil([] { return bool(InGamePvP::Instance()); }, 0.5); watch())
    if (++tries == 80) throw std::runtime_error("no match begins");
  hand.Wait(1.5);
  Dodger dodger(hand, *AllPlayerManager::LocalPlayer(), limits ? *limits : Limits(), seed);
  Duel duel;
  for (int lead = 0; Match::IsOn();) {
    limits ? void(dodger.Play(limits->interval)) : hand.Wait(0.25);
    const SceneObject& screen = InGamePvP::Instance()->object();
    duel.score = screen.FindPart<InGamePlayerInfoBar>("player")->scoreInt;
    duel.rivals = screen.FindPart<InGamePlayerInfoBar>("opponent")->scoreInt;
    int now = (duel.score > duel.rivals) - (duel.score < duel.rivals);
    duel.leadChanges += now * lead < 0;
    if (now != 0) lead = now;
    watch();
  }
  if (!hand.WaitUntil(isIn("PVPEndGame"), 5)) throw std::runtime_error("the match has no result");
  return duel;
}
