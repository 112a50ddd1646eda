/*
 * Adds a content check that builds every level recipe and every scene, and looks for wave setups
 * that can't work. Both go through the same helper, which loads the objects and hands their roots
 * to LookAtLevel. Problems are reported with the file's name in front.
 */
#include "engine/data/check.h"
#include "engine/data/content.h"
#include "engine/object/loader.h"
#include "game/levels/waves/level_manager.h"
#include "game/levels/waves/recipe.h"
#include "game/player/craft/player_init.h"

namespace {

template <class T>
std::vector<Ref<T>> All(const std::vector<SceneObject*>& roots) {
  std::vector<Ref<T>> all;
  for (SceneObject* root : roots) {
    for (Ref<T>& each : root->GetAll<T>(true)) all.push_back(each);
  }
  return all;
}

// Reports setups that would stall a level forever, or spawn its enemies before the ship has arrived.
void LookAtLevel(const std::vector<SceneObject*>& roots, const ContentCheck::Report& report) {
  for (Ref<TurnManager>& turn : All<TurnManager>(roots)) {
    // Such a turn has neither a last enemy nor a time limit to finish it, so its wave would not
    // end.
    if (turn->CountEnemies() == 0 && turn->timeToEnd <= 0) {
      report(turn->object().Path() + ": a turn needs enemies or a time to end");
    }
  }
  auto waves = All<WaveManager>(roots);
  // The rule about the first wave concerns whole levels only, so objects without a level manager
  // or a player are let off.
  if (waves.empty() || All<LevelManager>(roots).empty() || All<PlayerInit>(roots).empty()) return;
  if (!waves[0]->object().GetAll<TurnManager>(true).empty()) {
    report(waves[0]->object().Path() +
           ": a level begins with a wave without turns, which ends when the ship has arrived");
  }
}

const bool checked = ContentCheck::Add([](const ContentCheck::Report& report) {
  // Takes two outlets: the loader's findings go to the one passed in, those of LookAtLevel go to
  // the report in any case.
  auto check = [&](const std::string& file, const Json::List& objects, const ContentCheck::Report& faults) {
    auto tell = [&](const std::string& problem) { report(file + ": " + problem); };
    Loader::Check(file, objects, faults, [&](const std::vector<SceneObject*>& roots) { LookAtLevel(roots, tell); });
  };
  for (const std::string& level : Content::List("levels", ".txt")) {
    // Caught for each level, so that one broken recipe doesn't keep the rest from being checked.
    try {
      Recipe recipe = Recipe::Of(level);
      check("levels/" + level, recipe.Scene()["objects"].Items(), report);
      check("levels/" + level, recipe.Waves(), report);
    } catch (const DataError& error) {
      report(error.what());
    }
  }
  // Other errors in these scenes are reported by the general scene check.
  for (const std::string& scene : Content::List("scenes", ".json")) {
    check("scenes/" + scene, (*Content::ReadJson("scenes/" + scene + ".json"))["objects"].Items(),
          [](const std::string&) {});
  }
});

}  // namespace
