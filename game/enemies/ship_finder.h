#pragma once
#include "engine/object/scene.h"

// The player's ship, for whoever aims at it. It is looked up again once it is gone or a backup ship has replaced it.
class ShipFinder {
 public:
  // Missing while there is no ship.
  Ref<SceneObject> Find() {
    if (!ship_ || !ship_->activeInTree()) ship_ = Scenes::FindWithTag("player");
    return ship_;
  }

 private:
  Ref<SceneObject> ship_;
};
