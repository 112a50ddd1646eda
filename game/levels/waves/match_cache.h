#pragma once
#include <string>
#include <vector>

#include "engine/data/fields.h"

// How matches play a library of waves. The rows stand in content/levels/matches.json, one for each medal rank.
struct MatchCache {
  std::string library = "Matches";  // a file in content/levels
  std::string sky;
  float hitPoints = 1, shotPace = 1;   // factors on those of its enemies
  std::vector<std::string> stretches;  // the difficulties of its waves, in order

  FIELDS(library, sky, hitPoints, shotPace, stretches)

  // The caches of a kind of match.
  static const std::vector<MatchCache>& Of(const std::string& kind);

  // A new random plan, as text. It builds no waves.
  std::string RandomPlan() const;
  // The data of its WaveCacheManager.
  Json Waves() const;
};
