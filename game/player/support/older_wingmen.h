#pragma once
#include <vector>

#include "game/enemies/patterns/zelb_shot.h"
#include "game/player/support/wingman_move.h"
#include "game/player/weapons/vuro_laser.h"

// The wingmen of the older player set-up. They have no ranks; their power comes from the upgrade shop.

class WingmanGun : public Behaviour {
 public:
  virtual void WingmanStopShoot() {}
  virtual void WingmanStartShoot() {}
};

class WingmanGunBulletHell : public WingmanGun {
 public:
  void WingmanStartShoot() override;
  void WingmanStopShoot() override;

  FIELDS(mainWeaponZelb)

 private:
  Ref<ZelbShotCtrl> mainWeaponZelb;
};

class WingmanGunLaser : public WingmanGun {
 public:
  void WingmanStartShoot() override;
  void WingmanStopShoot() override { StopRoutines(); }

  void OnCreated() override;

  FIELDS(laserHitScript, timeShowLaser, timeHideLaser)

 private:
  void LaserOnOnLaserHitTriggered(const Contacts::Hit& hitInfo);

  Ref<VuroLaser> laserHitScript;
  float timeShowLaser = 2, timeHideLaser = 3;
  VuroLaser::Times times_;
};

// Names the gun of an older wingman's template.
class WingmanShootManager : public Behaviour {
 public:
  Ref<WingmanGun> wingmanGunIns;
  FIELDS(wingmanGunIns)
};

// Makes the chosen pair two seconds after its start, and carries it behind the ship.
class WingmanController : public WingmanCarrier {
 public:
  void WingmanStartShoot() { ForEachGun(&WingmanGun::WingmanStartShoot); }
  void WingmanStopShoot() { ForEachGun(&WingmanGun::WingmanStopShoot); }

  void OnFirstFrame() override;
  void OnFrame() override { FollowShip(); }

  FIELDS_AND(WingmanCarrier, listWingmanPrefab)

 private:
  void ShowWingmanChoose();
  Ref<SceneObject> Make(int type, float x);
  void ForEachGun(void (WingmanGun::*action)());

  std::vector<Template> listWingmanPrefab;  // by kind, from 1
  Ref<SceneObject> wingmanLeftUse, wingmanRightUse;
};
