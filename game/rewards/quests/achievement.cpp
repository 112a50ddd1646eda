#include "game/rewards/quests/achievement.h"

#include "game/ads/firebase_log_vexnor.h"
#include "game/locale/script_localization.h"
#include "game/state/cache_game.h"
#include "game/state/config_tables.h"
#include "game/state/save_together.h"

namespace {

// In the order of GameContext::TypeItemAchievements.
constexpr Goal kAchievements[GameContext::TOTAL_TYPE_ACHIEVEMENTS] = {
    {"item_Coins3", ScriptTerms::achi_collect_gold},   {"item_EngineRadiantCore", ScriptTerms::achi_have_upgrades},
    {"foe_mite", ScriptTerms::achi_kill_enemies},      {"foe_tyrant", ScriptTerms::achi_defeat_bosses},
    {"item_PowerUp", ScriptTerms::achi_collect_items}, {"item_ActiveSkill", ScriptTerms::achi_use_activeskill},
};

}  // namespace

Achievement Achievement::Read(Kind kind) {
  std::string name = EnumText(kind);
  auto column = [&](const char* which) -> auto& { return AchievementsDataConfig::Get(name + which).list_Value; };
  Achievement now{kAchievements[int(kind) - 1], kind};
  now.reached = CacheGame::GetNumberAchievementAchieved(name);
  now.tiers = int32_t(column(GameContext::NUMGIFT_ACHIEVEMENTS).size());
  now.tiersClaimed = std::clamp(CacheGame::GetCurrentLevelAchievement(name), 0, now.tiers);
  now.done = now.tiersClaimed == now.tiers;
  if (now.done) return now;
  auto tier = size_t(now.tiersClaimed);
  now.target = std::stoi(column(GameContext::VALUE_ACHIEVEMENTS).at(tier));
  now.giftName = column(GameContext::TYPEGIFT_ACHIEVEMENTS).at(tier);
  now.gift = Reward(now.giftName, std::stoi(column(GameContext::NUMGIFT_ACHIEVEMENTS).at(tier)));
  return now;
}

std::vector<Achievement> Achievement::All() {
  std::vector<Achievement> all;
  for (int kind = 1; kind <= GameContext::TOTAL_TYPE_ACHIEVEMENTS; ++kind) all.push_back(Read(Kind(kind)));
  return all;
}

bool Achievement::IsAnyClaimable() { return std::ranges::any_of(All(), &Achievement::IsClaimable); }

Reward Achievement::Claim() {
  *this = Read(kind);
  Reward given;
  if (!IsClaimable()) return given;
  SaveTogether([&] {
    CacheGame::SetCurrentLevelAchievement(EnumText(kind), tiersClaimed + 1);
    if (tiersClaimed + 1 == tiers) CacheGame::SetCompleteAllLevelAchievement(EnumText(kind), 1);
    given = gift.Grant(FirebaseLogVexnor::Achievement_why);
  });
  *this = Read(kind);
  return given;
}
