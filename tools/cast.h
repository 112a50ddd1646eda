#pragma once
#include <string>
#include <vector>

#include "engine/input/hand.h"
#include "game/levels/waves/recipe.h"
#include "game/levels/waves/turn_manager.h"

// One kind of enemy as tests/content/levels/Cast.txt brings it in, for tests and tools that go through all kinds.
class CastMember {
 public:
  std::string name;  // of its template, without the folder
  Recipe::Group group;

  static std::vector<CastMember> All() {
    std::vector<CastMember> all;
    for (const Recipe::Wave& wave : Recipe::Of("Cast").waves) {
      all.emplace_back().group = wave.groups.at(0);
      all.back().name = wave.groups[0].enemy.substr(wave.groups[0].enemy.find('/') + 1);
    }
    return all;
  }

  static CastMember Named(const std::string& name) {
    for (CastMember& each : All()) {
      if (each.name == name) return each;
    }
    throw DataError("the cast has no " + name);
  }

  // Runs its turn in the present scene, without a wave around it, and returns the enemy as soon as it is there.
  // A further call gives the same object its next life.
  Ref<BaseEnemy> Enter(Hand& hand) {
    if (!turn_) {
      Recipe level;
      level.waves.push_back({{group}});
      turn_ = Instantiate(Template::FromData(level.Waves().at(0)["children"].Items().at(0)))->Get<TurnManager>();
      hand.Wait(0.1);
    }
    turn_->BeginTurn();
    hand.WaitUntil([this] { return bool(turn_->object().GetInChildren<BaseEnemy>()); }, 2);
    return turn_->object().GetInChildren<BaseEnemy>();
  }

 private:
  Ref<TurnManager> turn_;
};
