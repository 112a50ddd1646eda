#pragma once
#include "engine/draw/vary.h"
#include "engine/draw/visual.h"

// The streak that a moving object leaves behind. It starts afresh whenever its object is activated.
class Trail : public Visual {
 public:
  float time = 0.3f;           // seconds that each point lasts
  Ramp<float> width{0.2f, 0};  // from the object to the end
  Ramp<Colour> colour{Colour()};
  PictureName picture = "trail";

  void Clear() { points_.clear(); }

  void OnDisabled() override { Clear(); }
  void OnAnimation() override;
  void Draw(Canvas& canvas) override;
  Rect Bounds() const override;

  FIELDS_AND(Visual, time, width, colour, picture)
  OPERATIONS(Clear)

 private:
  struct Point {
    Vec2 at;
    float age;
  };

  std::vector<Point> points_;  // the oldest first
};
