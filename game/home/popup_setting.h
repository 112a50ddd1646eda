#pragma once
#include "engine/object/behaviour.h"

// The switches for sound and music, the ship's sensitivity and more.
class PopupSetting : public Behaviour {
 public:
  // Shows how everything is set; whoever opens the popup calls it.
  void Change_When_OpenPopup();
  OPERATIONS(Change_When_OpenPopup)
};
