#pragma once
#include "game/enemies/enemy_part.h"
#include "game/enemies/patterns/zelb_shot.h"

// Fires a gun at the moment a player kills its enemy. Only the bullets that leave without a wait get out.
class EnemyDeathShot : public Behaviour, public EnemyPart {
 public:
  void OnKilled() override { lastGun->StartShotRoutine(); }

 private:
  Ref<ZelbShotCtrl> lastGun;
  FIELDS(lastGun)
};
