#pragma once
#include "engine/ui/label.h"

// The pause popup: it names the level, and lets the player resume, restart or leave. Outside matches game time is
// stopped while it is open.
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
