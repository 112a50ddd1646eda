#pragma once
#include <array>
#include <vector>

#include "game/state/reward.h"

// One star chest of the chosen difficulty. Each world has three that open with the stars of its levels, and one for the
// stars of its extra levels. It is only a world and an index; every question reads the saved game anew.
struct StarChest {
  static constexpr int32_t kExtra = 4;

  int32_t world = 1;
  int32_t index = 1;  // 1 to 3, or kExtra

  bool IsExtra() const { return index == kExtra; }
  // The world's levels as "8-14".
  std::string Levels() const;
  int32_t RequiredStars() const;
  // The player's stars that count towards it.
  int32_t CountStars() const;
  bool IsClaimed() const;
  // Whether a player with so many stars can claim it now.
  bool IsReady(int32_t stars) const { return !IsClaimed() && stars >= RequiredStars(); }

  // Shut, ready or claimed, for a player with so many stars.
  std::string Picture(int32_t stars) const;
  std::string StarPicture() const;

  // An unused place holds an empty reward.
  std::array<Reward, 3> Contents() const;
  // Saves the claim together with the rewards, and returns what was given.
  std::vector<Reward> Claim() const;
};
