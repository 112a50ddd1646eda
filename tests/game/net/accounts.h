#pragma once
#include "game/net/records/player.h"
#include "game/state/player_data_util.h"

// The server's record of a player who has reached level 20, with the code "200002".
inline Mp::Pvp::Player VeteranRecord() {
  PlayerProfileData profile{.numberItemLife = 4, .currentLevel3Mode = {20, 1, 1}};
  return {.code = "200002",
          .name = "Ace",
          .win = 12,
          .lose = 5,
          .gold = 7777,
          .diamond = 55,
          .data = profile.ToString(),
          .vip = 20};
}
