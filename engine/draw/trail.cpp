#include "engine/draw/trail.h"

#include "engine/draw/ribbon.h"
#include "engine/time/clock.h"

COMPONENT(Trail)

void Trail::OnAnimation() {
  constexpr float kStep = 0.04f;  // the least distance between points, in world units
  float seconds = Clock::DeltaFor(object());
  size_t gone = 0;
  for (Point& point : points_) {
    point.age += seconds;
    // Keeps one expired point, so that the tail shrinks smoothly.
    if (point.age >= time && &point != &points_.back() && (&point)[1].age + seconds >= time) ++gone;
  }
  points_.erase(points_.begin(), points_.begin() + long(gone));
  if (points_.size() == 1 && points_[0].age >= time) points_.clear();
  if (points_.empty() || (position() - points_.back().at).Length() >= kStep) points_.push_back({position(), 0});
}

Rect Trail::Bounds() const {
  Rect bounds{position(), position()};
  for (const Point& point : points_) bounds = bounds.With(point.at);
  return bounds.Widened(width.At(0));
}

void Trail::Draw(Canvas& canvas) {
  static std::vector<Ribbon::Point> band;
  band.clear();
  band.push_back({position(), width.At(0), colour.At(0)});
  for (size_t i = points_.size(); i-- > 0;) {
    Vec2 at = points_[i].at;
    float share = points_[i].age / time;
    if (share > 1) {  // the tail ends between two points
      float before = i + 1 < points_.size() ? points_[i + 1].age / time : 0;
      at = Lerp(band.back().at, at, (1 - before) / (share - before));
      share = 1;
    }
    if ((at - band.back().at).SquaredLength() > 1e-6f) band.push_back({at, width.At(share), colour.At(share)});
  }
  Ribbon{picture.Get()}.Draw(canvas, band);
}
