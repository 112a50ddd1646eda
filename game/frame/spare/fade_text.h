#pragma once
#include "engine/ui/label.h"

// Lets the text on its object fade to nothing, in a hundred frames from full strength.
class FadeText : public Behaviour {
 public:
  void OnFirstFrame() override { textRef = Get<Label>(); }
  void OnFrame() override;

 private:
  Ref<Label> textRef;
};
