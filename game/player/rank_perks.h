#pragma once
#include <functional>
#include <variant>

#include "game/state/craft.h"
#include "game/state/rank.h"

// The bonuses that a rank can give.
enum class Perk {
  // ---- for the ship, from its own rank or from a wingman's or the wing's
  MainPower,      // fraction added to the power of the main gun
  SecondPower,    // fraction added to the power of the second gun
  SkillPower,     // fraction added to the power of the skill
  SkillTime,      // seconds added to the skill's duration
  SkillCooldown,  // seconds added to the skill's cooldown
  SkillNumber,    // extra uses of the skill
  Life,

  // ---- for the wingman or wing itself
  OwnPower,    // fraction added to its power
  OverCharge,  // fraction added to its power for kBoostSeconds after the ship's skill
  Revenge,     // fraction taken off its delays for kBoostSeconds after a lost life
  LongBlade,
  WingSkillTime,
  WingSkillCooldown,
  WingSkillNumber,

  // ---- for the run
  GoldSurge,   // fraction added to its coins
  ScoreBoost,  // fraction added to its score
};

constexpr float kBoostSeconds = 5;

using Craft = std::variant<AircraftTypeEnum, WingmanTypeEnum, WingTypeEnum>;

// Calls `grant` for each perk of a craft, from rank C up to this rank.
void ForEachPerk(Craft craft, Rank rank, const std::function<void(Perk, float amount)>& grant);
