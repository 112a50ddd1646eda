#pragma once
#include <string>
#include <vector>

#include "game/enemies/enemy_data.h"
#include "game/enemies/patterns/zelb_shot.h"

// A satellite of the twin star. It flies a path of its own that lies fixed in the world, and swallows shots unharmed.
class EnemyTwinStarChild : public EnemyCollisionBase {
 public:
  std::string typeEnemyChild;  // "left" or "right": the edge of the screen at which it begins
  float speedMovement = 3, timeMovement = 1;
  Ref<ZelbShotCtrl> listGun;
  Template path;

  void OnCreated() override;
  void OnEnabled() override;
  void OnAnimation() override;
  void OnSeen() override { enemyInScreen = true; }
  void OnUnseen() override { enemyInScreen = false; }

  // Its turn: it flies for a while, stops and fires.
  void ChangeSpeed() { Start(ChangeSpeedChild(speedMovement, timeMovement)); }
  void PauseAndShoot() {}

  FIELDS_AND(EnemyCollisionBase, typeEnemyChild, speedMovement, timeMovement, listGun, path)
  OPERATIONS(ChangeSpeed, PauseAndShoot)

 private:
  Routine ChangeSpeedChild(float newSpeed, float timeEnd);

  Ref<PathMover> splineMoveObj;
  Vec2 startPlace_, place_;  // within the twin star as data says, and in the world now
  float startSpeed_ = 0;
  bool enemyInScreen = false;
};

// The twin star: an unarmed core whose two satellites take turns to move and fire. They fall with it.
class EnemyTwinStarController : public EnemyData {
 public:
  std::vector<Ref<EnemyTwinStarChild>> enemyTwinStarChild;

  void OnDisabled() override { isChangeSpeedAndShootLoop = false; }
  void Die(EnemyKilledBy type) override;

  // Once in a life; the second satellite has the first turn.
  void ChangeSpeedAndMoveLoop(float timeLoop);
  void DropItem();

  FIELDS_AND(EnemyData, enemyTwinStarChild)
  OPERATIONS(ChangeSpeedAndMoveLoop, DropItem)

 private:
  Routine StartChangeSpeedAndLoop(float timeLoop);

  bool isChangeSpeedAndShootLoop = false;
};
