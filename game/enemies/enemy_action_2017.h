#pragma once
#include <vector>

#include "game/enemies/enemy_data.h"
#include "game/enemies/enemy_hp_bar.h"
#include "game/enemies/patterns/zelb_shot.h"

class EnemyChangeAnimation;
class EnemyChangeGun;
class EnemyDropItem;

// Nearly every enemy of a level. It flies its turn's path and does what the level has bound to points on it: shoot,
// pause, warn, change its path or speed. Its hit points grow with the difficulty, and whoever kills it scores.
class EnemyAction2017 : public EnemyData {
 public:
  std::vector<Ref<ZelbShotCtrl>> gunCtrlList;  // of the current attack
  Ref<EnemyHPbar> enemyHpBarIns;
  Ref<EnemyChangeAnimation> enemyChangeAnimation;
  Ref<EnemyDropItem> enemyDropItem;
  Ref<EnemyChangeGun> enemyChangeGunIns;
  bool enemyIsInScene = false;
  bool enemyInScreen = false;  // it is on screen
  float valueAddHp = 0;        // the factor by which its hit points were scaled
  bool growsWithDifficulty = true;

  void OnCreated() override;
  void OnFirstFrame() override;
  void OnSeen() override { enemyInScreen = true; }
  void OnUnseen() override { enemyInScreen = false; }
  void OnDisabled() override { enemyInScreen = false; }

  void Restart() override;
  void Die(EnemyKilledBy type) override;
  void RestartAnimator() override;
  // Scales the hit points for the difficulty. Runs once for each object; respawns from the pool keep the result.
  void ChangeDataByDifficult();

  // ---- actions that a level can bind to a path point; those marked "once" run once for each spawn

  void Shoot();
  void PauseAndShoot();
  void Pause();
  void ShootLoop(float timeDelay);          // once
  void PauseAndShootLoop(float timeDelay);  // once
  void WarningHazzard();
  void WarningNhen();
  void DropItem();
  void PauseListEnemy(float timePause);  // pauses all enemies of its turn; 0 pauses until resumed
  void ChangeToPathLoop();               // once
  void SetNextPath();
  void StartFollowPlayer();  // once
  void ChangeSpeed();        // once

  FIELDS_AND(EnemyData, gunCtrlList, enemyHpBarIns, growsWithDifficulty)
  OPERATIONS(Shoot, PauseAndShoot, Pause, ShootLoop, PauseAndShootLoop, WarningHazzard, WarningNhen, DropItem,
             PauseListEnemy, ChangeToPathLoop, SetNextPath, StartFollowPlayer, ChangeSpeed)

 private:
  void CountDeath(EnemyKilledBy type);
  Routine StartShootLoop(float timeDelay, bool pause);
  void PauseFor(float seconds);
  bool TakeNextPath(PathLoop loop);

  float speedStart = 0;
  bool isPauseAndShootLoop = false, isShootLoop = false, pathLoopChanged = false, isFollowed = false,
       speedChanged = false;
};
