#pragma once
#include <vector>

#include "engine/object/behaviour.h"

// A point on a path, in the path's local space. Its handles are Bezier control points relative to it, which bend the
// segments before and after it. A segment without handles is straight. `pace` is a factor on the speed of what passes
// it; the speed changes gradually along a bent segment, and is the mean of its ends along a straight one.
struct Waypoint {
  Vec2 at, before, after;
  float pace = 1;

  // [x, y], or the members by name.
  void ReadJson(const Json& json);
  FIELDS(at, before, after, pace)
};

// A path for enemies and bullets to fly along. It follows its object's position, rotation and scale.
class Path : public Behaviour {
 public:
  std::vector<Waypoint> points;

  int count() const { return int(points.size()); }
  // Where the n-th waypoint lies in the world now.
  Vec2 Point(int n) const { return object().world().Point(points.at(size_t(n)).at); }
  // Appends the segment between two waypoints as short straight lines, without its start point.
  void AddWay(int from, int to, std::vector<Vec2>& line) const;

  FIELDS(points)
};
