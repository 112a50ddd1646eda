#pragma once
#include <functional>
#include <variant>

#include "game/state/craft.h"
#include "game/state/rank.h"

// What a rank can bring.
enum class Perk {
  MainPower,      // share added to the power of the ship's main gun
  SecondPower,    // and of its second gun
  SkillTime,      // seconds that the skill lasts longer
  SkillCooldown,  // seconds until it can be used again
  SkillNumber,    // further uses
  Life
};

using Craft = std::variant<AircraftTypeEnum, WingmanTypeEnum, WingTypeEnum>;

// Goes through what a craft has by its rank, from C up.
void ForEachPerk(Craft craft, Rank rank, const std::function<void(Perk, float amount)>& grant);
