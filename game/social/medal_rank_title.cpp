/*
 * Turns a player's medal rank into what screens show: RankOf looks up the level's code in
 * CachePvp::dictionaryRank, and the title and the badge's name are built from that number.
 */
#include "game/social/medal_rank_title.h"

#include "engine/ui/label.h"
#include "game/locale/script_localization.h"
#include "game/net/records/player.h"
#include "game/state/cache_pvp.h"

MedalRankTitle::MedalRankTitle(int32_t rank) {
  // Functions and not texts, so that the title is fetched in the language of the moment. A rank
  // outside 1 to 8 leaves "unknown".
  constexpr std::string (*kTitles[])() = {
      ScriptLocalization::rank_pvp_bronze,     ScriptLocalization::rank_pvp_silver,
      ScriptLocalization::rank_pvp_gold,       ScriptLocalization::rank_pvp_platinum,
      ScriptLocalization::rank_pvp_diamond,    ScriptLocalization::rank_pvp_master,
      ScriptLocalization::rank_pvp_challenger, ScriptLocalization::rank_pvp_legend};
  if (rank >= Bronze && rank <= Legend) rankTitle = kTitles[rank - Bronze]();
}

int32_t MedalRankTitle::RankOf(const Mp::Pvp::PlayerLevel& level) {
  auto found = CachePvp::dictionaryRank.find(level.code);
  return found == CachePvp::dictionaryRank.end() ? 0 : found->second;
}

std::string MedalRankTitle::TextOf(const Mp::Pvp::PlayerLevel& level) {
  int32_t rank = RankOf(level);
  std::string title = MedalRankTitle(rank).ToString(), symbol = CachePvp::ConvertChina(level.name.value_or(""));
  // Only a known rank gets its symbol: "Gold" and "III" give "Gold III".
  return rank && !symbol.empty() ? title + ' ' + Label::Literal(symbol) : title;
}

int32_t MedalRankTitle::MedalsOf(const Mp::Pvp::PlayerLevel& level) {
  // Codes other than these two, unknown ones included, count five.
  return level.code == "BRONZE" ? 3 : level.code == "SILVER" ? 4 : 5;
}

std::string MedalRankTitle::PictureOf(const Mp::Pvp::PlayerLevel& level) {
  return "PVP_rank_" + std::to_string(RankOf(level));
}
