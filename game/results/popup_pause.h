#pragma once
#include "engine/ui/label.h"

// Names the level, and leads back into it, to its start or out of it. Single players' time stands still behind it.
class PopupPause : public Behaviour {
 public:
  void Resume();
  void Reset();  // starts the level anew
  void BackListLevel();

  void OnEnabled() override;
  void OnFirstFrame() override;

  FIELDS(lNumLevel, buttonRestart, buttonLeave)
  OPERATIONS(Resume, Reset, BackListLevel)

 private:
  Ref<Label> lNumLevel;
  Ref<SceneObject> buttonRestart, buttonLeave;
};
