#pragma once
#include "engine/object/behaviour.h"

// The map of the campaign.
class SelectLevelScene : public Behaviour {
 public:
  // Starts the level in the chosen difficulty.
  static void StartLevel(int32_t level);

  void OnFirstFrame() override;
  void OnFrame() override;

 private:
  Ref<SceneObject> btnBack;
  bool readyClickBack = false;

  FIELDS(btnBack)
};

// The buttons of the map.
class SelectLevelButton : public Behaviour {
 public:
  void ButtonBack();
  void ButtonSetup();
  void ButtonShop();
  OPERATIONS(ButtonBack, ButtonSetup, ButtonShop)
};
