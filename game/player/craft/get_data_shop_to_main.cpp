#include "game/player/craft/get_data_shop_to_main.h"

#include <algorithm>
#include <map>

#include "game/frame/game_context.h"
#include "game/state/cache_game.h"
#include "game/state/config_tables.h"

COMPONENT(GetDataShopToMain)

using Context = GameContext;

void GetDataShopToMain::RegisterInstance() {
  ConfigLoader::Load();
  Singleton::RegisterInstance();
  Context::numItemPowerGet = 0;
  GetDataItemBonus();
  GetValueBullet();
  ShowWingmanChoose();
}

void GetDataShopToMain::GetDataItemBonus() {
  struct Ship {
    const char* name;
    int bonus;
  };
  static const std::map<int, Ship> ships{{1, {"Plane1", 0}},     {2, {"Plane2", 1}},     {3, {"Plane3", 2}},
                                         {4, {"Plane4Noel", 1}}, {5, {"Plane5Noel", 2}}, {6, {"Plane6", 1}},
                                         {7, {"Plane7", 3}}};
  bool tries = Context::modeGamePlay == Context::ModeGamePlay::TryPlane &&
               Context::typeOpenPopupFromTry == Context::TypeOpenPopupFromTry::Aircraft;
  auto ship = ships.find(tries ? CacheGame::GetSpaceShipUserTry() : CacheGame::GetSpaceShipUserSelected());
  if (ship == ships.end()) return;
  namePlaneUse = ship->second.name;
  powerBonusPlane = ship->second.bonus;
}

static float StepOf(const std::string& row, int step) {
  const auto& values = ShopUpgradeConfig::Get(row).list_PriceValue;
  return float(values.at(std::min(size_t(step), values.size() - 1)));
}

float GetDataShopToMain::GetValueFromShop(const std::string& nameItem, const std::string& typeUpgrade,
                                          const std::string& namePlane, int triggerItemPowerDrop,
                                          int valueBonusPlane) const {
  int step = triggerItemPowerDrop + valueBonusPlane + CacheGame::GetCurrentLvShopUpgrade(nameItem, typeUpgrade);
  return StepOf(nameItem + typeUpgrade + Context::VALUE + namePlane, step);
}

float GetDataShopToMain::GetMainWeaponQuantity(int triggerItemPowerDrop) const {
  int bought = CacheGame::GetCurrentLvShopUpgrade(Context::MAIN_WEAPON, Context::POWER);
  return StepOf("MainWeaponQuantityValue" + namePlaneUse, triggerItemPowerDrop + bought + totalPowerBonus);
}

void GetDataShopToMain::GetValueBullet() {
  int found = Context::numItemPowerGet;
  totalPowerBonus = powerBonusPlane + CacheGame::numItemPowerUpUse;
  mainWeaponPower = int(GetValueFromShop(Context::MAIN_WEAPON, Context::POWER, namePlaneUse, found, totalPowerBonus));
  mainWeaponQuantity = int(GetMainWeaponQuantity(found));
  mainWeaponSpeed = GetValueFromShop(Context::MAIN_WEAPON, Context::SPEED, namePlaneUse, 0, 0);
  laserPower = int(GetValueFromShop(Context::LASER, Context::POWER, "", 0, 0));
  missilePower = int(GetValueFromShop(Context::MISSILE, Context::POWER, "", 0, 0));
  windSlashPower = int(GetValueFromShop(Context::WINDSLASH, Context::POWER, "", 0, 0));
  superWeaponDuration = GetValueFromShop(Context::SUPER_WEAPON, Context::DURATION, "", 0, 0);
}

void GetDataShopToMain::ShowWingmanChoose() {
  auto powerOf = [this](const char* wingman) {
    return int(GetValueFromShop(Context::WINGMAN, Context::POWER, wingman, 0, 0));
  };
  powerWingman1Galting = powerOf("Galting1");
  powerWingman2AutoGalting = powerOf("AutoGalting2");
  powerWingman3Laser = powerOf("Laser3");
  powerWingman4DouleGalting = powerOf("DouleGalting4");
  powerWingman5HomingMissile = powerOf("HomingMissile5");
}
