#pragma once
#include <string>

#include "game/frame/singleton.h"

// The upgrade shop's values for the older guns in this run, without power-ups found later in the level.
class GetDataShopToMain : public Singleton<GetDataShopToMain> {
 public:
  int mainWeaponPower = 0, mainWeaponQuantity = 0;
  float mainWeaponSpeed = 0;
  int laserPower = 0, missilePower = 0, windSlashPower = 0;
  float superWeaponDuration = 0;  // of an item gun, in seconds
  int powerWingman1Galting = 0, powerWingman2AutoGalting = 0, powerWingman3Laser = 0, powerWingman4DouleGalting = 0,
      powerWingman5HomingMissile = 0;
  int secondaryWeaponPower = 0;  // set by scene data

  std::string namePlaneUse;  // the ship's part of a row's name
  int powerBonusPlane = 0;   // upgrade levels that the ship adds
  int totalPowerBonus = 0;   // with the power-ups taken into the level

  // The table value at the purchased level plus bonus levels; beyond the table, its last value.
  float GetValueFromShop(const std::string& nameItem, const std::string& typeUpgrade, const std::string& namePlane,
                         int triggerItemPowerDrop, int valueBonusPlane) const;
  // The number of bullets grows with the main gun's power.
  float GetMainWeaponQuantity(int triggerItemPowerDrop) const;

  FIELDS(secondaryWeaponPower)

 protected:
  void RegisterInstance() override;

 private:
  void GetDataItemBonus();
  void GetValueBullet();
  void ShowWingmanChoose();
};
