#include "game/levels/waves/match_cache.h"

#include <map>
#include <sstream>

#include "engine/data/check.h"
#include "engine/data/content.h"
#include "game/levels/waves/recipe.h"
#include "game/levels/waves/wave_cache_manager.h"

namespace {

constexpr const char *kLibrary = "Matches", *kCaches = "levels/matches.json";

// How many waves the library has of each difficulty. Reading their enemies too would take far longer.
const std::map<int, int>& WaveCounts() {
  static const std::map<int, int> counts = [] {
    std::map<int, int> count;
    std::istringstream words(Content::ReadText(std::string("levels/") + kLibrary + ".txt"));
    for (std::string word; words >> word;) {
      if (int key = 0; word == "difficulty" && words >> key) ++count[key];
    }
    return count;
  }();
  return counts;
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
  return WaveCacheManager::RandomPlan(sections, [](int key) {
    auto count = WaveCounts().find(key);
    if (count == WaveCounts().end()) throw DataError("no wave of matches has the difficulty " + std::to_string(key));
    return count->second;
  });
}

Json MatchCache::Waves() const {
  Recipe waves = Recipe::Of(kLibrary);
  waves.endure *= hitPoints;
  waves.balance.shotPace = shotPace;
  for (const std::string& each : stretches) waves.stretches.push_back({each});
  Json cache = waves.Cache();
  cache["WaveCacheManager"]["background"] = "skies/" + sky;
  return cache;
}
