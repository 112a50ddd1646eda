#pragma once
#include <optional>

#include "engine/ui/label.h"
#include "engine/ui/sprite.h"

// Greys a button out while it has nothing to give. It still takes taps, so that it can say why.
class ButtonReadiness : public Behaviour {
 public:
  void Set(bool ready);

 private:
  struct Look {
    PictureName picture;
    Colour ink;
  };

  PictureName offPicture = "ui_button_off";
  Ref<Label> words;
  Ref<UISprite> sign;
  std::optional<Look> ready_;  // as the layout has it

  FIELDS(offPicture, words, sign)
};
