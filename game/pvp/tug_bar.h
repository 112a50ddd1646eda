#pragma once
#include "engine/ui/sprite.h"

// Two bars that push each other. The leader's lies in front and grows with its share of both scores.
class TugBar : public Behaviour {
 public:
  void Show(int64_t left, int64_t right);

  // Widths: of each bar when the scores are equal, of the one that trails, of a leader whose lead is nothing, and how
  // far that one grows when it has all points.
  float even = 337, trailing = 344, leading = 344, gain = 200;
  Colour colorLose{0.658f, 0.658f, 0.658f, 0.93f};

  void OnCreated() override { Show(0, 0); }

  FIELDS(even, trailing, leading, gain, colorLose, left, right)

 private:
  // A bar whose lead, from -1 to 1, is this.
  void ShowBar(UISprite& bar, const char* colour, double lead) const;

  Ref<UISprite> left, right;
};
