#pragma once
#include <array>
#include <cstdint>

#include "engine/data/colour.h"
#include "game/state/rank.h"

// Fixed numbers that several screens share.
struct Constant {
  // Seconds that a purchase button waits after a tap.
  static constexpr float ANDROID_CLICK_PURCHASE_WAITING_TIME = 0.5f, IOS_CLICK_PURCHASE_WAITING_TIME = 4;

  // Campaign levels that open a slot or a screen.
  static constexpr int32_t UNLOCK_WING_LEVEL = 35, UNLOCK_LEFT_WINGMAN_LEVEL = 0, UNLOCK_RIGHT_WINGMAN_LEVEL = 5,
                           UNLOCK_WEAPON_LEVEL = 5, UNLOCK_LEVEL_LUCKY_BOX = 1;

  // Gold bet in a match against a player.
  static constexpr int32_t BETTING_AMOUNT_MIN = 100, BETTING_AMOUNT_MIDDLE = 300, BETTING_AMOUNT_MAX = 500;

  // Clouds of the level map, by difficulty.
  static constexpr Colour NORMAL_COLOR_CLOUD = Colour::Hex(0x2d8eff, 114 / 255.f),
                          HARD_COLOR_CLOUD = Colour::Hex(0x8f9029, 152 / 255.f),
                          HELL_COLOR_CLOUD = Colour::Hex(0x650022, 190 / 255.f);

  static constexpr Rank MAX_RANK_APPLY = Rank::SSS;

  // Stars that open the three chests of a world, and the chest of its extra levels.
  static constexpr std::array<int32_t, 3> STAR_UNLOCK_REQUIRE = {7, 14, 21};
  static constexpr int32_t EXTRA_STAR_UNLOCK_REQUIRE = 6;
};
