/*
 * Stops an enemy's path, turns it towards the player, dives at the place where the player was and
 * explodes there. FindPlayer sets the flags, OnFrame acts on them, and FollowTarget ends the dive
 * by starting Explode.
 */
#include "game/enemies/butterfly_bomb_controller.h"

#include "engine/draw/animator.h"
#include "engine/object/scene.h"
#include "engine/time/time.h"
#include "game/enemies/enemy_action_2017.h"
#include "game/frame/fu.h"
#include "game/frame/helper_halk.h"

COMPONENT(ButterflyBombController)

void ButterflyBombController::OnEnabled() {
  enemyActionIns = Get<EnemyAction2017>();
  enemyActionIns->currentHP = enemyActionIns->maxHP;
}

void ButterflyBombController::OnDisabled() {
  // The object may be used again, so neither the flags nor the gained speed may carry over.
  startFindPlayer = isLookAt = false;
  speedAdd = 1;
}

void ButterflyBombController::Trigger(const char* name) {
  if (auto animator = object().GetInChildren<Animator>()) animator->SetTrigger(name);
}

Routine ButterflyBombController::FindPlayer() {
  enemyActionIns->pathMover()->Stop();
  isLookAt = true;
  co_await Seconds(1.5f);
  // Copied once, after the aiming time, so the dive does not follow a ship that moves away.
  if (playerTrans) playerPositionCache = playerTrans->position();
  startFindPlayer = true;
  Trigger("isAttack1");
}

void ButterflyBombController::OnFrame() {
  if (!playerTrans) playerTrans = Scenes::FindWithTag("player");
  if (isLookAt && playerTrans) HelperHalk::LookAtToPosition(playerTrans->position(), &object(), speedLookAt);
  if (startFindPlayer) FollowTarget(playerPositionCache, 0.2f, normalSpeed);
}

// Accelerates towards the target; while `enemyIsInScene` is set it flies straight ahead instead.
void ButterflyBombController::FollowTarget(Vec2 target, float distance, float normalSpeed) {
  if (enemyActionIns->enemyIsInScene) {
    isLookAt = false;
    speedAdd = 1;
    return SetPosition(position() - object().up() * (normalSpeed * Time::Delta()));
  }
  // After one second the factor has grown from 1 to 2.2, so a normalSpeed of 4 becomes 8.8.
  speedAdd += Time::Delta() * 1.2f;
  Vec2 way = target - position();
  SetPosition(HelperHalk::MovedTowards(position(), target, normalSpeed * speedAdd * Time::Delta()));
  if (way != Vec2{}) object().SetAngle(AngleOf(way) + 180);  // its nose is its lower end
  if (Distance(position(), target) >= distance) return;
  // Cleared before the explosion starts, or the next frame would start another.
  startFindPlayer = isLookAt = false;
  Trigger("isAttack2");
  AttackStep2();
}

Routine ButterflyBombController::Explode() {
  co_await Seconds(timeBomb);
  Fu::SpawnExplosion(effect, position());
  co_await Seconds(0.2f);
  enemyActionIns->Die(EnemyKilledBy::Player);
}
