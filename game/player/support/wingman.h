#pragma once
#include "engine/draw/picture.h"
#include "engine/object/behaviour.h"
#include "game/player/gun_kinds.h"
#include "game/state/craft.h"
#include "game/state/rank.h"

// A small craft beside the ship that fires with it.
class Wingman : public Behaviour {
 public:
  int mainWeaponPower = 0;
  PictureName mainWeaponSprite;

  virtual void InitData(WingmanTypeEnum type, Rank rank, TypePlaneShot typePlaneShot) = 0;
  virtual void AddPowerLevel(int amount) = 0;
  virtual void ChangeMainWeaponPowerPercent(float amount) = 0;
  virtual void ShootMainWeapon() = 0;
  virtual void StopShootMainWeapon() = 0;
  // Called when the ship has respawned after a hit, has used its skill, and was replaced by a backup ship.
  virtual void Revenge() = 0;
  virtual void OverCharge_ChangePowerDrone() = 0;
  virtual void ReloadData() = 0;
};
