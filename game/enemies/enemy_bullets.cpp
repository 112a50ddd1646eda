#include "game/enemies/enemy_bullets.h"

#include <algorithm>

#include "engine/data/random.h"
#include "engine/object/scene.h"
#include "engine/time/time.h"
#include "game/enemies/base_enemy.h"
#include "game/frame/extension_methods.h"
#include "game/frame/sound_manager.h"

COMPONENT(BulletEnemyController)
COMPONENT(BulletEnemy_307BolantoaController)
COMPONENT(Bullet_EnemyW10_SplitshotAlien)
COMPONENT(BulletHomingPlayer)
COMPONENT(BulletHealthCollision)
COMPONENT(DeActiveBulletSlyte4)

namespace {

void Release(const Ref<ZelbBullet>& bullet) { ZelbObjectPool::Instance()->ReleaseBullet(bullet); }

}  // namespace

// ---- pulsing

void BulletEnemyController::OnEnabled() {
  if (typeEnemyBullet == TypeEnemyBullet::EchGreen && tweenScaleEchGreen) tweenScaleEchGreen->Restart();
}

void BulletEnemyController::OnDisabled() {
  if (typeEnemyBullet != TypeEnemyBullet::EchGreen || !tweenScaleEchGreen) return;
  object().SetLocalScale(1);
  tweenScaleEchGreen->SetEnabled(false);
}

// ---- spinning

Routine BulletEnemy_307BolantoaController::SetShootFromBullet() {
  co_await Seconds(Random::Between(0.2f, 0.4f));
  Get<ZelbBullet>()->Stop();
  tweenBulletRotation->Restart();
  GetTypeGunToShoot();
  co_await Seconds(1.6f);
  for (auto& gun : listTypeGun.at(size_t(valueChooseOld)).oneTypeGun) gun->StartShotRoutine();
}

void BulletEnemy_307BolantoaController::GetTypeGunToShoot() {
  valueChooseOld = Random::Other(valueChooseOld, int(listTypeGun.size()));
}

void BulletEnemy_307BolantoaController::ShootMainWeaponStep3() {
  StopShootMainWeapon();
  ExtensionMethods::Delay(*this, 0.1f, [this] { Release(Get<ZelbBullet>()); });
}

void BulletEnemy_307BolantoaController::StopShootMainWeapon() {
  for (auto& gun : listTypeGun.at(size_t(valueChooseOld)).oneTypeGun) gun->StopShotRoutine();
}

void BulletEnemy_307BolantoaController::OnDisabled() {
  if (tweenBulletRotation) tweenBulletRotation->SetEnabled(false);
}

// ---- splitting

Routine Bullet_EnemyW10_SplitshotAlien::SetShootFromBullet() {
  Ref<ZelbShotCtrl> gun = Random::Pick(gunCtrlListUse);
  co_await Seconds(0.66f);
  Ref<ZelbBullet> bullet = Get<ZelbBullet>();
  bullet->Stop();
  gun->StartShotRoutine();  // its first pattern fires inside this call
  Release(bullet);
}

void Bullet_EnemyW10_SplitshotAlien::StopMainWeapon() {
  for (auto& gun : gunCtrlListUse) gun->StopShotRoutine();
}

// ---- bending

void BulletHomingPlayer::OnEnabled() {
  target = Scenes::FindWithTag("player");
  followed_ = 0;
}

void BulletHomingPlayer::OnFrame() {
  if (followed_ >= timeFollow || !target) return;
  followed_ += Time::Delta();
  float most = speed * Time::Delta();
  object().SetAngle(object().angle() +
                    std::clamp(AngleBetween(object().angle(), AngleOf(target->position() - position())), -most, most));
}

// ---- shot down

void BulletHealthCollision::OnEnabled() {
  EnemyCollision::OnEnabled();
  enemyObj->currentHP = enemyObj->maxHP;
  enemyObj->fxDie = false;
}

void BulletHealthCollision::ShowHit() { SoundManager::SoundBullet_Enemy(); }

void BulletHealthCollision::Break(bool) {
  if (!std::exchange(enemyObj->fxDie, true)) Pool_EffectDie();
  Release(parent()->Get<ZelbBullet>());
}

// ---- a pause

void DeActiveBulletSlyte4::DeActive() {
  ExtensionMethods::Delay(*this, 3.5f, [this] { FinishedShot(); });
}
