#pragma once
#include "engine/object/scene.h"
#include "game/levels/waves/level_balance.h"
#include "game/pvp/match_kind.h"
#include "game/state/pvp_data_helper.h"

// The craft that a match of each medal rank is made for, from Bronze on: those of the campaign's levels, and for the
// last two ranks those that end Hard and Hell (tools/balance/worlds.md). Two against two begins later.
inline LevelBalance FittingCraft(int rank, MatchKind::Type type = MatchKind::kDuel) {
  constexpr const char* kLevels[] = {"Level7", "Level22", "Level40", "Level62", "Level85", "Level105"};
  constexpr const char* kLevelsOfPairs[] = {"Level22", "Level34", "Level48", "Level66", "Level85", "Level105"};
  constexpr int kSplasher = 6, kLightningBlade = 7, kIceShard = 9, kThunderBolt = 10, kA = 3, kS = 4, kSS = 5;
  if (rank <= 6) return LevelBalance::Of((type == MatchKind::kPair ? kLevelsOfPairs : kLevels)[rank - 1]);
  if (rank == 7) return {.ship = {kIceShard, kA, 67}, .wingmen = {{kLightningBlade, kA, 59}, {kSplasher, kA, 59}}};
  return {.ship = {kThunderBolt, kSS, 81}, .wingmen = {{kLightningBlade, kS, 71}, {kSplasher, kS, 71}}};
}

// Loads a match of this rank with random waves. They begin with LevelManagerCore::NextWave.
inline void LoadMatch(int rank, MatchKind::Type type = MatchKind::kDuel, const char* scene = "PVPLevel") {
  PvPDataHelper::SetWaveCacheIndexForPvP(rank - 1);
  PvPDataHelper::SetDataForPvP(MatchKind::Of(type).Cache(rank - 1).RandomPlan());
  GameContext::modeGamePlay = MatchKind::Of(type).mode;
  Scenes::Load(scene);
}
