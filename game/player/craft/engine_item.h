#pragma once
#include "engine/object/behaviour.h"
#include "game/state/rank.h"

class PlayerInit;

// An engine item that the craft carries. It can strengthen the ship's guns and skill, and enemy drops. Each bonus is
// added to the earlier ones, and their sum is applied.
class EngineItem : public Behaviour {
 public:
  ::Rank Rank() const { return rank; }
  bool HasSkillRank(::Rank least) const { return rank >= least; }

  // Amounts are fractions (0.1 is 10 %); negative ones are ignored.
  void ChangeMainWeaponPowerPercent(float amount);
  void ChangeSecondWeaponPowerPercent(float amount);
  void ChangePowerActiveSkillPercent(float amount);
  // Whole percents.
  void ChangeBonusDropEnginePercent(float amount);
  void ChangeBonusDropItemPowerPercent(float amount);
  void ChangeBonusDropCoinPercent(float amount);

  void OnFirstFrame() override;

  FIELDS(rank)

 private:
  ::Rank rank = ::Rank::C;
  Ref<PlayerInit> playerInitScript;
  float percentBonusDamageMainGun = 0, percentBonusDamageSecondGun = 0, percentBonusDamageActiveSkill = 0;
  float percentBonusDropEngine = 0, percentBonusDropCoin = 0, percentBonusDropItemPower = 0;
};
