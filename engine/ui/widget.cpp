/*
 * Finds a widget's panel and the shading above it when it is enabled or reparented, and draws it
 * with the shades multiplied up that chain and clipped to the panel's window.
 */
#include "engine/ui/widget.h"

COMPONENT(Widget)

void Widget::FindPanel() {
  panel_ = object().GetInParents<Panel>();
  Ref<Panel> own = object().Get<Panel>();
  // The search starts at the parent, since a widget is itself a Shading and shade() would call
  // itself without end if above_ were this widget.
  above_ = own ? Ref<Shading>(own.Get()) : Shading::Over(object().parent());
}

Colour Widget::shade() const {
  Colour own = stateColour_.WithAlpha(stateColour_.a * colour_.a);
  return above_ ? own * above_->shade() : own;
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

void Widget::AddAreas(const SceneObject& object, const Transform& space, std::optional<Rect>& area, bool inactive) {
  if (!inactive && !object.activeInTree()) return;
  Ref<Widget> widget = object.Get<Widget>();
  if (widget && widget->size() != Vec2{}) {
    for (Vec2 corner : widget->WorldCorners()) {
      Vec2 at = space.PointBack(corner);
      area = area ? area->With(at) : Rect{at, at};
    }
  }
  for (const SceneObject* child : object.children()) AddAreas(*child, space, area, inactive);
}

void Widget::Draw(Canvas& canvas) {
  // shade() already holds this widget's alpha, so colour_ is used here without it; an alpha of 0.5
  // would otherwise count twice, as 0.25.
  Colour shown = colour_.WithAlpha(1) * shade();
  if (shown.a < 1 / 512.f) return;
  std::optional<Rect> window = panel_ ? panel_->Window() : std::nullopt;
  if (!window) return Show(canvas, shown);
  if (!window->Overlaps(Bounds())) return;
  canvas.PushClip(*window);
  Show(canvas, shown);
  canvas.PopClip();
}
