/*
 * Sets up a wing, keeps its picture in step with the ship, and runs its skill. InitData stores the
 * kind, rank and owner; the first frame then adds the sheet's skill values and the perks, some of
 * which go on to the ship. Power is worked out again from the table whenever the level or the
 * percentage changes.
 */
#include "game/player/support/wing.h"

#include "game/player/craft/player_init.h"
#include "game/player/ships/aircraft.h"
#include "game/state/hangar_value.h"

void Wing::InitData(WingTypeEnum type, ::Rank newRank, TypePlaneShot typeShot, Ref<PlayerInit> playerInit) {
  wingType = type;
  rank = newRank;
  typeShotBulletHell = typeShot;
  playerInitScript = playerInit;
  fxAnimWingUse->Get<Sprite>()->picture = HangarValue::WingIconSpriteName(int(type), int(rank));
}

void Wing::InitDataByRank() {
  // Below rank C the wing gets neither skill values nor perks.
  if (!HasSkillRank(::Rank::C)) return;
  const WingSheet& row = WingSheet::Get(int(wingType));
  // These calls add to what is there, so running this method twice would double the values.
  ChangeUsingSkillNumber(row.using_skill_number);
  ChangeUsingSkillTime(row.using_skill_time);
  ChangeUsingSkillCountdownTime(row.using_skill_cooldown_time);
  ForEachPerk(wingType, rank, [this](Perk perk, float amount) { Grant(perk, amount); });
}

void Wing::Grant(Perk perk, float amount) {
  switch (perk) {
    case Perk::OwnPower: return ChangePowerPercent(amount);
    case Perk::WingSkillTime: return ChangeUsingSkillTime(amount);
    case Perk::WingSkillCooldown: return ChangeUsingSkillCountdownTime(amount);
    case Perk::WingSkillNumber: return ChangeUsingSkillNumber(int(amount));
    // Perks that don't concern the wing go to the ship, which must exist by the first frame.
    default: return playerInitScript->Aircraft()->Grant(perk, amount);
  }
}

// The picture leans with the ship's, and is hidden while the ship is lost.
void Wing::OnLateFrame() {
  const SceneObject& hull = playerInitScript->Aircraft()->body->object();
  fxAnimWingUse->SetActive(hull.active());
  fxAnimWingUse->SetLocalAngle(hull.localAngle());
  fxAnimWingUse->SetLocalScale(hull.localScale());
}

// ---- power

void Wing::AddPowerLevel(int amount) {
  if (amount < 0) return;
  mainWeaponPowerLevel += amount;
  LoadMainWeaponPowerData();
}

void Wing::ChangePowerPercent(float amount) {
  mainWeaponPowerPercent += amount;
  LoadMainWeaponPowerData();
}

void Wing::LoadMainWeaponPowerData() {
  // The sheet's keys must run from 0 without gaps: with 100 rows, level 120 becomes 99, the last
  // key.
  mainWeaponPowerLevel = std::min(mainWeaponPowerLevel, int(Sheet().size()) - 1);
  // Starts from the table, not from the former power, so rounding never builds up. A table power
  // of 15 at 1.25 gives 18.75, cut to 18.
  mainWeaponPower = int(float(Sheet().at(mainWeaponPowerLevel).mainweapon_power) * mainWeaponPowerPercent);
}

// ---- skill

int Wing::SkillPower() const { return playerInitScript->IsPartner() ? 0 : mainWeaponPower; }

void Wing::UseActiveSkill() {
  // Without this, two runs of the skill would overlap.
  skill_.Stop();
  skill_ = Start(Skill());
}
