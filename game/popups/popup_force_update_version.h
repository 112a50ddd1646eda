#pragma once
#include "engine/object/behaviour.h"

// Says why a feature is closed: the game is too old, or the server is being worked on.
class PopupForceUpdateVersion : public Behaviour {
 public:
  void SetData(bool isMaintain);
  void ButtonYes();  // opens the store page; the popup stays open
  void ButtonNo();

  OPERATIONS(ButtonYes, ButtonNo)

 private:
  Ref<SceneObject> gUpdate, gMaintain;  // pictures
  Ref<SceneObject> lUpdate, lMaintain;  // texts

  FIELDS(gUpdate, gMaintain, lUpdate, lMaintain)
};
