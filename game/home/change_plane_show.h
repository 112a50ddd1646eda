#pragma once
#include "game/frame/singleton.h"

// Shows the player's selected ship in the picture on its object.
class ChangePlaneShow : public Singleton<ChangePlaneShow> {
 public:
  void ChangePlaneShowInUI();
  OPERATIONS(ChangePlaneShowInUI)

  void OnEnabled() override { ChangePlaneShowInUI(); }
};
