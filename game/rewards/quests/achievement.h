#pragma once
#include <vector>

#include "game/rewards/quests/goal.h"
#include "game/state/reward.h"

// One of the six lifelong achievements, as it stands in the saved game. Its counter never resets; each tier has a
// higher target and a gift of its own. It is done when the last tier has been claimed.
struct Achievement : Goal {
  using Kind = GameContext::TypeItemAchievements;

  static Achievement Read(Kind kind);
  static std::vector<Achievement> All();
  static bool IsAnyClaimable();

  bool IsClaimable() const { return !done && reached >= target; }
  // Grants the current tier's gift, moves on to the next tier and returns what was granted; nothing unless the saved
  // game allows a claim.
  Reward Claim();

  Kind kind{};
  int32_t tiersClaimed = 0, tiers = 0;
  Reward gift;           // of the current tier
  std::string giftName;  // as the table spells it
};
