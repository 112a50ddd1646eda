#pragma once
#include <span>

#include "engine/data/vec.h"

// A collider's outline in world space: a point, a polyline or a polygon, inflated by a radius. A circle is an inflated
// point.
struct Outline {
  std::span<const Vec2> corners;
  float radius = 0;
  bool filled = false;

  size_t Sides() const { return filled ? corners.size() : corners.size() > 1 ? corners.size() - 1 : 1; }
  Vec2 From(size_t side) const { return corners[side]; }
  Vec2 To(size_t side) const { return corners[side + 1 < corners.size() ? side + 1 : 0]; }
  bool Contains(Vec2 point) const;
};

bool Overlap(const Outline& a, const Outline& b);

// How far along a ray the outline begins: 0 when the ray starts inside, negative when it misses. The direction has
// length 1.
float DistanceAlong(Vec2 from, Vec2 direction, const Outline& outline);
