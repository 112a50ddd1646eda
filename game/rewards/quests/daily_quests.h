#pragma once
#include <array>
#include <vector>

#include "game/rewards/quests/goal.h"
#include "game/state/reward.h"

struct DailyQuest : Goal {
  GameContext::TypeItemDailyQuest kind{};
};

// The rules of the daily quests: two hard and three easy ones a day, and four chests for completing 1, 2, 3 and 5 of
// them. Other parts of the game raise the counters with CacheGame::Count.
struct DailyQuests {
  static constexpr int32_t kQuests = 5;
  static constexpr std::array kChests = {1, 2, 3, 5};           // a chest's number is the count of quests that opens it
  enum ChestStatus { Locked = 0, Claimable = 2, Claimed = 3 };  // as saved

  // On a new day, clears all counters and chests and draws new quests. Then saves which quests are complete and which
  // chests they have unlocked, and returns today's quests, the furthest first.
  static std::vector<DailyQuest> Refresh();

  static ChestStatus StatusOf(int32_t chest);
  static bool HasClaimableChest();
  // For the player's world, before the VIP bonus.
  static std::vector<Reward> GiftsOf(int32_t chest);
  // Returns what was granted; nothing unless the chest is claimable.
  static std::vector<Reward> Claim(int32_t chest);
};
