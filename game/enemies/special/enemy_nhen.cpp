/*
 * Places and ends the edge spiders, and handles the hits and shots of a clan-war spiderling. For
 * an edge spider, typeLeftRight decides both its side of the screen and how it handles a contact.
 * The spiderling's shots start in ShootLoop and come from the guns of its EnemyAction2017, after a
 * wind-up.
 */
#include "game/enemies/special/enemy_nhen.h"

#include <algorithm>

#include "game/enemies/enemy_action_2017.h"
#include "game/enemies/patterns/zelb_shot.h"
#include "game/frame/extension_methods.h"
#include "game/levels/main_scene.h"

COMPONENT(Enemy_NhenChild)
COMPONENT(EnemyNhenConClanWarCollision)

// ---- the spiders at the edges

void Enemy_NhenChild::OnEnabled() {
  constexpr float kFromEdge = 0.28f;
  EnemyPartCollision::OnEnabled();
  const MainScene& level = *MainScene::Instance();
  float x = typeLeftRight == "left" ? level.posAnchorLeft->position().x + kFromEdge
                                    : level.posAnchorRight->position().x - kFromEdge;
  SetPosition({x, position().y});
}

// Both reach the dead zone together; only the left one reports it.
void Enemy_NhenChild::OnContact(Collider& other) {
  typeLeftRight == "left" ? EnemyCollision::OnContact(other) : HandleContact(other);
}

// The broken one shows its own explosion.
void Enemy_NhenChild::OnKilled() {
  if (currentHP > 0) Pool_EffectDie();
}

// ---- the spiderling

void EnemyNhenConClanWarCollision::OnEnabled() {
  isShootLoop = false;
  effectShoot->object().SetActive(false);
}

int EnemyNhenConClanWarCollision::Loss(int) const {
  // With maxHP 250 and damageHit 20 a hit takes 50; with maxHP 4 the division gives 0, which is
  // raised to 1. The product is formed in 64 bits because a large maxHP could overflow an int.
  return std::max(int(int64_t(enemyObj->maxHP) * damageHit / 100), 1);
}

void EnemyNhenConClanWarCollision::ShootLoop(float timeDelay) {
  if (!object().activeInTree()) return;
  Start(Shoot());
  // A later call fires its one shot but adds no second timer.
  if (std::exchange(isShootLoop, true)) return;
  ExtensionMethods::DoActionEveryTime(*this, timeDelay, [this] {
    if (Get<EnemyAction2017>()->enemyInScreen) Start(Shoot());
  });
}

Routine EnemyNhenConClanWarCollision::Shoot() {
  effectShoot->object().SetActive(true);
  effectShoot->Play();
  co_await Seconds(0.75f);
  effectShoot->object().SetActive(false);
  for (auto& gun : Get<EnemyAction2017>()->gunCtrlList) gun->StartShotRoutine();
}
