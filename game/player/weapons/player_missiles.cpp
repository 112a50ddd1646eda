/*
 * Launches the player's homing missiles, singly or as a volley. CtrMissileFindAllEnemy::Shot
 * starts LaunchAll, which deals the enemies out to the bullets it gets; each bullet then runs
 * FindEnemy to pop out, wait, launch and take up its target.
 */
#include "game/player/weapons/player_missiles.h"

#include "engine/data/random.h"
#include "engine/time/tween.h"
#include "game/enemies/enemy_collision_base.h"
#include "game/frame/sound_manager.h"
#include "game/levels/main_scene.h"
#include "game/player/ships/aircraft.h"
#include "game/player/weapons/bullet_values.h"
#include "game/player/weapons/targets.h"

COMPONENT(CtrlMissilePlayer)
COMPONENT(MissileFindAllEnemy)
COMPONENT(CtrMissileFindAllEnemy)

void CtrlMissilePlayer::Shot() {
  SoundManager::PlayEffect("player_missile");
  SeekerShot::Shot();
}

Routine MissileFindAllEnemy::FindEnemy(Ref<SceneObject> enemy) {
  Vec2 popOut{Random::Between(-1.5f, 1.5f), Random::Between(-1.5f, 1.5f)};
  // The move takes 0.75 of the 1 second below, which leaves a quarter second of hovering before
  // the launch.
  LocalMoveTo(&object(), popOut, 0.75f).Relative().OwnedBy(this);
  co_await Seconds(1);
  SoundManager::PlayEffect("player_missile");
  Launch();
  co_await Seconds(0.25f / Pace());
  m_target = enemy;
  co_await Seconds(timeFollow / Pace());
  if (MainScene::Instance()->gameFinished) m_target = {};
}

Ref<SceneObject> MissileFindAllEnemy::Reacquire() {
  auto enemies = Aircraft::FindAllEnemy();
  return enemies.empty() ? nullptr : &Random::Pick(enemies)->object();
}

void CtrMissileFindAllEnemy::Shot() {
  if (object().activeInTree()) Start(LaunchAll());
}

Routine CtrMissileFindAllEnemy::LaunchAll() {
  const auto enemies = EnemiesInPlayArea();
  // The wait sits in the loop's step, so the first missile leaves at once and no wait follows the
  // last.
  for (;; co_await Seconds(timeNextMissile)) {
    // With 3 enemies, 5 missiles go to entries 0, 1, 2, 0 and 1.
    Ref<Collider> enemy = enemies.empty() ? nullptr : enemies[size_t(numMissileShoted) % enemies.size()];
    LaunchAt(enemy ? &enemy->object() : nullptr);
    if (++numMissileShoted >= m_bulletNum) break;
  }
  numMissileShoted = 0;
}

void CtrMissileFindAllEnemy::LaunchAt(Ref<SceneObject> enemy) {
  Ref<ZelbBullet> bullet = GetBullet(position());
  if (!bullet) return;
  // The pattern must sit under an Aircraft, whose damage is read for each launch; pair mode turns
  // it into 0.
  bullet->Get<BulletItemValue>()->SetValueStart(object().GetInParents<Aircraft>()->damageHeatMissile);
  bullet->object().SetAngle(object().angle());
  bullet->Get<MissileFindAllEnemy>()->FindTarget(enemy);
}
