#pragma once
#include "engine/object/event.h"
#include "game/player/gun_kinds.h"
#include "game/state/craft.h"
#include "game/state/rank.h"

class PlayerInit;

// The wing, mounted behind the ship. It has a skill of its own, and gives bonuses to the rest of the craft.
class Wing : public Behaviour {
 public:
  int mainWeaponPower = 0;

  virtual void InitData(WingTypeEnum type, Rank rank, TypePlaneShot typeShot, Ref<PlayerInit> playerInit) = 0;
  virtual void AddPowerLevel(int amount) = 0;
  virtual void ChangePowerPercent(float amount) = 0;
  virtual void UseActiveSkill() = 0;

  WingTypeEnum WingType() const { return wingType; }
  int UsingSkillNumber() const { return usingSkillNumber; }
  float UsingSkillTime() const { return usingSkillTime; }
  float UsingSkillCountdownTime() const { return usingSkillCountdownTime; }
  Event<int> onUsingWingSkillNumberChange;  // the new count
  void ChangeUsingSkillNumber(int amount) { onUsingWingSkillNumberChange(usingSkillNumber += amount); }

 protected:
  WingTypeEnum wingType = WingTypeEnum::None;
  int usingSkillNumber = 0;
  float usingSkillTime = 0, usingSkillCountdownTime = 0;
};
