#include "game/samples/bullet_game/ships.h"

#include "game/frame/fu.h"

COMPONENT(ZelbSpaceship)
COMPONENT(ZelbEnemy)
COMPONENT(ZelbPlayer)

static bool Named(const Collider& collider, const char* word) {
  return collider.object().name().str().find(word) != std::string::npos;
}

// Whether it was still in flight.
static bool TakeBack(Ref<ZelbBullet> bullet) {
  if (!bullet || !bullet->isActive()) return false;
  ZelbObjectPool::Instance()->ReleaseBullet(bullet);
  return true;
}

void ZelbSpaceship::Explosion() { Fu::SpawnExplosion(m_explosionPrefab, position()); }

void ZelbEnemy::OnContact(Collider& other) {
  if (m_hp <= 0 || !Named(other, "PlayerBullet") || !other.parent()) return;
  auto bullet = other.parent()->Get<ZelbPlayerBullet>();
  if (!TakeBack(bullet)) return;
  m_hp -= bullet->m_power;
  auto ship = Get<ZelbSpaceship>();
  if (m_hp > 0) {
    if (ship->m_animator) ship->m_animator->SetTrigger("Damage");
    return;
  }
  if (auto score = Scenes::FindFirst<ZelbScore>()) score->AddPoint(m_point);
  ship->Explosion();
  object().Destroy();
}

bool ZelbPlayer::Hits(Collider& other) {
  if (Named(other, "EnemyBullet")) return TakeBack(other.object().GetInParents<ZelbBullet>());
  return Named(other, "Enemy");
}

void ZelbPlayer::OnContact(Collider& other) {
  if (isHit_ || !Hits(other)) return;
  isHit_ = true;
  if (m_manager) m_manager->GameOver();
  Get<ZelbSpaceship>()->Explosion();
  object().Destroy();
}
