#include "game/player/ships/skill_bullets.h"

#include "game/frame/extension_methods.h"
#include "game/player/weapons/bullet_values.h"
#include "game/player/weapons/vexnor_patterns.h"

COMPONENT(BulletActiveSkillPlane8)
COMPONENT(BulletActiveSkillPlaneIceShard)
COMPONENT(BulletChainsawController)

void SkillBullet::Despawn() { ZelbObjectPool::Instance()->ReleaseBullet(zelbBulletIns); }

// ---- bomb

void BulletActiveSkillPlane8::StartExplosive(float timeBeforeExplosiveUse) {
  ExtensionMethods::Delay(
      *this, timeBeforeExplosiveUse, [this] { Explode(); }, true);
}

void BulletActiveSkillPlane8::Explode() {
  if (isExplosiving) return;
  zelbBulletIns->Stop();
  Show(true);
  ExtensionMethods::Delay(
      *this, timeExistExplosive, [this] { Despawn(); }, true);
}

void BulletActiveSkillPlane8::Show(bool exploding) {
  isExplosiving = exploding;
  circleCollider2D->radius = exploding ? sizeBoxColliderExplosive : sizeBoxColliderNormal;
  explosiveFx->SetActive(exploding);
  sBullet->SetActive(!exploding);
}

// ---- shard

Routine BulletActiveSkillPlaneIceShard::StopAndShoot(float seconds) {
  explosiveFx->SetActive(true);
  co_await RealSeconds(seconds);
  zelbBulletIns->StopAfter(seconds);
  co_await RealSeconds(0.5f);
  auto value = Get<BulletPlayerValue>();
  for (auto& gun : listGunCtrlUse) {
    VexnorShootSetData::SetOwnerOfAll(gun, value->PlayerInitIns(), TypePlaneShot::Aircraft,
                                      value->TypeGunPlayerShotBulletHellInBullet());
    gun->StartShotRoutine();
  }
}

void BulletActiveSkillPlaneIceShard::FinishTweenShootMainWeapon() {
  for (auto& gun : listGunCtrlUse) gun->StopShotRoutine();
  Despawn();
}

void BulletActiveSkillPlaneIceShard::OnDisabled() { explosiveFx->SetActive(false); }

// ---- saw

Routine BulletChainsawController::FlyAndStay() {
  constexpr float kStart = 0.04f;  // its way is measured from here
  co_await RealSeconds(kStart);
  zelbBulletIns->StopAfter(kStart + posMove.y / (zelbBulletIns->m_speed * object().up().y));
  co_await Until([this] { return !zelbBulletIns->shooting(); });
  co_await Seconds(3.5f / GetTimeSphereOfObj(Get<Clock>()));
  Despawn();
}
