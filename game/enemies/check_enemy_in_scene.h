#pragma once
#include "engine/object/behaviour.h"

// Tells whether the camera sees its object. Lasers hurt only what is on the screen.
class CheckEnemyInScene : public Behaviour {
 public:
  bool enemyInScreen = false;

  void OnSeen() override { enemyInScreen = true; }
  void OnUnseen() override { enemyInScreen = false; }
  void OnDisabled() override { enemyInScreen = false; }
};
