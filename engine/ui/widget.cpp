#include "engine/ui/widget.h"

#include <algorithm>

COMPONENT(Widget)

void Widget::FindPanel() {
  panel_ = object().GetInParents<Panel>();
  if (panel_) order = panel_->drawingOrder();
  Ref<Panel> own = object().Get<Panel>();
  above_ = own ? Ref<Fading>(own.Get()) : Fading::Above(object());
}

float Widget::shownAlpha() const {
  float own = colour_.a * stateColour_.a;
  return above_ ? own * above_->shownAlpha() : own;
}

Rect Widget::Area() const {
  Vec2 whole = size();
  Vec2 low = -(whole * pivot_);
  return {low, low + whole};
}

std::array<Vec2, 4> Widget::WorldCorners() const {
  Rect area = Area();
  const Transform& place = object().world();
  return {place.Point(area.low), place.Point({area.low.x, area.high.y}), place.Point(area.high),
          place.Point({area.high.x, area.low.y})};
}

Rect Widget::WorldArea() const {
  std::array<Vec2, 4> corners = WorldCorners();
  Rect area{corners[0], corners[0]};
  for (Vec2 corner : corners) {
    area.low = {std::min(area.low.x, corner.x), std::min(area.low.y, corner.y)};
    area.high = {std::max(area.high.x, corner.x), std::max(area.high.y, corner.y)};
  }
  return area;
}

void Widget::Draw(Canvas& canvas) {
  Colour shown = (colour_ * stateColour_).WithAlpha(shownAlpha());
  if (shown.a < 1 / 512.f) return;
  std::optional<Rect> window = panel_ ? panel_->Window() : std::nullopt;
  if (!window) return Show(canvas, shown);
  if (!window->Overlaps(Bounds())) return;
  canvas.PushClip(*window);
  Show(canvas, shown);
  canvas.PopClip();
}
