#pragma once
#include "engine/ui/label.h"

// Fades out the label on its object, over a hundred frames from full opacity.
class FadeText : public Behaviour {
 public:
  void OnFirstFrame() override { textRef = Get<Label>(); }
  void OnFrame() override;

 private:
  Ref<Label> textRef;
};
