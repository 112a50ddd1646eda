#pragma once
#include <functional>
#include <stdexcept>

#include "engine/object/scene.h"
#include "game/net/coop_messages.h"
#include "game/player/craft/all_player_manager.h"
#include "game/player/craft/player_init.h"
#include "game/player/match_craft.h"
#include "game/player/ships/aircraft.h"
#include "game/pvp/match.h"
#include "game/pvp/team_match.h"
#include "game/state/cache_pvp.h"
#include "tests/dodger.h"

// From the search on, flies a whole match of two against two, to the result screen, and returns the own team's entry in
// it. Without limits the ship isn't steered. `watch` is called at least twice a second.
inline const CoopPvPTeamData& FlyPair(
    Hand& hand, const Limits* limits, unsigned seed, const std::function<void()>& watch = [] {}) {
  auto isIn = [](const char* scene) { return [scene] { return Scenes::ActiveName() == scene; }; };
  for (int tries = 0; !hand.WaitUntil(isIn("PVP2v2"), 0.25); watch())
    if (++tries == 200) throw std::runtime_error("no match begins");
  PlayerInit& player = *AllPlayerManager::LocalPlayer();
  for (int i = 0; i < 6; ++i, watch()) hand.Wait(0.25);
  Dodger dodger(hand, player, limits ? *limits : Limits(), seed);
  for (; Match::IsOn(); watch()) {
    limits ? void(dodger.Play(limits->interval)) : hand.Wait(0.25);
    if (limits && Match::IsOn()) MatchCraft::OnMoved(player.Aircraft()->position());  // it moves the ship directly
  }
  for (int tries = 0; !hand.WaitUntil(isIn("PVPEndGame"), 0.25); watch())
    if (++tries == 40) throw std::runtime_error("the match has no result");
  return TeamMatch::MyTeam(*TeamMatch::result);
}
