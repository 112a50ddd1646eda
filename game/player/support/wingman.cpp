/*
 * Runs a wingman's gun, perks and timed boosts. InitData records the template's delays and claims
 * the gun for its owner; the first frame then grants the perks, which raise the power, store up
 * boost strength or pass to the ship and the run. Boosts are routines that change the power or the
 * delays, wait in real time and undo their change at the end. Power and delays are worked out from
 * the table and the recorded delays, not from their last values.
 */
#include "game/player/support/wingman.h"

#include "game/frame/sound_manager.h"
#include "game/player/craft/player_init.h"
#include "game/player/ships/aircraft.h"
#include "game/player/weapons/vexnor_patterns.h"
#include "game/state/hangar_value.h"

void Wingman::InitData(WingmanTypeEnum type, ::Rank newRank, TypePlaneShot typePlaneShot) {
  wingmanType = type;
  rank = newRank;
  typeWingmanShotBulletHell = typePlaneShot;
  // The wingman must already hang below its PlayerInit when this runs.
  playerInitScript = object().GetInParents<PlayerInit>();
  body->picture = HangarValue::WingmanIconSpriteName(int(type), int(rank));
  listMainWeaponSpeedGunOrigi.clear();
  if (!mainWeaponZelbShotCtrl) return;
  // Recorded before a boost scales them; SetDelays multiplies these values, so repeated boosts
  // cause no drift.
  for (const auto& shot : mainWeaponZelbShotCtrl->m_shotList) listMainWeaponSpeedGunOrigi.push_back(shot.m_afterDelay);
  VexnorShootSetData::SetOwnerOfAll(mainWeaponZelbShotCtrl, playerInitScript, typePlaneShot,
                                    TypeGunPlayerShotBulletHell::WingmanMainPower);
  // A second InitData would add the sound callback to each pattern again.
  for (auto& pattern : mainWeaponZelbShotCtrl->object().GetAll<ZelbBaseShot>()) {
    pattern->m_shotFiredCallbackEvents.Add([] { SoundManager::PlayEffect("wingman_shot"); });
  }
}

// The VIP bonus to its power is lost. The boosts and the run's coin and score bonuses are added a second time.
void Wingman::ReloadData() {
  // Must come first: each boost undoes its own change as it stops, which brings overCharges_ back
  // to 0 before the power is worked out anew.
  EndBoosts();
  mainWeaponPowerPercent = 1;
  ApplyPowerPercent();
  InitDataByRank();
}

// ---- perks

void Wingman::InitDataByRank() {
  ForEachPerk(wingmanType, rank, [this](Perk perk, float amount) { Grant(perk, amount); });
}

void Wingman::Grant(Perk perk, float amount) {
  switch (perk) {
    case Perk::OwnPower: return ChangeMainWeaponPowerPercent(amount);
    // Only stores strength and duration; the boost starts with OverCharge_ChangePowerDrone.
    // Revenge works the same way.
    case Perk::OverCharge: return ChangePercentPowerForDrone_OverChange(amount, kBoostSeconds);
    case Perk::Revenge: return ChangePercentSpeedForDrone_Revenge(amount, kBoostSeconds);
    case Perk::GoldSurge: return playerInitScript->ChangeCoinPercentBonus(amount);
    case Perk::ScoreBoost: return playerInitScript->ChangeScorePercentBonus(amount);
    default: return playerInitScript->Aircraft()->Grant(perk, amount);
  }
}

void Wingman::ChangeAttackSpeedMainGunAirCraft(float amount, float time) {
  percentAttackSpeedMainGunAircraftBonus += amount;
  timeChangeAttackSpeedMainGunAirCraftBonus += time;
}

void Wingman::ChangeAttackSpeedMainGunAirCraft() {
  // Handing over clears nothing, so a later call passes the same totals again.
  playerInitScript->Aircraft()->ChangeMainWeaponSpeedGunPercentTimer(percentAttackSpeedMainGunAircraftBonus,
                                                                     timeChangeAttackSpeedMainGunAirCraftBonus);
}

// ---- gun

void Wingman::AddPowerLevel(int amount) {
  if (amount < 0) return;
  mainWeaponPowerLevel += amount;
  LoadMainWeaponPowerData();
}

void Wingman::ChangeMainWeaponPowerPercent(float amount) {
  mainWeaponPowerPercent += amount;
  ApplyPowerPercent();
}

