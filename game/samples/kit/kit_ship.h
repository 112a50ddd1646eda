#pragma once
#include "game/enemies/patterns/zelb_patterns.h"
#include "game/samples/kit/flight.h"
#include "game/samples/kit/reflective_laser.h"

namespace Zorvik {

// What the sample level makes of the kit's ship: each gun level brings a new skin and a wider fan, and the skill
// "Laser" shines for some seconds.
class KitShip : public Behaviour {
 public:
  void OnFirstFrame() override;

  FIELDS(skeleton, gun, laser, laserButton, laserSeconds, rechargeSeconds, laserPower)

 private:
  void ShowLevel(int level);
  Routine Shine();
  void Burn(const LaserHitInfo& hit);

  Ref<PlaneSkeletonCtrl> skeleton;
  Ref<ZelbNwayShot> gun;
  Ref<ReflectiveLaser> laser;
  Ref<SceneObject> laserButton;  // hidden until the laser can shine again
  float laserSeconds = 4, rechargeSeconds = 8;
  float laserPower = 30;  // damage a second
  float heat_ = 0;        // damage below 1 that has not counted yet
  RoutineHandle shining_;
};

}  // namespace Zorvik
