#include "game/map/star_chest.h"

#include "game/ads/firebase_log_vexnor.h"
#include "game/map/difficulty.h"
#include "game/state/constant.h"
#include "game/state/save_together.h"
#include "game/state/sheets.h"
#include "game/state/vuro_cache_game.h"

namespace {

int32_t LastLevelOf(int32_t world) { return world * GameContext::LEVELS_OF_WORLD; }
int32_t FirstLevelOf(int32_t world) { return LastLevelOf(world - 1) + 1; }

GameContext::LevelCampaignMode KindOfLevels(const StarChest& chest) {
  return chest.IsExtra() ? GameContext::LevelCampaignMode::Extra : GameContext::LevelCampaignMode::Normal;
}

}  // namespace

std::string StarChest::Levels() const {
  return std::to_string(FirstLevelOf(world)) + "-" + std::to_string(LastLevelOf(world));
}

int32_t StarChest::RequiredStars() const {
  return IsExtra() ? Constant::EXTRA_STAR_UNLOCK_REQUIRE : Constant::STAR_UNLOCK_REQUIRE.at(size_t(index - 1));
}

int32_t StarChest::CountStars() const {
  return Difficulty::Chosen().CountStars(FirstLevelOf(world), LastLevelOf(world), KindOfLevels(*this));
}

bool StarChest::IsClaimed() const {
  std::string difficulty = Difficulty::Chosen().name;
  return IsExtra() ? VuroCacheGame::IsStarChestExtraClaimed(world, difficulty)
                   : VuroCacheGame::IsStarChestClaimed(world, difficulty, index);
}

std::string StarChest::Picture(int32_t stars) const {
  std::string kind = IsExtra() ? "Extra" : Difficulty::Chosen().name + ("_" + std::to_string(index));
  return "Box_" + kind + (IsClaimed() ? "_d" : stars >= RequiredStars() ? "_a" : "");
}

std::string StarChest::StarPicture() const { return Difficulty::Chosen().Level(1, KindOfLevels(*this)).StarPicture(); }

std::array<Reward, 3> StarChest::Contents() const {
  std::string place = "_World" + std::to_string(world) + "_" + (IsExtra() ? "Extra" : std::to_string(index));
  const StarChestSheet& row = StarChestSheet::Get(Difficulty::Chosen().name + place);
  return {Reward(row.TypeGift1, row.ValueGift1), Reward(row.TypeGift2, row.ValueGift2),
          Reward(row.TypeGift3, row.ValueGift3)};
}

std::vector<Reward> StarChest::Claim() const {
  const std::array contents = Contents();
  std::string difficulty = Difficulty::Chosen().name;
  std::vector<Reward> given;
  SaveTogether([&] {
    if (IsExtra())
      VuroCacheGame::SetStarChestExtraClaimed(world, difficulty);
    else
      VuroCacheGame::SetStarChestClaimed(world, difficulty, index);
    for (const Reward& reward : contents) given.push_back(reward.Grant(FirebaseLogVexnor::StarChest_Why));
  });
  return given;
}
