#pragma once
#include "engine/object/behaviour.h"

// The home screen, from which every other one is reached.
class HomeScene : public Behaviour {
 public:
  void OnCreated() override;
  void OnFirstFrame() override;
  void OnFrame() override;

 private:
  bool readyClickBack = false;
};

// The buttons of the home screen.
class HomeButton : public Behaviour {
 public:
  void ButtonPlay();
  void ButtonSetup();
  void ButtonShop();
  OPERATIONS(ButtonPlay, ButtonSetup, ButtonShop)
};
