#include "game/enemies/missiles/missiles.h"

#include <unordered_set>

#include "engine/data/random.h"
#include "engine/world/contacts.h"
#include "game/frame/effect_list.h"
#include "game/frame/fu.h"
#include "game/levels/main_scene.h"

COMPONENT(MissileHommingCtrl)
COMPONENT(BulletBlastBugControll)
COMPONENT(CtrlMissile)
COMPONENT(CtrMissibleBlastBug)

// ---- missiles

void MissileHommingCtrl::OnCreated() {
  Seeker::OnCreated();
  timeDelayBoss2MissileExplosion = Random::Between(timeDelayMissileExplosionMin, timeDelayMissileExplosionMax) / 100;
}

void MissileHommingCtrl::OnEnabled() {
  if (!playerTarget && typeMissile != TypeMissile::PlayerMissile) playerTarget = Scenes::FindWithTag("player");
}

void MissileHommingCtrl::FindTarget() {
  Launch();
  switch (typeMissile) {
    case TypeMissile::PlayerMissile: Start(FindEnemy()); break;
    case TypeMissile::EnemyMissile: Start(FindPlayer()); break;
    case TypeMissile::Boss2Missile: Start(MissileBoss2FindPlayer()); break;
  }
}

Routine MissileHommingCtrl::FindEnemy() {
  co_await Seconds(0.25f / Pace());
  m_target = FindNewEnemy();
  co_await Seconds(timeFollow / Pace());
  if (MainScene::Instance()->gameFinished) m_target = {};
}

Routine MissileHommingCtrl::FindPlayer() {
  co_await Seconds(0.25f);
  m_target = playerTarget;
  co_await Seconds(timeFollow);
  m_target = {};
}

Routine MissileHommingCtrl::MissileBoss2FindPlayer() {
  co_await Seconds(0.29f);
  if (!playerTarget) co_return;
  m_target = playerTarget;
  co_await Seconds(timeDelayBoss2MissileExplosion);
  EffectList::Play(&EffectList::fxBoss2MissileExplosion, position());
  Release();
}

Ref<SceneObject> MissileHommingCtrl::FindNewEnemy() {
  static const std::unordered_set<Name> targets{"Enemy", "EnemyNhen_Child", "Boss1", "Boss2", "Boss3_Shield_Core",
                                                "Boss3", "Boss4",           "Boss5", "Boss7", "Boss8",
                                                "Boss9", "Boss10",          "Boss11"};
  for (auto& collider : Contacts::Overlapping(MainScene::Instance()->PlayArea())) {
    if (targets.contains(collider->tag())) return &collider->object();
  }
  return {};
}

// ---- blast bug

Routine BulletBlastBugControll::FindPlayer() {
  Launch();
  m_target = Scenes::FindWithTag("player");
  co_await Seconds(timeFollow);
  if (m_target) Halt();
  Fu::SpawnExplosion(particleExplosive, position());
  co_await Seconds(timeExplosive);
  Release();
}
