#pragma once
#include "engine/object/behaviour.h"

// The map of the campaign.
class SelectLevelScene : public Behaviour {
 public:
  // Flies the level in the chosen difficulty.
  static void StartLevel(int32_t level);

  void OnFirstFrame() override;
  void OnFrame() override;

 private:
  Ref<SceneObject> btnBack;
  bool readyClickBack = false;

  FIELDS(btnBack)
};

// Its buttons.
class SelectLevelButton : public Behaviour {
 public:
  void ButtonBack();
  void ButtonSetup();
  void ButtonShop();
  OPERATIONS(ButtonBack, ButtonSetup, ButtonShop)
};