void Wingman::LoadMainWeaponPowerData() {
  // Levels past the table stay at its last row; the keys must run from 0 without gaps.
  mainWeaponPowerLevel = std::min(mainWeaponPowerLevel, int(Sheet().size()) - 1);
  mainWeaponPower = Sheet().at(mainWeaponPowerLevel).mainweapon_power;
  GetSpriteMainWeaponUse();
}

void Wingman::GetSpriteMainWeaponUse() {
  constexpr int kLevelsOfPicture = 30;
  // Whole division: levels 0 to 29 ask for picture 0, 30 to 59 for picture 1.
  ChoosePicture(listSpriteMainWeaponBullet, mainWeaponPowerLevel / kLevelsOfPicture, mainWeaponSprite);
}

void Wingman::ApplyPowerPercent() {
  // Brings back the plain table power first, or the percentages would compound with every call.
  LoadMainWeaponPowerData();
  // Each running OverCharge adds its bonus instead of multiplying. A table power of 200 at 1.25
  // with two boosts of 0.5 gives a factor of 2.25, so 450.
  float percent = mainWeaponPowerPercent + float(overCharges_) * percentBonusPowerDrone_OverChange;
  mainWeaponPower = int(float(mainWeaponPower) * percent);
}

void Wingman::SetDelays(float mainWeaponSpeedGunPercent) {
  if (!mainWeaponZelbShotCtrl) return;
  for (size_t i = 0; i < listMainWeaponSpeedGunOrigi.size(); ++i) {
    // The shot list must not have become shorter than it was in InitData.
    mainWeaponZelbShotCtrl->m_shotList.at(i).m_afterDelay = listMainWeaponSpeedGunOrigi[i] * mainWeaponSpeedGunPercent;
  }
}

void Wingman::ShootMainWeapon() {
  // Leaves a running pattern alone, so that repeated calls don't restart it.
  if (!mainWeaponZelbShotCtrl->shooting()) mainWeaponZelbShotCtrl->StartShotRoutine();
}

void Wingman::StopShootMainWeapon() { mainWeaponZelbShotCtrl->StopShotRoutine(); }

// ---- boosts. However a routine ends, it puts back what it changed; none outlives the wingman.

void Wingman::ChangePercentPowerForDrone_OverChange(float percent, float time) {
  percentBonusPowerDrone_OverChange += percent;
  timeActiveBonusPowerDrone_OverChange += time;
}

void Wingman::ChangePercentSpeedForDrone_Revenge(float amount, float time) {
  percentBonusSpeedDrone_Revenge += amount;
  timeActiveBonusSpeedDrone_Revenge += time;
}

void Wingman::OverCharge_ChangePowerDrone() { boosts_.push_back(Start(Overcharged())); }

void Wingman::Revenge() {
  if (!isDelay) boosts_.push_back(Start(Vengeful()));
}

void Wingman::EndBoosts() {
  // Takes the list out of the member before stopping anything, so the loop walks a list of its own
  // and boosts_ is already empty.
  for (RoutineHandle& boost : std::exchange(boosts_, {})) boost.Stop();
}

Routine Wingman::Overcharged() {
  auto change = [this](int by) {
    // A count, not a flag, since boosts may overlap: two of them take it through 1, 2, 1 and 0,
    // and the bonus is gone only after the last.
    overCharges_ += by;
    ApplyPowerPercent();
    ShowBoosts();
  };
  change(1);
  AtEnd over([change] { change(-1); });
  co_await RealSeconds(timeActiveBonusPowerDrone_OverChange);
}

Routine Wingman::Vengeful() {
  static constexpr float kShortestDelays = 0.2f;  // each backup ship strengthens Revenge, but no delay may reach 0
  auto set = [this](bool on) {
    isDelay = on;
    // A stored bonus of 0.3 leaves 0.7 of each delay; 0.9 would leave 0.1 and is held at 0.2.
    SetDelays(on ? std::max(1 - percentBonusSpeedDrone_Revenge, kShortestDelays) : 1);
    ShowBoosts();
  };
  set(true);
  AtEnd over([set] { set(false); });
  co_await RealSeconds(timeActiveBonusSpeedDrone_Revenge);
}

void Wingman::ShowBoosts() {
  // Both boosts share the effect, so it goes out only when neither is running.
  if (effectDrone) effectDrone->SetActive(overCharges_ > 0 || isDelay);
}
