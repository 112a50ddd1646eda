#include "game/enemies/enemy_collision.h"

#include "engine/world/collider.h"
#include "game/enemies/check_enemy_in_scene.h"
#include "game/enemies/enemy_action_2017.h"
#include "game/enemies/enemy_hp_bar.h"
#include "game/frame/effect_list.h"
#include "game/frame/sound_manager.h"

COMPONENT(CheckEnemyInScene)
COMPONENT(EnemyCollision)

void EnemyCollision::OnCreated() {
  enemyObj = Get<EnemyAction2017>();
  checkEnemyInScene = Get<CheckEnemyInScene>();
  if (Ref<SceneObject> first = object().child(0)) spr = first->Get<Tinted>();
}

void EnemyCollision::OnContact(Collider& other) {
  HandleContact(other);
  if (other.tag() == "DeadZone") enemyObj->Die(EnemyKilledBy::DeadZone);
}

void EnemyCollision::TakeDamage(int damage, bool fromServer) {
  EnemyAction2017& enemy = *enemyObj;
  enemy.currentHP -= damage;
  if (enemy.enemyHpBarIns) enemy.enemyHpBarIns->ChangeHPBar(enemy.currentHP, enemy.maxHP);
  if (enemy.currentHP > 0) {
    PoolExplosiveSmall(spr);
    SoundManager::SoundBullet_Enemy();
  } else if (!enemy.fxDie) {
    enemy.fxDie = true;
    enemy.Die(fromServer ? EnemyKilledBy::Server : EnemyKilledBy::Player);
    Pool_EffectDie();
  }
  EnemyCollisionBase::TakeDamage(damage, fromServer);
}

void EnemyCollision::LaserOnOnLaserHitTriggeredEnemy(int laserPower) {
  if (LevelIsOn() && checkEnemyInScene && checkEnemyInScene->enemyInScreen) TakeDamage(laserPower, false);
}

// The enemy is already back in its pool, but still at the position where it died.
void EnemyCollision::Pool_EffectDie() { EffectList::Play(&EffectList::enemyDie, position()); }
