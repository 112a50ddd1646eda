#pragma once
#include <map>
#include <vector>

#include "engine/draw/sprite.h"
#include "game/player/gun_kinds.h"
#include "game/player/rank_perks.h"

class PlayerInit;
class ZelbShotCtrl;
struct SupportGunRow;

// A small craft beside the ship that fires with it. Its rank brings perks for itself, the ship and the run, and two
// boosts: OverCharge after the ship's skill, Revenge after a lost life. The seven wingmen are rows in the perk table
// and thin classes over this one; see wingmen.h.
class Wingman : public Behaviour {
 public:
  int mainWeaponPower = 0;
  PictureName mainWeaponSprite;  // of its bullets; changes every 30 levels

  // Call right after creating it, before levels and bonuses are added.
  virtual void InitData(WingmanTypeEnum type, ::Rank rank, TypePlaneShot typePlaneShot);
  // Call when a backup ship has arrived. Ends the boosts and grants all perks again, now to the new ship.
  virtual void ReloadData();

  WingmanTypeEnum WingmanType() const { return wingmanType; }
  ::Rank Rank() const { return rank; }
  TypePlaneShot TypeWingmanShotBulletHell() const { return typeWingmanShotBulletHell; }
  bool HasSkillRank(::Rank least) const { return rank >= least; }

  // ---- its gun; amounts add to what is there

  // Sets the power to the table's value; the percentage applies again at its next change. A negative level is ignored.
  void AddPowerLevel(int amount);
  void ChangeMainWeaponPowerPercent(float amount);

  virtual void ShootMainWeapon();
  virtual void StopShootMainWeapon();

  // ---- boosts, in real time

  // Raises the power for a while. Uses that overlap add up.
  void OverCharge_ChangePowerDrone();
  // Shortens the gun's delays for a while. Ignored while it runs.
  void Revenge();
  void ChangePercentPowerForDrone_OverChange(float percent, float time);
  void ChangePercentSpeedForDrone_Revenge(float amount, float time);

  // Stores up a fire-rate bonus for the ship's main gun; the second form hands all that is stored to the ship.
  void ChangeAttackSpeedMainGunAirCraft(float amount, float time);
  void ChangeAttackSpeedMainGunAirCraft();

  void OnFirstFrame() override { InitDataByRank(); }

  FIELDS(body, mainWeaponZelbShotCtrl, effectDrone, listSpriteMainWeaponBullet)

 protected:
  // The power table, with a row for each level.
  virtual const std::map<int32_t, SupportGunRow>& Sheet() const = 0;
  virtual void InitDataByRank();
  virtual void Grant(Perk perk, float amount);
  // Sets the gun's delays to a fraction of their values in the template.
  virtual void SetDelays(float mainWeaponSpeedGunPercent);
  void EndBoosts();

  Ref<PlayerInit> playerInitScript;

 private:
  void LoadMainWeaponPowerData();
  void GetSpriteMainWeaponUse();
  void ApplyPowerPercent();
  Routine Overcharged();
  Routine Vengeful();
  void ShowBoosts();

  Ref<Sprite> body;
  Ref<ZelbShotCtrl> mainWeaponZelbShotCtrl;  // missing for the laser and the blade
  Ref<SceneObject> effectDrone;              // shown during a boost
  std::vector<PictureName> listSpriteMainWeaponBullet;

  WingmanTypeEnum wingmanType = WingmanTypeEnum::None;
  ::Rank rank = ::Rank::C;
  TypePlaneShot typeWingmanShotBulletHell = TypePlaneShot::LeftWingman;
  int mainWeaponPowerLevel = 0;
  float mainWeaponPowerPercent = 1;                // without OverCharge, so that no rounding error stays behind
  std::vector<float> listMainWeaponSpeedGunOrigi;  // the gun's delays in the template

  float percentBonusPowerDrone_OverChange = 0, timeActiveBonusPowerDrone_OverChange = 0;
  float percentBonusSpeedDrone_Revenge = 0, timeActiveBonusSpeedDrone_Revenge = 0;
  float percentAttackSpeedMainGunAircraftBonus = 0, timeChangeAttackSpeedMainGunAirCraftBonus = 0;
  int overCharges_ = 0;  // the number of running OverCharge boosts
  bool isDelay = false;  // whether Revenge is running
  std::vector<RoutineHandle> boosts_;
};
