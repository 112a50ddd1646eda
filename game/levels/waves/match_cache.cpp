#include "game/levels/waves/match_cache.h"

#include <map>
#include <sstream>

#include "engine/data/check.h"
#include "engine/data/content.h"
#include "game/levels/waves/recipe.h"
#include "game/levels/waves/wave_cache_manager.h"

namespace {

constexpr const char* kCaches = "levels/matches.json";

// How many waves a library has of each difficulty. Reading their enemies too would take far longer.
const std::map<int, int>& WaveCounts(const std::string& library) {
  static std::map<std::string, std::map<int, int>> counts;
  auto [place, isNew] = counts.try_emplace(library);
  if (!isNew) return place->second;
  std::istringstream words(Content::ReadText("levels/" + library + ".txt"));
  for (std::string word; words >> word;) {
    if (int key = 0; word == "difficulty" && words >> key) ++place->second[key];
  }
  return place->second;
}

const bool cachesChecked = ContentCheck::Add([](const ContentCheck::Report& report) {
  for (const Json::Member& kind : Content::ReadJson(kCaches)->Members()) {
    for (const MatchCache& cache : MatchCache::Of(kind.name)) {
      if (!Template::Exists("skies/" + cache.sky)) report(std::string(kCaches) + ": there is no sky " + cache.sky);
      if (cache.stretches.empty() || cache.RandomPlan().empty()) report(std::string(kCaches) + ": a cache needs waves");
    }
  }
});

}  // namespace

const std::vector<MatchCache>& MatchCache::Of(const std::string& kind) {
  static std::map<std::string, std::vector<MatchCache>> all;
  auto [place, isNew] = all.try_emplace(kind);
  if (isNew) ReadJson((*Content::ReadJson(kCaches))[kind], place->second);
  return place->second;
}

std::string MatchCache::RandomPlan() const {
  std::vector<ZigZag> sections;
  for (const std::string& each : stretches) sections.push_back({each});
  const std::map<int, int>& counts = WaveCounts(library);
  return WaveCacheManager::RandomPlan(sections, [&](int key) {
    auto count = counts.find(key);
    if (count == counts.end()) throw DataError(library + " has no wave of the difficulty " + std::to_string(key));
    return count->second;
  });
}

Json MatchCache::Waves() const {
  Recipe waves = Recipe::Of(library);
  waves.endure *= hitPoints;
  waves.balance.shotPace = shotPace;
  for (const std::string& each : stretches) waves.stretches.push_back({each});
  Json cache = waves.Cache();
  cache["WaveCacheManager"]["background"] = "skies/" + sky;
  return cache;
}
