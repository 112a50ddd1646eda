#pragma once
#include "engine/object/behaviour.h"

// The clan's button at the foot of the home screen, which the server can switch off. It reminds the clan's leaders of
// the war on weekends.
class ButtonBottomLeftHomeClan : public Behaviour {
 public:
  void RefreshUI();
  void OnCreated() override;

 private:
  Ref<SceneObject> iconWarning;

  FIELDS(iconWarning)
};
