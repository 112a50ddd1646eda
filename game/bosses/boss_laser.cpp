#include "game/bosses/boss_laser.h"

#include <cmath>

#include "engine/draw/line.h"
#include "game/enemies/special/lethal_contact.h"
#include "game/frame/sound_manager.h"

void BossLaserGun::OnCreated() {
  BossArmament::OnCreated();
  spriteBasedLaserList = object().GetAll<LaserBeam>(true);
  for (auto& beam : spriteBasedLaserList) beam->onHit.Add(this, &BossLaserGun::LaserOnOnLaserHitTriggered);
  SetBeams(false);
}

void BossLaserGun::ShootLaserStep1() {
  if (object().activeInTree()) Start(Shot());
}

Routine BossLaserGun::Charge(float seconds) {
  ShowCharge(true);
  co_await Seconds(seconds);
  ShowCharge(false);
  SetBeams(true);
  SoundManager::SoundLaser_Enemy();
}

Routine BossLaserGun::StopShootLaser() {
  co_await Seconds(timeAfterSweep);
  SetBeams(false);
  Trigger("isLaserIdle");
  OnRest();
}

void BossLaserGun::StopShootLaserWhenDie() {
  StopRoutines();
  ShowCharge(false);
  SetBeams(false);
}

void BossLaserGun::ShowCharge(bool shown) {
  charging_ = shown;
  SetShown(effectLaser, shown);
  for (auto& beam : spriteBasedLaserList) {
    if (beam) SetShown(beam->object().FindChild("warning"), shown);
  }
}

void BossLaserGun::SetBeams(bool on) {
  for (auto& beam : spriteBasedLaserList) {
    if (beam) beam->SetOn(on);
  }
}

void BossLaserGun::LaserOnOnLaserHitTriggered(Contacts::Hit hit) {
  LethalContact(*hit.collider, takesAllLivesInTutorial);
}

// ---- sweeps

Routine SweepingLaserGun::Shot() {
  Trigger("isLaserAttack2");
  co_await Charge(3);
  tweenRotLaser->to = NextTurn();
  tweenRotLaser->duration = SweepSeconds();
  tweenRotLaser->Restart();
  ++leftRightLaser;
}

void SweepingLaserGun::OnRest() {
  tweenRotLaser->SetEnabled(false);
  tweenRotLaser->object().SetLocalAngle(0);
}

void SweepingLaserGun::StopShootLaserWhenDie() {
  BossLaserGun::StopShootLaserWhenDie();
  if (tweenRotLaser) SweepingLaserGun::OnRest();
}

// Every frame, because the damaged form may widen the sweep in the middle of a charge.
void SweepingLaserGun::OnFrame() {
  constexpr float kLength = 13;
  if (!charging()) return;
  for (auto& beam : spriteBasedLaserList) {
    auto wedge = beam->object().FindPart<Line>("wedge");
    if (!wedge) continue;
    wedge->points = {{}, Turned({kLength, 0}, NextTurn() / 2)};
    wedge->width = {0, 2 * kLength * std::tan(SweepAngle() / 2 * kRadians)};
  }
}
