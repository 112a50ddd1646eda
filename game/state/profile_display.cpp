// What profile screens show of a player: ranks of two against two, and craft.

#include <algorithm>

#include "game/locale/script_localization.h"
#include "game/state/cache_pvp.h"
#include "game/state/player_data_util.h"

namespace {

const struct PairRank {
  const char *code, *chest;
  std::string (*title)();
} kPairRanks[] = {{"BRONZE", CachePvp::CHEST_1, ScriptLocalization::rank_pvp_bronze},
                  {"SILVER", CachePvp::CHEST_2, ScriptLocalization::rank_pvp_silver},
                  {"GOLD", CachePvp::CHEST_3, ScriptLocalization::rank_pvp_gold},
                  {"PLATINUM", CachePvp::CHEST_4, ScriptLocalization::rank_pvp_platinum},
                  {"DIAMOND", CachePvp::CHEST_5, ScriptLocalization::rank_pvp_diamond}};

const PairRank* FindPairRank(const std::string& code) {
  const PairRank* found = std::ranges::find(kPairRanks, code, &PairRank::code);
  return found == std::end(kPairRanks) ? nullptr : found;
}

// The last position that holds a 1. Position 0 is never the one to avoid.
std::optional<int32_t> LastUnlocked(const std::vector<int32_t>& unlocked, int32_t avoided = 0) {
  for (auto position = int32_t(unlocked.size()); position-- > 0;) {
    if (unlocked[size_t(position)] == 1 && (position != avoided || position == 0)) return position;
  }
  return {};
}

int32_t ShownShip(int32_t selected, const PlayerProfileData& profile) {
  if (selected <= PlayerProfileData::kShips) return selected;
  return LastUnlocked(profile.listAirCraft).value_or(selected - 1) + 1;
}

int32_t ShownWingman(int32_t selected, int32_t other, const PlayerProfileData& profile) {
  if (selected <= PlayerProfileData::kWingmen) return selected;
  return LastUnlocked(profile.listWingman, other).value_or(selected);
}

int32_t shownLeftWingman = 0;
STATICS(shownLeftWingman)

}  // namespace

const std::map<std::string, int32_t> CachePvp::dictionaryRank = {{"BRONZE", 1},     {"SILVER", 2},  {"GOLD", 3},
                                                                 {"PLATINUM", 4},   {"DIAMOND", 5}, {"MASTER", 6},
                                                                 {"CHALLENGER", 7}, {"LEGEND", 8}};

std::string CachePvp::MedalRank2v2Title(Text chestName) {
  const PairRank* rank = FindPairRank(chestName);
  return rank ? rank->title() : "";
}

std::string CachePvp::GetSpriteNameChest(Text chest) {
  const PairRank* rank = FindPairRank(chest);
  return rank ? rank->chest : "";
}

int32_t CachePvp::HighestShip(const PlayerProfileData& profile) { return ShownShip(profile.selectedShip, profile); }

int32_t CachePvp::HighestShipTournament(const PlayerProfileData& profile) {
  return ShownShip(profile.selectedShipTournament, profile);
}

int32_t CachePvp::HighestWing(const PlayerProfileData& profile) {
  if (profile.selectedWing <= PlayerProfileData::kWings) return profile.selectedWing;
  return LastUnlocked(profile.listWing).value_or(profile.selectedWing);
}

int32_t CachePvp::HighestWingmanLeft(const PlayerProfileData& profile) {
  return shownLeftWingman = ShownWingman(profile.selectedLeftWingman, profile.selectedRightWingman, profile);
}

int32_t CachePvp::HighestWingmanRight(const PlayerProfileData& profile) {
  return ShownWingman(profile.selectedRightWingman, shownLeftWingman, profile);
}
