#pragma once
#include <string>

#include "game/frame/singleton.h"

// What the upgrade shop gives the older guns in this run. Power-ups found later in the level are not in here.
class GetDataShopToMain : public Singleton<GetDataShopToMain> {
 public:
  int mainWeaponPower = 0, mainWeaponQuantity = 0;
  float mainWeaponSpeed = 0;
  int laserPower = 0, missilePower = 0, windSlashPower = 0;
  float superWeaponDuration = 0;  // of an item gun, in seconds
  int powerWingman1Galting = 0, powerWingman2AutoGalting = 0, powerWingman3Laser = 0, powerWingman4DouleGalting = 0,
      powerWingman5HomingMissile = 0;
  int secondaryWeaponPower = 0;  // as the scene has it

  std::string namePlaneUse;  // the ship's part of a row's name
  int powerBonusPlane = 0;   // steps that the ship brings along
  int totalPowerBonus = 0;   // with the power-ups taken into the level

  // A value by the step that was bought, and steps on top; the last one serves all that follow.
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
