#pragma once
#include <span>

#include "engine/draw/canvas.h"

// A textured strip through world points, used for trails, lines and beams.
struct Ribbon {
  struct Point {
    Vec2 at;
    float width;
    Colour colour;
  };

  const Picture* picture;  // its top lies at the first point
  float tile = 0;          // the length after which the picture repeats; 0 stretches it over the whole ribbon

  void Draw(Canvas& canvas, std::span<const Point> points) const;
};
