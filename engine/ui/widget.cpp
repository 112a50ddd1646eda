#include "engine/ui/widget.h"

#include <algorithm>

COMPONENT(Widget)

void Widget::FindPanel() {
  panel_ = object().GetInParents<Panel>();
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
