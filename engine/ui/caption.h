#pragma once
#include "engine/ui/label.h"
#include "engine/ui/sprite.h"

// A sign and its words within their object's widget, as on a button or in a row: together in the middle, or from the
// left. The words shrink when they need more room than there is.
class Caption : public Behaviour {
 public:
  Ref<UISprite> sign;  // takes no room while it has no picture
  Ref<Label> words;
  Ref<Widget> last;  // stands at the right end
  bool fromLeft = false;
  float margin = 22;  // kept free at both ends
  float gap = 12;
  float raise = 0;  // how far above the middle they stand
  FIELDS(sign, words, last, fromLeft, margin, gap, raise)

  void OnLateFrame() override;
};
