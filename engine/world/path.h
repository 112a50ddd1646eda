#pragma once
#include <vector>

#include "engine/object/behaviour.h"

// A point on a path, in the path's own space. Handles bend the way into it and out of it: they are the control points
// of a Bezier curve, seen from the point. Where neither end has one, the way is straight.
struct Waypoint {
  Vec2 at, before, after;

  // [x, y], or the members by name.
  void ReadJson(const Json& json);
  FIELDS(at, before, after)
};

// A way for enemies and bullets to fly. It stands in the world like anything else: moved, turned, scaled.
class Path : public Behaviour {
 public:
  std::vector<Waypoint> points;

  int count() const { return int(points.size()); }
  // Where the n-th waypoint lies in the world now.
  Vec2 Point(int n) const { return object().world().Point(points.at(size_t(n)).at); }
  // Adds the way from one waypoint to another as short straight lines, without its start.
  void AddWay(int from, int to, std::vector<Vec2>& line) const;

  FIELDS(points)
};
