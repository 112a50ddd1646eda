#pragma once
#include <functional>
#include <variant>

#include "game/state/craft.h"
#include "game/state/rank.h"

// The bonuses that a rank can give.
enum class Perk {
  MainPower,      // fraction added to the power of the main gun
  SecondPower,    // fraction added to the power of the second gun
  SkillTime,      // seconds added to the skill's duration
  SkillCooldown,  // seconds added to the skill's cooldown
  SkillNumber,    // extra uses of the skill
  Life
};

using Craft = std::variant<AircraftTypeEnum, WingmanTypeEnum, WingTypeEnum>;

// Calls `grant` for each perk of a craft, from rank C up to this rank.
void ForEachPerk(Craft craft, Rank rank, const std::function<void(Perk, float amount)>& grant);
