#pragma once
#include "engine/draw/vary.h"
#include "engine/draw/visual.h"

// A line through points that may change at any time: a path on the map, the warning before a strike.
class Line : public Visual {
 public:
  std::vector<Vec2> points;
  bool local = false;  // the points are in the object's space instead of the world's
  Ramp<float> width{0.1f};
  Ramp<Colour> colour{Colour()};
  PictureName picture;  // laid along the line from its top to its bottom; empty for a solid line
  float tile = 0;       // the length after which the picture repeats; 0 stretches it over the whole line

  void Draw(Canvas& canvas) override;
  Rect Bounds() const override;

  FIELDS_AND(Visual, points, local, width, colour, picture, tile)
};
