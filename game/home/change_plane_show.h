#pragma once
#include "game/frame/singleton.h"

// Shows the player's ship in the picture on its object, wherever there is room for one.
class ChangePlaneShow : public Singleton<ChangePlaneShow> {
 public:
  void ChangePlaneShowInUI();
  OPERATIONS(ChangePlaneShowInUI)

  void OnEnabled() override { ChangePlaneShowInUI(); }
};
