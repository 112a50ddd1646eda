#pragma once
#include "engine/object/behaviour.h"

// The popup at the end of the tutorial: it congratulates the player and presents their first ship.
class PopupFinishTutorial : public Behaviour {
 public:
  void ConfirmNPC();
  void ConfirmPlane();  // continues to the map
  OPERATIONS(ConfirmNPC, ConfirmPlane)

  // Saves the tutorial as finished, whatever the player presses next.
  void OnFirstFrame() override;

 private:
  Ref<SceneObject> panelNPC, panelNewPlane;

  FIELDS(panelNPC, panelNewPlane)
};
