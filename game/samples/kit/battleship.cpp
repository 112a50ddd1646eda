#include "game/samples/kit/battleship.h"

#include <limits>

#include "engine/data/random.h"
#include "engine/time/time.h"
#include "game/frame/extension_methods.h"
#include "game/frame/fu.h"
#include "game/frame/helper_halk.h"
#include "game/samples/kit/bullets.h"
#include "game/samples/kit/player_parts.h"
#include "game/samples/kit/turns.h"

COMPONENT(Zorvik::Demo::Battleship)
COMPONENT(Zorvik::Demo::GunTurret)
COMPONENT(Zorvik::Demo::BattleshipSpawnPoint)
COMPONENT(Zorvik::Demo::GunDemo1)
COMPONENT(Zorvik::Demo::BossDemo1)

namespace Zorvik::Demo {

// ---- the body

void Battleship::Restart() {
  BaseEnemy::Restart();
  currentHP = std::numeric_limits<int32_t>::max();
}

void Battleship::ForceRemove() {
  Die(EnemyKilledBy::TimeOut);
  BaseEnemy::ForceRemove();
}

void Battleship::OnGunDie() {
  if (!DieWhenAllGunDie || !allGun.Empty()) return;
  ExtensionMethods::Delay(*this, DieDelay, [this] { Die(EnemyKilledBy::Player); });
}

// ---- guns

void GunTurret::OnLateFrame() {
  if (battleshipBody) SetPosition(battleshipBody->object().world().Point(offsetToBody));
  auto ship = QuickAccess::Player::transform();
  if (LookAtPlayer && ship) object().SetAngle(Fu::LockAt2D(ship->position() - position(), 180));
}

void GunTurret::Restart() {
  BaseEnemy::Restart();
  IsRunning = true;
  if (startShotOnRestart && _shotCtrl) _shotCtrl->StartShotRoutine();
  if (battleshipBody) battleshipBody->allGun.Add(this);
}

void GunTurret::Die(EnemyKilledBy type) {
  LeaveLevel(type);
  IsRunning = false;
  if (!battleshipBody) return;
  battleshipBody->allGun.Remove(this);
  battleshipBody->OnGunDie();
}

void GunTurret::Explode() {
  auto explosion = Fu::SpawnExplosion(dieExplosion, position());
  auto rider = explosion ? explosion->Get<DruExplosion>() : nullptr;
  if (rider && battleshipBody) rider->target = &battleshipBody->object(), rider->offset = offsetToBody;
}

void GunTurret::ForceRemove() {
  Die(EnemyKilledBy::TimeOut);
  BaseEnemy::ForceRemove();
}

void BattleshipSpawnPoint::Restart() {
  startShotOnRestart = false;
  GunTurret::Restart();
}

void BattleshipSpawnPoint::StartSpawnEnemy() {
  auto spawn = [this] { FreeWave::Instance()->StartTurn("FreeTurn1", &object()); };
  ExtensionMethods::DoActionEveryTime(*this, 10, spawn, true);
}

// ---- guns that appear one after the other

void GunDemo1::OnCreated() {
  myRenderer = object().GetInChildren<Sprite>();
  myCollider = object().GetInChildren<Collider>();
}

void GunDemo1::SetShown(bool shown) {
  myCollider->SetEnabled(shown);
  myRenderer->SetEnabled(shown);
  if (_shotCtrl) shown ? _shotCtrl->StartShotRoutine() : _shotCtrl->StopShotRoutine();
}

void GunDemo1::SetCountToShow(int count) {
  _countToShow = count;
  if (count == 0 && IsRunning) ShowUp();
}

void GunDemo1::Restart() {
  startShotOnRestart = false;
  GunTurret::Restart();
  SetCountToShow(properties.empty() ? 0 : int(properties[0]));
  if (CountToShow() > 0) Hide();
}

// ---- the boss

void BossDemo1::OnGunDie() {
  Battleship::OnGunDie();
  for (GunTurret& gun : allGun) {
    if (auto* hidden = dynamic_cast<GunDemo1*>(&gun)) hidden->SetCountToShow(hidden->CountToShow() - 1);
  }
}

void BossDemo1::Halt() {
  pathMover()->Stop();
  patrol_.End();
  wandering_.Stop();
}

void BossDemo1::MovePatrol() {
  Halt();
  patrol_ = MoveXTo(&object(), -radius, radius / speed / 2).OwnedBy(this).Then([this] {
    patrol_ = MoveXTo(&object(), radius, radius / speed).Loops(-1, Tween::kBackAndForth).Ease(Ease::InOutSine);
    patrol_.OwnedBy(this);
  });
}

void BossDemo1::MoveRandom() {
  Halt();
  stopPathPosition = position();
  wandering_ = Start(Wander());
}

Routine BossDemo1::Wander() {
  for (Vec2 target = stopPathPosition;; co_await NextFrame()) {
    if (Distance(position(), target) < 0.3f) target = GetRandomTargetValue(stopPathPosition);
    SetPosition(HelperHalk::MovedTowards(position(), target, speed * Time::Delta()));
  }
}

Vec2 BossDemo1::GetRandomTargetValue(Vec2 centre) const {
  return centre + UpAt(Random::Between(0, 360)) * Random::Between(0, radius);
}

void BossDemo1::SpawnBabyEnemy() {
  for (int i = 0; i < 5; ++i) FreeWave::Instance()->StartTurn("Baby", &object());
}

}  // namespace Zorvik::Demo
