#include "game/enemies/base_enemy_ai.h"

COMPONENT(BaseEnemyAI)

void BaseEnemyAI::SetupFirstProperty() {
  if (eFirstProperty.score >= 0) score = eFirstProperty.score;
  if (eFirstProperty.HP >= 0) maxHP = eFirstProperty.HP;
  PathMover& mover = *pathMover();
  mover.speed = eFirstProperty.speed;
  mover.ease = eFirstProperty.easeType;
  mover.startPoint = eFirstProperty.startPoint;
  mover.moveToPath = eFirstProperty.moveToPath;
}
