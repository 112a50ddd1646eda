/*
 * Tests outlines for overlap and casts rays against them. Both work side by side on the bare
 * corners and bring in the radius as a distance, so circles, thick lines and rounded polygons
 * share one path. Contains covers the inside of filled outlines, which the sides alone would miss.
 * Distances are compared squared to save the roots.
 */
#include "engine/world/shape.h"

#include <algorithm>
#include <cmath>

namespace {

// Projects the point on the segment and clamps to its ends. For the point (3, 4) and the segment
// (0, 0) to (2, 0), t is 6 / 4, clamped to 1, which gives 1 + 16 = 17. A segment of length 0
// counts as a point.
float SquaredDistance(Vec2 point, Vec2 from, Vec2 to) {
  Vec2 way = to - from, off = point - from;
  float length = way.SquaredLength();
  float t = length > 0 ? std::clamp(Dot(off, way) / length, 0.f, 1.f) : 0;
  return (off - way * t).SquaredLength();
}

// Strict: segments that only touch or lie on one line give a product of 0 and do not count. The
// end point distances below catch those.
bool Crossing(Vec2 a, Vec2 b, Vec2 c, Vec2 d) {
  float fromA = Cross(d - c, a - c), fromB = Cross(d - c, b - c);
  float fromC = Cross(b - a, c - a), fromD = Cross(b - a, d - a);
  return fromA * fromB < 0 && fromC * fromD < 0;
}

// Unless the segments cross, the shortest distance between them starts at an end of one of them.
float SquaredDistance(Vec2 a, Vec2 b, Vec2 c, Vec2 d) {
  if (Crossing(a, b, c, d)) return 0;
  return std::min(
      {SquaredDistance(a, c, d), SquaredDistance(b, c, d), SquaredDistance(c, a, b), SquaredDistance(d, a, b)});
}

constexpr float kMiss = -1;

// Any negative distance counts as a miss, so hits behind the ray's start drop out as well.
float Nearer(float a, float b) { return a < 0 ? b : b < 0 ? a : std::min(a, b); }

// Needs a direction of length 1. From (0, 0) towards (1, 0), a circle at (5, 3) with radius 5 has
// along 5, aside 3 and depth 16, so it is hit at 5 - 4 = 1.
float ToCircle(Vec2 from, Vec2 direction, Vec2 middle, float radius) {
  Vec2 off = middle - from;
  float along = Dot(off, direction), aside = Cross(direction, off);
  float depth = radius * radius - aside * aside;
  return depth < 0 ? kMiss : along - std::sqrt(depth);
}

// `along` is the distance on the ray and `share` the position between a and b. A parallel line has
// area 0 and counts as a miss.
float ToLine(Vec2 from, Vec2 direction, Vec2 a, Vec2 b) {
  Vec2 way = b - a;
  float area = Cross(direction, way);
  if (area == 0) return kMiss;
  float along = Cross(a - from, way) / area, share = Cross(a - from, direction) / area;
  return share >= 0 && share <= 1 ? along : kMiss;
}

}  // namespace

// The even-odd rule: counts how often a ray to the right crosses the outline.
bool Outline::Contains(Vec2 point) const {
  bool inside = false;
  for (size_t i = 0; filled && i < corners.size(); ++i) {
    Vec2 a = From(i), b = To(i);
    // A side counts only if its ends lie on different sides of the point's height. This counts a
    // shared corner once and skips level sides, which would divide by 0.
    if ((a.y > point.y) != (b.y > point.y) && point.x < a.x + (b.x - a.x) * (point.y - a.y) / (b.y - a.y))
      inside = !inside;
  }
  return inside;
}

bool Overlap(const Outline& a, const Outline& b) {
  float reach = (a.radius + b.radius) * (a.radius + b.radius);
  if (a.corners.size() == 1 && b.corners.size() == 1) return (a.corners[0] - b.corners[0]).SquaredLength() <= reach;
  // Finds one outline lying wholly within the other, where no sides come near. One corner is
  // enough, and each outline must have at least one.
  if (a.Contains(b.corners[0]) || b.Contains(a.corners[0])) return true;
  for (size_t i = 0; i < a.Sides(); ++i) {
    for (size_t j = 0; j < b.Sides(); ++j) {
      if (SquaredDistance(a.From(i), a.To(i), b.From(j), b.To(j)) <= reach) return true;
    }
  }
  return false;
}

float DistanceAlong(Vec2 from, Vec2 direction, const Outline& outline) {
  if (outline.Contains(from)) return 0;
  float nearest = kMiss, radius = outline.radius;
  for (size_t i = 0; i < outline.Sides(); ++i) {
    Vec2 a = outline.From(i), b = outline.To(i);
    if (SquaredDistance(from, a, b) <= radius * radius) return 0;
    if (radius > 0)
      nearest = Nearer(nearest, Nearer(ToCircle(from, direction, a, radius), ToCircle(from, direction, b, radius)));
    // An inflated side is bounded by a circle at each end and two lines shifted by the radius.
    // With radius 0 both lines coincide, so one is tested.
    Vec2 aside = Vec2{a.y - b.y, b.x - a.x}.Normalized() * radius;
    nearest = Nearer(nearest, ToLine(from, direction, a + aside, b + aside));
    if (radius > 0) nearest = Nearer(nearest, ToLine(from, direction, a - aside, b - aside));
  }
  return nearest;
}
