#include "game/pvp/match_kind.h"

#include <algorithm>

#include "game/net/records/player.h"
#include "game/social/medal_rank_title.h"
#include "game/state/cache_game.h"
#include "game/state/cache_pvp.h"
#include "game/state/pvp_data_helper.h"

namespace {

using Mode = GameContext::ModeGamePlay;

const Mp::Pvp::PlayerLevel* RankAlone() { return &CachePvp::PlayerLevel; }
const Mp::Pvp::PlayerLevel* RankInPairs() { return &CachePvp::PlayerLevel2vs2; }
const Mp::Pvp::PlayerLevel* NoRank() { return nullptr; }

constexpr MatchKind kKinds[] = {
    {"PVPLevel", Mode::pvp, "PVPMain", "duel", CacheGame::GetSpaceShipUserSelected, RankAlone, false},
    {"Tournament", Mode::Tournament, "Home", "tournament", CacheGame::GetSpaceShipTournament, NoRank, true},
    {"PVP2v2", Mode::PVP2vs2, "Home", "pair", CacheGame::GetSpaceShipUserSelected, RankInPairs, false},
};

}  // namespace

const MatchKind& MatchKind::Of(int32_t type) {
  return kKinds[type == kDuel || type == kPair ? type : int32_t(kTournament)];
}
const MatchKind& MatchKind::Now() { return Of(CachePvp::typePVP); }

const MatchCache& MatchKind::Cache(int32_t index) const {
  const std::vector<MatchCache>& all = MatchCache::Of(caches);
  return all.at(index >= 0 && index < int32_t(all.size()) ? size_t(index) : 0);
}

// An unknown rank is number 0 and also gets the first cache.
int32_t PvPDataHelper::GetMyWaveCacheIndex(int32_t type) {
  const Mp::Pvp::PlayerLevel* rank = MatchKind::Of(type).rank();
  return rank ? std::max(MedalRankTitle::RankOf(*rank) - 1, 0) : 0;
}

std::string PvPDataHelper::GetMyDataString(int32_t type) {
  return MatchKind::Of(type).Cache(GetMyWaveCacheIndex(type)).RandomPlan();
}

void PvPDataHelper::TakeAgreed(int32_t type, int32_t index, const std::string& plan) {
  const bool isAgreed = index != -1 && !plan.empty();
  SetWaveCacheIndexForPvP(isAgreed ? index : GetMyWaveCacheIndex(type));
  SetDataForPvP(isAgreed ? plan : GetMyDataString(type));
}
