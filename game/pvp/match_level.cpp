#include "game/pvp/match_level.h"

#include "engine/draw/preload.h"
#include "game/levels/waves/wave_cache_manager.h"
#include "game/pvp/match_kind.h"
#include "game/state/pvp_data_helper.h"

COMPONENT(PvPLevelManager)
COMPONENT(TournamentLevelManager)
COMPONENT(PVP2v2LevelManager)

PvPLevelManager::PvPLevelManager() : MatchLevel(MatchKind::kDuel) {}
TournamentLevelManager::TournamentLevelManager() : MatchLevel(MatchKind::kTournament) {}
PVP2v2LevelManager::PVP2v2LevelManager() : MatchLevel(MatchKind::kPair) {}

void MatchLevel::OnCreated() {
  const MatchKind& kind = MatchKind::Of(type_);
  GameContext::modeGamePlay = kind.mode;
  if (PvPDataHelper::GetDataForPvP().empty())  // the scene was opened by itself
    PvPDataHelper::SetDataForPvP(PvPDataHelper::GetMyDataString(type_));
  levelManager = Instantiate(Template::FromData(Json::Parse(R"({"name": "Level", "LevelManager": {}, "children": [
                                 {"name": "Start", "WaveManager": {}}]})")),
                             &object())
                     ->Get<LevelManager>();
  const MatchCache& cache = kind.Cache(kind.rank() ? PvPDataHelper::GetWaveCacheIndexForPvP() : 0);
  const Json waves = cache.Waves();
  Preload::Data(waves);
  auto manager = Instantiate(Template::FromData(waves), &object())->Get<WaveCacheManager>();
  manager->levelManager = levelManager;
  Instantiate(manager->background);
}
