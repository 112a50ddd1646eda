#pragma once
#include "engine/draw/vary.h"
#include "engine/draw/visual.h"

// A line through points that may change at any time: a path on the map, the warning before a strike.
class Line : public Visual {
 public:
  std::vector<Vec2> points;
  bool local = false;  // the points belong to the object's space, else to the world
  Ramp<float> width{0.1f};
  Ramp<Colour> colour{Colour()};
  PictureName picture;  // none is an even line; it runs from its top to its bottom
  float tile = 0;       // it repeats after so much way; 0 stretches it over all of it

  void Draw(Canvas& canvas) override;
  Rect Bounds() const override;

  FIELDS_AND(Visual, points, local, width, colour, picture, tile)
};
