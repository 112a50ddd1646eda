#include "game/bosses/boss_parts.h"

#include "game/bosses/phases.h"
#include "game/enemies/patterns/zelb_shot.h"

void SetShown(const Ref<SceneObject>& effect, bool shown) {
  if (effect) effect->SetActive(shown);
}

void SetAllShown(const std::vector<Ref<SceneObject>>& effects, bool shown) {
  for (auto& effect : effects) SetShown(effect, shown);
}

void HideAll(const std::vector<Ref<SceneObject>>& effects) { SetAllShown(effects, false); }

void StartAll(const std::vector<Ref<ZelbShotCtrl>>& guns) {
  for (auto& gun : guns) gun->StartShotRoutine();
}

void StopAll(const std::vector<Ref<ZelbShotCtrl>>& guns) {
  for (auto& gun : guns) gun->StopShotRoutine();
}

Routine ShootBullet(const std::vector<BulletData>& bulletData) {
  for (const BulletData& shot : bulletData) {
    if (!shot.bulletInfo->shooting()) shot.bulletInfo->StartShotRoutine();
    if (shot.timeNextShoot > 0) co_await Seconds(shot.timeNextShoot);
  }
}

void StopAll(const std::vector<BulletData>& bulletData) {
  for (const BulletData& shot : bulletData) shot.bulletInfo->StopShotRoutine();
}

void CeaseFireOf(const SceneObject& object) {
  for (auto& gun : object.GetAll<ZelbShotCtrl>()) gun->StopShotRoutine();
  for (auto& pattern : object.GetAll<ZelbBaseShot>()) pattern->StopRoutines();
}

std::vector<Ref<ZelbShotCtrl>> GunsBelow(const ZelbShotCtrl& group) {
  std::vector<Ref<ZelbShotCtrl>> guns;
  for (SceneObject* child : group.object().children()) {
    if (auto gun = child->Get<ZelbShotCtrl>()) guns.push_back(gun);
  }
  return guns;
}
