#pragma once
#include <map>

#include "engine/object/event.h"
#include "game/player/gun_kinds.h"
#include "game/player/rank_perks.h"

class PlayerInit;
struct SupportGunRow;

// The wing, mounted behind the ship. It has a skill of its own and gives perks to the rest of the craft. The three
// wings are rows in the perk table and thin classes over this one; see wings.h.
class Wing : public Behaviour {
 public:
  int mainWeaponPower = 0;  // the damage of one hit of its skill

  // Call right after creating it, before levels and bonuses are added.
  virtual void InitData(WingTypeEnum type, ::Rank rank, TypePlaneShot typeShot, Ref<PlayerInit> playerInit);

  WingTypeEnum WingType() const { return wingType; }
  ::Rank Rank() const { return rank; }
  TypePlaneShot TypeShotBulletHell() const { return typeShotBulletHell; }
  bool HasSkillRank(::Rank least) const { return rank >= least; }

  // ---- its power; amounts add to what is there, a negative level is ignored

  void AddPowerLevel(int amount);
  void ChangePowerPercent(float amount);

  // ---- its skill; the skill panel counts the uses and the time between them

  // Starts the skill; a running one starts over.
  void UseActiveSkill();

  int UsingSkillNumber() const { return usingSkillNumber; }
  float UsingSkillTime() const { return usingSkillTime; }
  float UsingSkillCountdownTime() const { return usingSkillCountdownTime; }
  Event<int> onUsingWingSkillNumberChange;  // the new count; raised also for a change by 0
  void ChangeUsingSkillNumber(int amount) { onUsingWingSkillNumberChange(usingSkillNumber += amount); }
  void ChangeUsingSkillTime(float amount) { usingSkillTime += amount; }
  void ChangeUsingSkillCountdownTime(float amount) { usingSkillCountdownTime += amount; }

  void OnFirstFrame() override { InitDataByRank(); }
  void OnLateFrame() override;

  FIELDS(fxAnimWingUse)

 protected:
  // The power table, with a row for each level.
  virtual const std::map<int32_t, SupportGunRow>& Sheet() const = 0;
  // The skill from start to end, in real time.
  virtual Routine Skill() = 0;
  // The power of the skill; 0 for a partner's wing, which hurts nobody here.
  int SkillPower() const;

  Ref<PlayerInit> playerInitScript;

 private:
  void InitDataByRank();
  void Grant(Perk perk, float amount);
  void LoadMainWeaponPowerData();

  Ref<SceneObject> fxAnimWingUse;  // carries its picture
  WingTypeEnum wingType = WingTypeEnum::None;
  ::Rank rank = ::Rank::C;
  TypePlaneShot typeShotBulletHell = TypePlaneShot::Wing;
  int usingSkillNumber = 0;
  float usingSkillTime = 0, usingSkillCountdownTime = 0;
  int mainWeaponPowerLevel = 0;
  float mainWeaponPowerPercent = 1;
  RoutineHandle skill_;
};
