#pragma once
#include "engine/object/behaviour.h"

// The hit box of an enemy or boss.
class EnemyCollisionBase : public Behaviour {
 public:
  // A hit from the partner's side of a match is not reported back.
  virtual void TakeDamage(int damage, bool fromServer) = 0;
};
