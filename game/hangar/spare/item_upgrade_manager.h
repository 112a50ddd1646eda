#pragma once
#include "engine/ui/label.h"
#include "engine/ui/sprite.h"
#include "game/frame/game_context.h"

// One line of the upgrade shop: its level as a number and as dots, and the button with the price of the next level.
class UpgradeLine : public Behaviour {
 public:
  static constexpr const char *nameDotShow = "bar_upgrade_dot1", *nameDotHide = "bar_upgrade_dot0";

  void Show();

 private:
  void ShowLengthLevel(int32_t level, int32_t total);
  void ShowPriceInButton(int32_t price);

  std::string item, kind;  // "MainWeapon", "Power"
  Ref<Label> lLevel, lPrice;
  Ref<SceneObject> dots, affordable;
  Ref<UISprite> sBtnBuy;

  FIELDS(item, kind, lLevel, lPrice, dots, affordable, sBtnBuy)
};

// The upgrade shop of the game's older versions: levels of general upgrades, for gold. The hangars have replaced it,
// and no screen of the player's game opens it. Its lines lie below its object.
class ItemUpgradeManager : public Behaviour {
 public:
  using Names = GameContext;

  void ShowStartInfo();
  // Does nothing while a toast is pending, at the top level, or without the gold.
  void ClickButtonBuy(const std::string& item, const std::string& kind);

  void Btn_MainWeaPon_Power() { ClickButtonBuy(Names::MAIN_WEAPON, Names::POWER); }
  void Btn_MainWeaPon_Quantity() { ClickButtonBuy(Names::MAIN_WEAPON, Names::QUANTITY); }
  void Btn_MainWeaPon_Speed() { ClickButtonBuy(Names::MAIN_WEAPON, Names::SPEED); }
  void Btn_Life_Quantity() { ClickButtonBuy(Names::LIFE, Names::QUANTITY); }
  void Btn_Laser_Power() { ClickButtonBuy(Names::LASER, Names::POWER); }
  void Btn_Missile_Power() { ClickButtonBuy(Names::MISSILE, Names::POWER); }
  void Btn_WindSlash_Power() { ClickButtonBuy(Names::WINDSLASH, Names::POWER); }
  void Btn_SuperWeaPon_Duration() { ClickButtonBuy(Names::SUPER_WEAPON, Names::DURATION); }
  void Btn_Gold_DropChance() { ClickButtonBuy(Names::GOLD, Names::DROP_CHANCE); }
  void Btn_WingMan_Power() { ClickButtonBuy(Names::WINGMAN, Names::POWER); }
  void Btn_SecondaryWeapon_Power() { ClickButtonBuy(Names::SECONDARY_WEAPON, Names::POWER); }

  void Btn_IconPowerMainWeapon() { ShowToolTip(itemMainWeapon); }
  void Btn_IconSpeedMainWeapon() { ShowToolTip(itemMainWeapon); }
  void Btn_IconLifeQuantity() { ShowToolTip(itemLife); }
  void Btn_IconLaserPower() { ShowToolTip(itemSuperWeapon); }
  void Btn_IconMissilePower() { ShowToolTip(itemSuperWeapon); }
  void Btn_IconWindSlashPower() { ShowToolTip(itemSuperWeapon); }
  void Btn_IconDurationSuperWeapon() { ShowToolTip(itemSuperWeapon); }
  void Btn_IconGoldDropChange() { ShowToolTip(itemGold); }
  void Btn_IconWingmanPower() { ShowToolTip(itemWingman); }
  void Btn_IconSecondaryWeaponPower() { ShowToolTip(itemSecondaryWeapon); }

  void OnFirstFrame() override { ShowStartInfo(); }

 private:
  void ShowToolTip(Ref<SceneObject> group);

  Ref<SceneObject> objToolTip, itemMainWeapon, itemSuperWeapon, itemLife, itemGold, itemWingman, itemSecondaryWeapon;

  FIELDS(objToolTip, itemMainWeapon, itemSuperWeapon, itemLife, itemGold, itemWingman, itemSecondaryWeapon)
  OPERATIONS(ShowStartInfo, Btn_MainWeaPon_Power, Btn_MainWeaPon_Quantity, Btn_MainWeaPon_Speed, Btn_Life_Quantity,
             Btn_Laser_Power, Btn_Missile_Power, Btn_WindSlash_Power, Btn_SuperWeaPon_Duration, Btn_Gold_DropChance,
             Btn_WingMan_Power, Btn_SecondaryWeapon_Power, Btn_IconPowerMainWeapon, Btn_IconSpeedMainWeapon,
             Btn_IconLifeQuantity, Btn_IconLaserPower, Btn_IconMissilePower, Btn_IconWindSlashPower,
             Btn_IconDurationSuperWeapon, Btn_IconGoldDropChange, Btn_IconWingmanPower, Btn_IconSecondaryWeaponPower)
};

// Lets a button that leads to the upgrade shop glow on request.
class MessGlowButtonUpgrade : public Behaviour {
 public:
  void OnEnabled() override;
  void OnDisabled() override { glowInButton->SetActive(false); }

 private:
  Ref<SceneObject> glowInButton;

  FIELDS(glowInButton)
};
