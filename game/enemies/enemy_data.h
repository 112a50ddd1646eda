#pragma once
#include "game/enemies/base_enemy.h"

// The parameters that a turn gives each enemy it spawns, besides its path.
class EnemyData : public BaseEnemy {
 public:
  float newSpeed = 2;         // taken when the enemy changes its speed; 0 when the turn gives none
  float timeActionPause = 3;  // seconds
  Template newPath_Loop;      // a further path, and where its copy begins
  Vec2 posStartPathLoop;
  bool syncAnimation = false;  // enemies that came together start their animation together

  FIELDS_AND(BaseEnemy, newSpeed, timeActionPause, newPath_Loop, posStartPathLoop, syncAnimation)
};
