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

// Builds a player's craft when the level starts: a ship, up to two wingmen, a wing. From then on it keeps the lives
// left and what the run earns on top. A level has two: the player's own, and one that shows the partner of a match.
class PlayerInit : public Behaviour {
 public:
  TypePlayerByModeEnum typePlayerByMode = TypePlayerByModeEnum::CampaignPlayer;
  bool usingAircraftBackup = false;  // from the moment a backup ship is offered

  // Missing where there is none.
  Ref<::Aircraft> Aircraft() const { return aircraft; }
  Ref<Wingman> LeftWingman() const { return leftWingman; }
  Ref<Wingman> RightWingman() const { return rightWingman; }
  Ref<::Wing> Wing() const { return wing; }
  bool IsPartner() const { return typePlayerByMode == TypePlayerByModeEnum::PvP2v2Player; }

  // Shares added to the coins and scores of the run.
  float CoinPercentBonus() const { return coinPercentBonus; }
  float ScorePercentBonus() const { return scorePercentBonus; }
  void ChangeCoinPercentBonus(float amount);
  void ChangeScorePercentBonus(float amount) { scorePercentBonus += amount; }

  int Life() const { return life; }
  // In matches lives only get fewer.
  void ChangeNumberLife(int amount);

  void InitPlayer();
  // A ship of this kind takes the place of the current one.
  void InitAircraftBackup(AircraftTypeEnum typeAircraftBackup);
  // The partner picked up a power-up.
  void OnAddPowerUp(int32_t amount);

  // Adds lives whatever the mode.
  void InitLife(int amount) { SetLife(life + amount); }

  // What the ship copies for the weapons that pick-ups lend.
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

  // By kind, from 1.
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
