#pragma once
#include "engine/object/behaviour.h"

// The end of the tutorial: the guide is pleased, and the player gets the first ship of their own.
class PopupFinishTutorial : public Behaviour {
 public:
  void ConfirmNPC();
  void ConfirmPlane();  // on to the map
  OPERATIONS(ConfirmNPC, ConfirmPlane)

  // From here on the tutorial counts as finished, whatever the player presses.
  void OnFirstFrame() override;

 private:
  Ref<SceneObject> panelNPC, panelNewPlane;

  FIELDS(panelNPC, panelNewPlane)
};
