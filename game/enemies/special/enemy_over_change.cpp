/*
 * Drives a cycle of charging and firing that enough hits can interrupt. OverChangeShoot awaits
 * Charge and then Fire, while hits lower damageLimit through SetDamageLimit and can start
 * StunIfCharging beside that loop. The two routines meet in isStun, which the loop tests before it
 * charges and again before it fires.
 */
#include "game/enemies/special/enemy_over_change.h"

#include "game/enemies/enemy_action_2017.h"
#include "game/frame/effect_list.h"
#include "game/frame/helper_halk.h"
#include "game/frame/sound_manager.h"

COMPONENT(EnemyOverChangeController)
COMPONENT(EnemyOverChangeCollision)

namespace {

void BurstIfShown(SceneObject& part) {
  // SetDamageLimit can come back to the same pod with the next hit, so this test keeps it to one
  // explosion.
  if (!part.active()) return;
  part.SetActive(false);
  EffectList::Play(&EffectList::enemyDie, part.position());
}

}  // namespace

void EnemyOverChangeController::OnEnabled() {
  enemyObj = Get<EnemyAction2017>();
  isFollow = isStun = false;
  damageLimit = damageIsStun;
  SetShielded(true);
  ShowPods();
  gunLaser->SetActive(false);
  effect->object().SetActive(false);
}

void EnemyOverChangeController::OnFrame() {
  constexpr float kTurning = 1.2f;
  if (!isFollow) return avatarEnemy->SetAngle(0);
  if (auto ship = player.Find()) HelperHalk::LookAtToPosition(ship->position(), avatarEnemy, kTurning);
}

Routine EnemyOverChangeController::OverChangeShoot(float timeLoop) {
  while (true) {
    effect->object().SetActive(true);
    ShowPods();
    if (enemyObj->enemyInScreen && !isStun) {
      co_await Charge();
      // A stun does not cut the charge short; it is noticed here, after the 4.25 s. A timeStun of
      // 4.5 s outlasts that, so even an early stun still holds back the beam.
      if (!isStun) co_await Fire();
    }
    co_await Seconds(timeLoop);
  }
}

Routine EnemyOverChangeController::Charge() {
  enemyObj->pathMover()->Pause(0);
  SetShielded(false);
  effect->Play();
  animEnemy->SetTrigger("isAttack1");
  co_await Seconds(4.25f);
}

Routine EnemyOverChangeController::Fire() {
  damageLimit = damageIsStun;
  effect->object().SetActive(false);
  gunLaser->SetActive(true);
  isFollow = true;
  co_await Seconds(timeShowLaser);
  animEnemy->SetTrigger("isAttack3");
  gunLaser->SetActive(false);
  SetShielded(true);
  isFollow = false;
  enemyObj->pathMover()->Resume();
}

void EnemyOverChangeController::SetDamageLimit(float value) {
  if (isFollow) return;
  damageLimit = value;
  // With damageIsStun 100 the 34th hit leaves 66, below 66.67, and bursts effect_L; the 67th
  // leaves 33 and bursts effect_R; the 100th leaves 0 and bursts effect_B.
  if (value <= 0) {
    BurstIfShown(*effect_B);
    if (object().activeInTree()) Start(StunIfCharging());
  } else if (value <= damageIsStun / 3) {
    BurstIfShown(*effect_R);
  } else if (value <= 2 * damageIsStun / 3) {
    BurstIfShown(*effect_L);
  }
}

Routine EnemyOverChangeController::StunIfCharging() {
  co_await Seconds(0.25f);
  // Several hits at or below zero may each have started this routine; isStun lets one through. If
  // the beam began within the quarter second, effect is hidden and no stun follows.
  if (isStun || !effect->object().active()) co_return;
  BurstIfShown(effect->object());
  isStun = true;
  animEnemy->SetTrigger("isStun");
  enemyObj->pathMover()->Pause(0);
  co_await Seconds(timeStun);
  isStun = false;
  animEnemy->SetTrigger("isIdle");
  SetShielded(true);
  damageLimit = damageIsStun;
  enemyObj->pathMover()->Resume();
}

void EnemyOverChangeController::SetShielded(bool shielded) {
  shield->SetActive(shielded);
  Get<CircleCollider>()->SetEnabled(!shielded);
}

void EnemyOverChangeController::ShowPods() {
  for (auto& pod : {effect_L, effect_R, effect_B}) pod->SetActive(true);
}

// ---- its hit box

void EnemyOverChangeCollision::TakeDamage(int damage, bool fromServer) {
  auto controller = Get<EnemyOverChangeController>();
  controller->SetDamageLimit(controller->DamageLimit() - 1);
  EnemyCollision::TakeDamage(damage, fromServer);
}

void EnemyOverChangeCollision::ShowHit() { SoundManager::SoundBullet_Enemy(); }
