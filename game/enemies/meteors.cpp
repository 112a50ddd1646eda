#include "game/enemies/meteors.h"

#include "game/enemies/enemy_change_animation.h"
#include "game/frame/extension_methods.h"

COMPONENT(MeteorCollision)
COMPONENT(MeteorController)
COMPONENT(RandomShootMeteor)

// ---- the hit box

void MeteorCollision::OnContact(Collider& other) {
  HandleContact(other);
  if (other.tag() == "DeadZone") End(EnemyKilledBy::Player);
}

void MeteorCollision::Break(bool fromServer) {
  if (std::exchange(enemyObj->fxDie, true)) return;
  Get<EnemyAction2017>()->Shoot();
  Pool_EffectDie();
  EnemyKilledBy type = fromServer ? EnemyKilledBy::Server : EnemyKilledBy::Player;
  ExtensionMethods::Delay(
      *this, 0.1f, [this, type] { End(type); }, true);
}

Routine MeteorCollision::ShootSelf() {
  enemyObj->pathMover()->Pause(0);
  co_await Seconds(0.5f);
  if (std::exchange(enemyObj->fxDie, true)) co_return;
  Get<EnemyAction2017>()->Shoot();
  co_await Seconds(0.1f);
  End(EnemyKilledBy::Player);
  Pool_EffectDie();
}

void MeteorCollision::End(EnemyKilledBy type) {
  if (auto bullet = object().GetInParents<ZelbBullet>()) return ZelbObjectPool::Instance()->ReleaseBullet(bullet);
  enemyObj->Die(type);
}

// ---- the rock that shoots

void MeteorController::Shoot() {
  enemyChangeAnimation->Trigger("isAttack1");
  if (!enemyInScreen) return;
  for (auto& gun : gunCtrlList) gun->StartShotRoutine();
}

void MeteorController::Change_Atk_To_Idle() { enemyChangeAnimation->Trigger("isIdle"); }

// ---- the shower

RandomShootMeteor::RandomShootMeteor() {
  m_randomCenterAngle = 180, m_randomRangeSize = 360;
  m_randomSpeedMin = 1, m_randomSpeedMax = 3;
  m_randomDelayMin = 0.01f, m_randomDelayMax = 0.1f;
  m_evenlyDistribute = true;
}

bool RandomShootMeteor::Load(ZelbBullet& bullet) {
  auto source = object().GetInParents<BaseEnemy>();
  auto meteor = bullet.object().child(1)->Get<BaseEnemy>();
  meteor->maxHP = meteor->currentHP = source ? source->HitPointsOfPart(Hp) : Hp;
  meteor->fxDie = false;
  return true;
}
