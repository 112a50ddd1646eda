#include "game/enemies/special/enemy_energy_orb.h"

#include "engine/device/log.h"
#include "engine/draw/particles.h"
#include "engine/time/time.h"
#include "engine/ui/tweens.h"
#include "engine/world/collider.h"
#include "game/frame/const.h"
#include "game/frame/effect_list.h"

COMPONENT(Enemy305NhangnangluongFX)
COMPONENT(EnemyAction_305Nhangnangluong)

// ---- the orb

Routine Enemy305NhangnangluongFX::SetDataStart() {
  auto growth = Get<TweenScale>();
  growth->SetEnabled(false);
  object().SetLocalScale(growth->from);
  co_await Seconds(0.1f);
  growth->Restart();
  Get<Particles>()->Play();
}

void Enemy305NhangnangluongFX::SetupWhenEnemyDie() {
  StopRoutines();
  object().SetParent(&Pool::Named(Const::explosiveName)->object());
  startMoveDown = true;
  Get<TweenScale>()->SetEnabled(false);
}

void Enemy305NhangnangluongFX::OnFrame() {
  if (startMoveDown) SetPosition(position() - object().up() * (Time::Delta() * speedFxMoveDown));
}

void Enemy305NhangnangluongFX::OnContact(Collider& other) {
  if (other.tag() == "DeadZone") Despawn();
}

void Enemy305NhangnangluongFX::Despawn() { Pool::Named(Const::explosiveName)->GiveBack(&object()); }

void Enemy305NhangnangluongFX::Pool_EffectEnemyDie() { EffectList::Play(&EffectList::enemyDie, position()); }

// ---- its carrier

Routine EnemyAction_305Nhangnangluong::Pool_FxBonangluong() {
  co_await Seconds(0.1f);
  Log::Info("sinh ra bo nang luong");
  const Template& from = EffectList::Instance()->fxEnemy305Nhangnangluong;
  auto orb = Pool::Named(Const::explosiveName)->Take(from, {position()}, &object())->Get<Enemy305NhangnangluongFX>();
  orb->Start(orb->SetDataStart());
}

void EnemyAction_305Nhangnangluong::OnDespawned() {
  if (auto orb = object().GetInChildren<Enemy305NhangnangluongFX>()) orb->Despawn();
}
