#include "game/enemies/enemy_collision.h"

#include "engine/world/collider.h"
#include "game/enemies/check_enemy_in_scene.h"
#include "game/enemies/enemy_action_2017.h"
#include "game/frame/effect_list.h"
#include "game/frame/sound_manager.h"

COMPONENT(CheckEnemyInScene)
COMPONENT(EnemyCollision)
COMPONENT(EnemyArmour)

void EnemyCollision::OnCreated() {
  enemyObj = object().GetInParents<BaseEnemy>();
  checkEnemyInScene = Get<CheckEnemyInScene>();
  if (auto generic = Get<EnemyAction2017>(); generic && !enemyHpBarIns) enemyHpBarIns = generic->enemyHpBarIns;
  spr = Get<Tinted>();
  if (Ref<SceneObject> first = object().child(0); first && !spr) spr = first->Get<Tinted>();
}

void EnemyCollision::OnContact(Collider& other) {
  HandleContact(other);
  if (other.tag() == "DeadZone") enemyObj->Die(EnemyKilledBy::DeadZone);
}

void EnemyCollision::TakeDamage(int damage, bool fromServer) {
  HitPoints hp = hitPoints();
  hp.left -= Loss(damage);
  if (enemyHpBarIns) enemyHpBarIns->ChangeHPBar(hp.left, hp.full);
  hp.left > 0 ? ShowHit() : Break(fromServer);
  EnemyCollisionBase::TakeDamage(damage, fromServer);
}

EnemyCollision::HitPoints EnemyCollision::hitPoints() { return {enemyObj->currentHP, enemyObj->maxHP}; }

void EnemyCollision::ShowHit() {
  PoolExplosiveSmall(spr);
  SoundManager::SoundBullet_Enemy();
}

void EnemyCollision::Break(bool fromServer) {
  if (std::exchange(enemyObj->fxDie, true)) return;
  enemyObj->Die(fromServer ? EnemyKilledBy::Server : EnemyKilledBy::Player);
  Pool_EffectDie();
}

void EnemyCollision::LaserOnOnLaserHitTriggeredEnemy(int laserPower) {
  if (LevelIsOn() && (!checkEnemyInScene || checkEnemyInScene->enemyInScreen)) TakeDamage(laserPower, false);
}

// The enemy is already back in its pool, but still at the position where it died.
void EnemyCollision::Pool_EffectDie() { EffectList::Play(&EffectList::enemyDie, position()); }

// ---- parts

// A controller above may refill a part before the part's own OnCreated has run.
EnemyCollision::HitPoints EnemyPartCollision::hitPoints() {
  return {currentHP, object().GetInParents<BaseEnemy>()->HitPointsOfPart(FullHitPoints())};
}

void EnemyPartCollision::ShowHit() {
  Pool_EffectTriggerBullet(object());
  EnemyCollision::ShowHit();
}

void EnemyArmour::OnContact(Collider& other) {
  HandleContact(other);
  if (other.tag() == "DeadZone") object().GetInParents<BaseEnemy>()->Die(EnemyKilledBy::DeadZone);
}
