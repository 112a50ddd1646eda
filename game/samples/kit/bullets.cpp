/*
 * Turns hits of the player's bullets into damage and gives bullets and explosion effects back to
 * their pools. EnemyHit reads the bullet's power, damages its enemy and then calls Explosion(),
 * which spawns the effect and releases the bullet. A bullet that leaves the view or meets the dead
 * zone is released without an effect.
 */
#include "game/samples/kit/bullets.h"

#include "engine/data/random.h"
#include "engine/draw/camera.h"
#include "engine/time/time.h"
#include "game/enemies/patterns/zelb_bullet.h"
#include "game/frame/const.h"
#include "game/frame/extension_methods.h"
#include "game/frame/fu.h"

COMPONENT(Zorvik::DruBullet)
COMPONENT(Zorvik::EnemyHit)
COMPONENT(Zorvik::DruExplosion)

namespace Zorvik {

void DruBullet::OnCreated() {
  Rect view = Camera::MainView().Area();
  bottomLeft = view.low, topRight = view.high;
  randomNumber = Random::Below(4);
}

void DruBullet::OnFrame() {
  // Bullets with different numbers look in different frames, which spreads the cost: with 2 it is
  // frames 2, 7, 12 and so on.
  if (Time::Frame() % 5 != randomNumber) return;
  if (!Rect{bottomLeft, topRight}.Widened(1).Contains(position())) Release();
}

void DruBullet::OnContact(Collider& other) {
  if (other.object().name() == Const::deadZone) Release();
}

void DruBullet::Explosion() {
  // A bullet that is no longer active neither spawns another effect nor goes back to the pool a
  // second time.
  if (!object().activeInTree()) return;
  Fu::SpawnExplosion(explosionPrefab, position());
  Release();
}

void DruBullet::Release() { ZelbObjectPool::Instance()->ReleaseBullet(Get<ZelbBullet>()); }

void EnemyHit::OnCreated() {
  if (!m_BaseEnemy) m_BaseEnemy = object().GetInParents<BaseEnemy>();
}

void EnemyHit::OnContact(Collider& other) {
  if (other.tag() == Const::deadZone) return m_BaseEnemy->Die(EnemyKilledBy::DeadZone);
  if (other.tag() != "PlayerBullet") return;
  auto bullet = other.Get<DruBullet>();
  if (!bullet) return;
  m_BaseEnemy->OnTakeDamage(bullet->power);
  bullet->Explosion();
}

void DruExplosion::Despawn(float delay) {
  ExtensionMethods::Delay(*this, delay, [this] { OnAnimationExplosionFinish(); });
}

void DruExplosion::OnAnimationExplosionFinish() { Pool::Named(Const::explosiveName)->GiveBack(&object()); }

void DruExplosion::OnFrame() {
  if (target) SetPosition(target->world().Point(offset));
}

}  // namespace Zorvik
