#pragma once
#include "engine/ui/label.h"
#include "engine/ui/sprite.h"

// Lays out an icon (`sign`) and a label (`words`) inside their object's widget, as on a button or in a row: centred
// together, or from the left. The label shrinks when there is too little room.
class Caption : public Behaviour {
 public:
  Ref<UISprite> sign;  // takes no room while it has no picture
  Ref<Label> words;
  Ref<Widget> last;  // an optional widget at the right end
  bool fromLeft = false;
  float margin = 12;  // kept free at both ends
  float gap = 12;
  float raise = 0;  // vertical offset from the middle
  FIELDS(sign, words, last, fromLeft, margin, gap, raise)

  void OnLateFrame() override;
};

// On the label of a button: buttons that stand in one row, and whose letters are meant to have one size, keep one size
// when the text of one has to shrink.
class EvenLetters : public Behaviour {
 public:
  int levels = 1;  // how far above the label its button is
  FIELDS(levels)

  void OnLateFrame() override;
};
