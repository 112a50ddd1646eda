#pragma once
#include "engine/object/behaviour.h"

// Carries a pair of wingmen behind a ship. It counts game time, so they fall behind in slow motion.
class WingmanCarrier : public Behaviour {
 public:
  float wingmanSpeed = 16;       // the fraction of the gap that it closes in a second
  Ref<SceneObject> playerTrans;  // the ship

  FIELDS(wingmanSpeed, playerTrans)

 protected:
  void FollowShip();
};

// The carrier of a player's wingmen; it switches itself off when there are none.
class WingmanMove : public WingmanCarrier {
 public:
  bool wingmanReadyMove = false;  // whether the wingmen follow the ship

  // Call after the craft was built, or its ship replaced.
  void WingmanStartMove();

  void OnFrame() override;
};
