/*
 * Reads waypoints and turns the segments between them into world-space lines.
 */
#include "engine/world/path.h"

COMPONENT(Path)

void Waypoint::ReadJson(const Json& json) {
  if (json.IsList())
    ::ReadJson(json, at);
  else
    ReadFields(json, *this);
}

void Path::AddWay(int from, int to, std::vector<Vec2>& line) const {
  constexpr int kParts = 24;
  const Waypoint &a = points.at(size_t(from)), &b = points.at(size_t(to));
  // Flying backwards swaps the handles, so both directions trace the same curve.
  Vec2 out = from < to ? a.after : a.before, in = from < to ? b.before : b.after;
  const Transform& place = object().world();
  if (out != Vec2{} || in != Vec2{}) {
    Vec2 p[] = {a.at, a.at + out, b.at + in, b.at};
    for (int i = 1; i < kParts; ++i) {
      float t = float(i) / kParts, s = 1 - t;
      line.push_back(
          place.Point(p[0] * (s * s * s) + p[1] * (3 * s * s * t) + p[2] * (3 * s * t * t) + p[3] * (t * t * t)));
    }
  }
  // Adds the end exactly; a bent segment gets 23 points before it, a straight one none, so line
  // always grows.
  line.push_back(place.Point(b.at));
}
