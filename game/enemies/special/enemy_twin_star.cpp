/*
 * Moves the satellites of a twin-star enemy in turns. The core's loop calls ChangeSpeed on one of
 * them after every timeLoop seconds; in ChangeSpeedChild a satellite flies for a while, then
 * pauses and fires. Between flights OnAnimation holds it at place_.
 */
#include "game/enemies/special/enemy_twin_star.h"

#include "engine/device/log.h"
#include "game/enemies/enemy_drop_item.h"
#include "game/frame/effect_list.h"
#include "game/levels/main_scene.h"

COMPONENT(EnemyTwinStarChild)
COMPONENT(EnemyTwinStarController)

// ---- a satellite

void EnemyTwinStarChild::OnCreated() {
  splineMoveObj = Get<PathMover>();
  startPlace_ = object().localPosition();
  // Noted once at creation, because ChangeSpeedChild alters the speed and OnEnabled has to restore
  // it for each life.
  startSpeed_ = splineMoveObj->speed;
}

void EnemyTwinStarChild::OnEnabled() {
  EnemyCollisionBase::OnEnabled();
  const MainScene& level = *MainScene::Instance();
  object().SetLocalPosition(startPlace_);
  if (typeEnemyChild == "left") SetPosition({level.posAnchorLeft->position().x, position().y});
  if (typeEnemyChild == "right") SetPosition({level.posAnchorRight->position().x, position().y});
  enemyInScreen = false;
  splineMoveObj->speed = startSpeed_;
  splineMoveObj->SetPath(path.Example()->Get<Path>());
  // Read after the satellite has been placed, so that OnAnimation does not pull it back to where
  // its last life ended.
  place_ = position();
}

// While it stands still, the core's flight must not carry it along.
void EnemyTwinStarChild::OnAnimation() {
  if (splineMoveObj->flying()) place_ = position();
  SetPosition(place_);
}

Routine EnemyTwinStarChild::ChangeSpeedChild(float newSpeed, float timeEnd) {
  // With zero the flight is not resumed, but the wait and the shots still follow.
  if (newSpeed == 0) {
    Log::Error("Chua truyen` newSpeed vao` turn manager");
  } else {
    splineMoveObj->ChangeSpeed(newSpeed);
    splineMoveObj->Resume();
  }
  co_await Seconds(timeEnd);
  splineMoveObj->Pause(0);
  if (listGun && enemyInScreen) listGun->StartShotRoutine();
}

// ---- the core

void EnemyTwinStarController::ChangeSpeedAndMoveLoop(float timeLoop) {
  // The flag is exchanged last, so a call on an inactive enemy does not use it up.
  if (object().activeInTree() && !std::exchange(isChangeSpeedAndShootLoop, true)) {
    Start(StartChangeSpeedAndLoop(timeLoop));
  }
}

Routine EnemyTwinStarController::StartChangeSpeedAndLoop(float timeLoop) {
  for (size_t turn = 1;; ++turn) {
    co_await Seconds(timeLoop);
    // turn starts at 1, so satellite 1 goes first, then 0, then 1 again.
    enemyTwinStarChild.at(turn % 2)->ChangeSpeed();
  }
}

void EnemyTwinStarController::DropItem() { Get<EnemyDropItem>()->Drop(); }

void EnemyTwinStarController::Die(EnemyKilledBy type) {
  if (object().activeInTree()) {
    for (auto& satellite : enemyTwinStarChild) EffectList::Play(&EffectList::enemyDie, satellite->position());
  }
  EnemyData::Die(type);
}
