/*
 * Fires a timed burst from beams on turning mounts. StartShootLaser clears whatever still runs and
 * starts Burst, which warms up, switches the beams on, sets the mounts sweeping and ends in
 * FadeOut. Hits come back through the callback that OnCreated attaches, and are dealt with
 * mainWeaponPower.
 */
#include "game/player/weapons/laser_gun_aircraft.h"

#include "game/frame/sound_manager.h"
#include "game/player/weapons/targets.h"

COMPONENT(LaserGunAirCraftElement)
COMPONENT(LaserGunAirCraft)

void LaserGunAirCraftElement::RotateLaser() {
  Sweep().from = laserPositionFrom;
  Sweep().to = laserPositionTo;
  Sweep().Restart();
}

void LaserGunAirCraftElement::FinishLaser() {
  // The sweep is disabled first, or it could turn the mount away from its rest angle again.
  Sweep().SetEnabled(false);
  object().SetAngle(laserPositionFrom);
}

void LaserGunAirCraft::OnCreated() {
  for (auto& beam : spriteBasedLaserList) {
    beam->onHit.Add(this, &LaserGunAirCraft::LaserOnOnLaserHitTriggered);
    beam->TurnOff();
  }
}

void LaserGunAirCraft::StartShootLaser() {
  StopShootLaserWhenDie();
  if (object().activeInTree()) Start(Burst());
}

void LaserGunAirCraft::StopShootLaserWhenDie() {
  StopRoutines();
  effectLaser->Stop();
  SwitchOff();
}

Routine LaserGunAirCraft::Burst() {
  effectLaser->object().SetActive(true);
  effectLaser->Play();
  co_await Seconds(0.2f);
  SoundManager::PlayEffect("player_laser");
  for (auto& beam : spriteBasedLaserList) beam->TurnOn();
  for (auto& mount : laserGunAirCraftElements) mount->RotateLaser();
  // A full burst takes 0.2 + 4 + 0.5 = 4.7 seconds, and the beams stay on through the fade.
  co_await Seconds(4);
  co_await FadeOut();
}

Routine LaserGunAirCraft::FadeOut() {
  effectLaser->Stop();
  co_await Seconds(0.5f);
  SwitchOff();
}

void LaserGunAirCraft::SwitchOff() {
  for (auto& beam : spriteBasedLaserList) beam->TurnOff();
  for (auto& mount : laserGunAirCraftElements) mount->FinishLaser();
}

void LaserGunAirCraft::LaserOnOnLaserHitTriggered(Contacts::Hit hitInfo) {
  HitWithLaser(*hitInfo.collider, mainWeaponPower);
}
