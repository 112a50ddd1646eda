/*
 * Turns the points into a band of positions, widths and colours, which a Ribbon draws with the
 * picture or in plain white.
 */
#include "engine/draw/line.h"

#include "engine/draw/ribbon.h"

COMPONENT(Line)

Rect Line::Bounds() const {
  if (points.empty()) return {position(), position()};
  Rect bounds{points[0], points[0]};
  for (Vec2 point : points) bounds = bounds.With(point);
  bounds = bounds.Widened(std::max(width.At(0), width.At(1)));
  return local ? object().world().Around(bounds) : bounds;
}

void Line::Draw(Canvas& canvas) {
  static std::vector<Ribbon::Point> band;
  band.clear();
  float scale = local ? object().world().up.Length() : 1;
  for (size_t i = 0; i < points.size(); ++i) {
    // Goes by index, not by distance: of three points the middle one gets 0.5. The max keeps a
    // lone point from dividing by 0.
    float share = float(i) / float(std::max<size_t>(points.size() - 1, 1));
    Vec2 at = local ? object().world().Point(points[i]) : points[i];
    band.push_back({at, width.At(share) * scale, colour.At(share)});
  }
  Ribbon{picture ? picture.Get() : &Picture::White(), tile}.Draw(canvas, band);
}
