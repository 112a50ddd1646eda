#pragma once
#include <span>

#include "engine/draw/canvas.h"

// A band through points in the world, as trails, lines and beams are drawn.
struct Ribbon {
  struct Point {
    Vec2 at;
    float width;
    Colour colour;
  };

  const Picture* picture;  // its top lies at the first point
  float tile = 0;          // the picture repeats after so much way; 0 stretches it over all of it

  void Draw(Canvas& canvas, std::span<const Point> points) const;
};
