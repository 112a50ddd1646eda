#pragma once
#include "engine/object/behaviour.h"

// Asks whether to leave the game, after the back key on a screen that leads no further back.
class ExitPopup : public Behaviour {
 public:
  void ButtonYes();
  void ButtonNo();
  OPERATIONS(ButtonYes, ButtonNo)
};
