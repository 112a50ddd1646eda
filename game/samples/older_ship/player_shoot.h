#pragma once
#include <vector>

#include "game/frame/extension_methods.h"
#include "game/player/weapons/bullet_values.h"
#include "game/player/weapons/vexnor_patterns.h"
#include "game/player/weapons/vuro_laser.h"

// The guns of the older ship: the main gun, and those that a pick-up lends for some seconds.
class PlayerShoot : public Behaviour {
 public:
  enum class TypeBulletGun { MainWeapon, Lazer, HomingMissle, WindSlash };

  // Takes the number and the speed of the main gun's bullets from the loadout.
  void SetDataWeaponSystem();
  void SetBulletGun(TypeBulletGun type);
  void SetMissleGun(float seconds);
  void SetLazerGun(float seconds);
  void SetWindSlash(float seconds);
  // Fires the main gun twice as fast.
  void SetChangeSpeedShot(float seconds);
  void StopAllGun();
  void LaserOnOnLaserHitTriggered(const Contacts::Hit& hit);

  void OnCreated() override;
  void OnDisabled() override { StopRoutines(); }

  FIELDS(mainWeaponZelb, laserHitScript, listGunMissile, windSlashZelb)

 private:
  void Lend(TypeBulletGun type, float seconds);
  void SetInterval(float seconds) { mainWeaponZelb->m_shotList.at(0).m_afterDelay = seconds; }

  Ref<ZelbShotCtrl> mainWeaponZelb, windSlashZelb;
  Ref<VexnorNwayShot> zelbNwayShotMainWeapon;
  Ref<VuroLaser> laserHitScript;
  std::vector<Ref<ZelbShotCtrl>> listGunMissile;
  bool setHitLaser = false;  // whether the laser already reports its hits
  DisposableCoroutine speedShotEnd_;
};

// The damage of an older bullet. Enemies read it from here, the bullet takes its own from the loadout.
class OlderBulletValue : public BulletValue {
 public:
  void OnCreated() override { zelbBulletIns = object().GetInParents<ZelbBullet>(); }
  void OnEnabled() override;
};
