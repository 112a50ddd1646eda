#pragma once
#include <vector>

#include "engine/object/behaviour.h"
#include "engine/object/template.h"
#include "game/player/craft/loadout.h"
#include "game/player/gun_kinds.h"

class Aircraft;
class PlayerController;
class Wing;
class Wingman;
class WingmanMove;

// Builds a player's craft when the level starts: a ship, up to two wingmen and a wing. It then keeps the remaining
// lives and the run's coin and score bonuses. A level has two: the local player's, and one for the partner in a match.
class PlayerInit : public Behaviour {
 public:
  TypePlayerByModeEnum typePlayerByMode = TypePlayerByModeEnum::CampaignPlayer;
  bool usingAircraftBackup = false;  // from the moment a backup ship is offered
  bool isTestingMode = false;        // for developers: the partner of a match doesn't hear which enemies die here

  // Missing where there is none.
  Ref<::Aircraft> Aircraft() const { return aircraft; }
  Ref<Wingman> LeftWingman() const { return leftWingman; }
  Ref<Wingman> RightWingman() const { return rightWingman; }
  Ref<::Wing> Wing() const { return wing; }
  bool IsPartner() const { return typePlayerByMode == TypePlayerByModeEnum::PvP2v2Player; }

  // Bonuses on the run's coins and score, as fractions (0.1 is 10 %).
  float CoinPercentBonus() const { return coinPercentBonus; }
  float ScorePercentBonus() const { return scorePercentBonus; }
  void ChangeCoinPercentBonus(float amount);
  void ChangeScorePercentBonus(float amount) { scorePercentBonus += amount; }
  // What a bonus of this share brings on an amount, rounded up unless it drops the fraction.
  static int32_t BonusOn(int32_t amount, float share, bool dropsFraction = false);

  int Life() const { return life; }
  // Adds or removes lives. In matches, gains are ignored.
  void ChangeNumberLife(int amount);

  void InitPlayer();
  // A ship of this kind takes the place of the current one.
  void InitAircraftBackup(AircraftTypeEnum typeAircraftBackup);
  // The craft is out of the match.
  void HideWingmen();
  // The partner picked up a power-up.
  void OnAddPowerUp(int32_t amount);

  // Adds lives whatever the mode.
  void InitLife(int amount) { SetLife(life + amount); }

  // Templates of the guns that pick-ups grant; the ship instantiates them on first use.
  Template heatMissileZelbShotCtrl, waveCutterZelbShotCtrl, laserBeamAirCraft;

  void OnEnabled() override;
  void OnFirstFrame() override { InitPlayer(); }

  FIELDS(typePlayerByMode, heatMissileZelbShotCtrl, waveCutterZelbShotCtrl, laserBeamAirCraft, listAircraft,
         listWingman, listWing, wingmanMoveScript, mainWeaponSpeedPercentBonusAircraft,
         secondWeaponPowerPercentBonusAircraft, secondWeaponSpeedPercentBonusAircraft)

 private:
  void InitPlayerCampaign();
  void InitPlayerPvP2v2();
  void MakeCraft(const Loadout& loadout);
  void MakeAircraft(const Loadout::Piece<AircraftTypeEnum>& piece);
  Ref<Wingman> MakeWingman(const Loadout::Piece<WingmanTypeEnum>& piece, TypePlaneShot side);
  void MakeWing(const Loadout::Piece<WingTypeEnum>& piece);
  // Bonuses, lives and items that the ship takes along.
  void InitCarryOnItemAircraft();
  void InitUseRuneClanWar();
  void InitItemVip();
  void SetLife(int count);

  // Indexed by craft type minus 1.
  std::vector<Template> listAircraft, listWingman, listWing;
  Ref<WingmanMove> wingmanMoveScript;  // carries the wingmen

  Ref<::Aircraft> aircraft;
  Ref<Wingman> leftWingman, rightWingman;
  Ref<::Wing> wing;
  int life = 0;
  float coinPercentBonus = 0, scorePercentBonus = 0;
  float mainWeaponSpeedPercentBonusAircraft = 0, secondWeaponPowerPercentBonusAircraft = 0,
        secondWeaponSpeedPercentBonusAircraft = 0;
};
