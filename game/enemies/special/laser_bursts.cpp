#include "game/enemies/special/laser_bursts.h"

#include "engine/draw/line.h"
#include "engine/time/time.h"
#include "game/enemies/enemy_action_2017.h"
#include "game/frame/extension_methods.h"
#include "game/frame/sound_manager.h"

COMPONENT(EnemyLaserRoundter)
COMPONENT(SuperIceBeamController)
COMPONENT(EnemyLaserStatelliteController)

void LaserBursts::OnCreated() {
  if (spriteBasedLaserList.empty()) spriteBasedLaserList = object().GetAll<LethalBeam>(true);
  if (!blueLaserArc.empty()) return;
  for (auto& line : object().GetAll<Line>(true)) blueLaserArc.push_back(&line->object());
}

void LaserBursts::ShootLaserStep1() {
  onBurst();
  Start(Burst());
}

void LaserBursts::ShootLaserLoop(float timeLoop) {
  ShootLaserStep1();
  if (std::exchange(isShotLaserLoop, true)) return;
  ExtensionMethods::DoActionEveryTime(*this, timeLoop, [this] {
    if (object().GetInParents<EnemyAction2017>()->enemyInScreen) ShootLaserStep1();
  });
}

void LaserBursts::StopShootLaserWhenDie() {
  StopRoutines();
  ShowWarnings(false);
  SwitchBeams(false);
  isShotLaserLoop = false;
}

Routine LaserBursts::Warn(float seconds) {
  ShowWarnings(true);
  co_await Seconds(seconds);
  ShowWarnings(false);
}

Routine LaserBursts::Shine() {
  constexpr float kAfterglow = 0.1f;
  SwitchBeams(true);
  SoundManager::SoundLaser_Enemy();
  co_await Seconds(timeLaser + kAfterglow);
  SwitchBeams(false);
}

void LaserBursts::ShowWarnings(bool shown) {
  for (auto& warning : blueLaserArc) {
    if (warning) warning->SetActive(shown);
  }
}

void LaserBursts::SwitchBeams(bool on) {
  for (auto& beam : spriteBasedLaserList) {
    if (beam) beam->SetOn(on);
  }
}

// ---- the rotating laser

void EnemyLaserRoundter::OnFrame() {
  object().SetLocalAngle(object().localAngle() + 2 * speedRotation * Time::Delta());
}

Routine EnemyLaserRoundter::Burst() {
  effectLaser->object().SetActive(true);
  effectLaser->Play();
  co_await Seconds(1);
  co_await Warn(timeWarning);
  effectLaser->object().SetActive(false);
  co_await Shine();
}

void EnemyLaserRoundter::StopShootLaserWhenDie() {
  LaserBursts::StopShootLaserWhenDie();
  if (effectLaser) effectLaser->object().SetActive(false);
}

// ---- the hazard

Routine SuperIceBeamController::Burst() {
  co_await Warn(1);
  co_await Shine();
  parent()->SetAngle(0);
}
