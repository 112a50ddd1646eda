#include "game/bosses/growing_line.h"

#include <cmath>

COMPONENT(GrowingLine)

Routine GrowingLine::Grow(std::vector<Vec2> points, float secondsPerPoint) {
  for (Vec2 point : points) {
    co_await Seconds(secondsPerPoint);
    Add(point);
  }
}

Routine GrowingLine::Erase(float secondsPerPoint) {
  std::vector<Vec2>& points = line().points;
  while (!points.empty()) {
    co_await Seconds(secondsPerPoint);
    if (!points.empty()) points.erase(points.begin());
    UpdateCollider();
  }
}

Routine GrowingLine::Thin(float width) {
  constexpr float kStep = 0.02f;  // both seconds and units
  for (long left = std::lround(width / kStep); left-- > 0;) {
    co_await Seconds(kStep);
    SetWidth(float(left) * kStep);
  }
  Clear();
}

void GrowingLine::Add(Vec2 point) {
  line().points.push_back(point);
  if (tip) tip->SetPosition(line().local ? object().world().Point(point) : point);
  UpdateCollider();
}

void GrowingLine::Clear() {
  line().points.clear();
  UpdateCollider();
}

void GrowingLine::UpdateCollider() {
  auto edge = Get<EdgeCollider>();
  if (!edge) return;
  edge->points = line().points;
  edge->SetEnabled(!edge->points.empty());
}
