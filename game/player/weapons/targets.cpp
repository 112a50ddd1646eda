#include "game/player/weapons/targets.h"

#include "engine/world/contacts.h"
#include "engine/world/layers.h"
#include "game/enemies/contact_table.h"
#include "game/enemies/enemy_collision_base.h"
#include "game/frame/effect_list.h"
#include "game/levels/main_scene.h"

static int EnemyLayer() {
  static const int layer = LayerNumber("Enemy");
  return layer;
}

std::vector<Ref<Collider>> EnemiesInPlayArea() {
  return Contacts::Overlapping(MainScene::Instance()->PlayArea(), 1u << EnemyLayer());
}

Ref<EnemyCollisionBase> HitBoxOf(const Collider& collider) {
  if (collider.object().layer() != EnemyLayer()) return {};
  auto manager = collider.Get<EnemyCollisionManager>();
  return manager ? manager->enemyCollisionBase : nullptr;
}

bool HitWithLaser(const Collider& collider, int power) {
  auto hitBox = HitBoxOf(collider);
  if (hitBox) hitBox->LaserOnOnLaserHitTriggeredEnemy(power);
  return bool(hitBox);
}

void HitByLastingContact(const Collider& collider, int power) {
  auto hitBox = HitBoxOf(collider);
  if (!hitBox) return;
  hitBox->TakeDamage(power, false);
  EffectList::Spark(collider.object());
}

void DestroyEnemyBullet(const Collider& collider) {
  static const Name bullet("EnemyBullet"), heavyBullet("BulletEnemyDestroyByWing");
  if (collider.tag() == bullet || collider.tag() == heavyBullet) GiveBackBullet(collider);
}
