/*
 * Runs a cycle of shield, stun and recovery for an enemy guarded by two cores. Each broken core
 * calls HideShield, which starts Stun once both are down; Stun raises the shield again and later
 * restarts the shots. These steps share isStun, which holds off ShootLoop in the meantime.
 */
#include "game/enemies/special/enemy_ong_shield_controller.h"

#include "engine/world/collider.h"
#include "game/enemies/enemy_action_2017.h"
#include "game/frame/extension_methods.h"

COMPONENT(EnemyOngShieldElement)
COMPONENT(EnemyOngShieldController)
COMPONENT(EnemyOngGunLeftRight)

// ---- a core

void EnemyOngShieldElement::RestartData() {
  isShieldCoreDie = false;
  Refill();
  Get<Sprite>()->picture = sShieldCoreShow;
  Get<Sprite>()->SetEnabled(true);
  Get<Collider>()->SetEnabled(true);
}

void EnemyOngShieldElement::Break(bool) {
  Pool_EffectDie();
  Get<Sprite>()->picture = sShieldCoreHide;
  Get<Collider>()->SetEnabled(false);
  // Set before HideShield, which reads this flag on both cores to decide on the stun.
  isShieldCoreDie = true;
  shieldController->HideShield();
}

// ---- the shield

void EnemyOngShieldController::OnEnabled() {
  enemyOngObj = object().GetInParents<EnemyAction2017>();
  RaiseShield();
}

void EnemyOngShieldController::ShootLoop() {
  if (isStun) return;
  shooting_.Stop();
  auto shoot = [this] {
    if (enemyOngObj->enemyInScreen) enemyOngObj->Shoot();
  };
  shooting_ = ExtensionMethods::DoActionEveryTime(*this, timeShootLoop, shoot, true);
}

void EnemyOngShieldController::HideShield() {
  if (!shieldElement1->isShieldCoreDie || !shieldElement2->isShieldCoreDie || !object().activeInTree()) return;
  // This ends the shooting loop, and also an earlier Stun that has raised the shield but still
  // waits to restart the shots.
  StopRoutines();
  Start(Stun());
}

Routine EnemyOngShieldController::Stun() {
  SetStunned(true);
  enemyOngObj->pathMover()->Pause(0);
  for (auto& core : {shieldElement1, shieldElement2}) core->Get<Sprite>()->SetEnabled(false);
  co_await Seconds(timeStun);
  RaiseShield();
  anim->SetTrigger("isIdle");
  enemyOngObj->pathMover()->Resume();
  // With timeStun 3 the shots resume 3.5 s after the shield is back, 6.5 s after it fell.
  co_await Seconds(timeStun + 0.5f);
  ShootLoop();
}

void EnemyOngShieldController::RaiseShield() {
  SetStunned(false);
  shieldElement1->RestartData();
  shieldElement2->RestartData();
}

// The enemy's own collider is off behind the shield, because a fast shot reaches both within one physics step.
void EnemyOngShieldController::SetStunned(bool stunned) {
  isStun = stunned;
  anim->SetFlag("isStun1", stunned);
  enemyOngObj->Get<Collider>()->SetEnabled(stunned);
  Get<Collider>()->SetEnabled(!stunned);
  Get<Sprite>()->SetEnabled(!stunned);
}
