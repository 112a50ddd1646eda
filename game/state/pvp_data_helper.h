#pragma once
#include <cstdint>
#include <string>

#include "engine/object/statics.h"

// The waves of a match, on which its players agree before it starts: one of the wave caches of its kind, and a plan, as
// text. Each player proposes both, and the server chooses.
class PvPDataHelper {
 public:
  // What this player proposes for a kind of match (CachePvp::typePVP): the cache of their medal rank, and a new random
  // plan. Defined with the kinds, in game/pvp.
  static int32_t GetMyWaveCacheIndex(int32_t type);
  static std::string GetMyDataString(int32_t type);

  // Takes what the server chose for a kind of match. Without an agreement each game plays waves of its own.
  static void TakeAgreed(int32_t type, int32_t index, const std::string& plan);

  // What was agreed for the coming match.
  static void SetWaveCacheIndexForPvP(int32_t index) { cacheIndex = index; }
  static int32_t GetWaveCacheIndexForPvP() { return cacheIndex; }
  static void SetDataForPvP(std::string plan) { data = std::move(plan); }
  static const std::string& GetDataForPvP() { return data; }

 private:
  static inline int32_t cacheIndex = 0;
  static inline std::string data;

  STATICS(cacheIndex, data)
};
