#pragma once
#include "engine/world/collider.h"
#include "game/player/support/contact_weapons.h"
#include "game/player/support/wingman.h"
#include "game/player/weapons/vuro_laser.h"
#include "game/state/sheets.h"

// The seven wingmen. Each has a sheet for its power; five fire the patterns of their template, two switch a
// weapon on and off in cycles.

template <class PowerSheet>
class WingmanOf : public Wingman {
 protected:
  const std::map<int32_t, SupportGunRow>& Sheet() const override { return PowerSheet::GetDictionary(); }
};

class Wingman1Galting : public WingmanOf<WingM1GaltingSheet> {};
class Wingman2AutoGalting : public WingmanOf<WingM2AutoGaltingSheet> {};
class Wingman4DoubleGalting : public WingmanOf<WingM4DoubleGaltingSheet> {};
class Wingman5HomingMissile : public WingmanOf<WingM5HomingMissileSheet> {};
class Wingman6Splasher : public WingmanOf<WingM6SplasherSheet> {};

// Shows a laser beam in cycles. Revenge shortens both the beam and the pause.
class Wingman3Lazer : public WingmanOf<WingM3LazerSheet> {
 public:
  void ShootMainWeapon() override;
  void StopShootMainWeapon() override { cycle_.Stop(); }

  void OnCreated() override;

  FIELDS_AND(Wingman, laserHitScript, timeShowLaser, timeHideLaser)

 private:
  void SetDelays(float percent) override { times_ = {timeShowLaser * percent, timeHideLaser * percent}; }
  void LaserOnOnLaserHitTriggered(const Contacts::Hit& hitInfo);

  Ref<VuroLaser> laserHitScript;
  float timeShowLaser = 2, timeHideLaser = 3;
  VuroLaser::Times times_;  // the current times, which Revenge shortens
  RoutineHandle cycle_;
};

// Shows a blade of lightning in cycles. Revenge shortens the pause. The blade keeps the power that the wingman had at
// its start or at the last backup ship, so OverCharge does not reach it.
class Wingman7LightningBlade : public WingmanOf<WingM7LightningBladeSheet> {
 public:
  void InitData(WingmanTypeEnum type, ::Rank rank, TypePlaneShot typePlaneShot) override;
  // Unlike the others it keeps its power percentage, and its perks add to that.
  void ReloadData() override;
  void ShootMainWeapon() override;
  // Stops the cycle only: a blade that is shown stays shown.
  void StopShootMainWeapon() override { cycle_.Stop(); }

  FIELDS_AND(Wingman, listFxAnimDrone, lightBlade, colliderInChid, timeActiveBlade, timeHideBlade)

 private:
  void InitDataByRank() override;
  void Grant(Perk perk, float amount) override;
  void SetDelays(float percent) override { hidePercent_ = percent; }
  Routine ActiveBladeLoop();

  std::vector<Template> listFxAnimDrone;  // the blade's look, by rank
  Ref<SceneObject> lightBlade;
  Ref<PolygonCollider> colliderInChid;  // beside the WingmanLightningBladeCollision
  float timeActiveBlade = 2, timeHideBlade = 3;
  float hidePercent_ = 1;
  RoutineHandle cycle_;
};
