#include "engine/ui/panel.h"

#include "engine/draw/camera.h"
#include "engine/ui/widget.h"

COMPONENT(Panel)

Ref<Shading> Shading::Over(Ref<SceneObject> object) {
  for (; object; object = object->parent()) {
    if (Ref<Widget> widget = object->Get<Widget>()) return widget.Get();
    if (Ref<Panel> panel = object->Get<Panel>()) return panel.Get();
  }
  return {};
}

void Region::ReadJson(const Json& json) {
  const Json::List& items = json.Items();
  if (items.size() != 4) throw DataError("expected [x, y, width, height]");
  *this = {float(items[0].Float()), float(items[1].Float()), float(items[2].Float()), float(items[3].Float())};
}

void Panel::OnParentChanged() {
  above_ = Shading::Over(object().parent());
  Ref<SceneObject> parent = object().parent();
  panelAbove_ = parent ? parent->GetInParents<Panel>() : Ref<Panel>();
}

Colour Panel::shade() const {
  Colour own{1, 1, 1, alpha};
  return above_ ? own * above_->shade() : own;
}

std::optional<Rect> Panel::Window() const {
  std::optional<Rect> outer = panelAbove_ ? panelAbove_->Window() : std::nullopt;
  if (clipRegion.width <= 0 || clipRegion.height <= 0) return outer;
  Rect window = object().world().Around(View());
  return outer ? window.Common(*outer) : window;
}

Rect Panel::View() const {
  if (clipRegion.width <= 0 || clipRegion.height <= 0) {
    Rect screen = Screen::Panels().Area();
    return {object().world().PointBack(screen.low), object().world().PointBack(screen.high)};
  }
  Vec2 middle = Vec2{clipRegion.x, clipRegion.y} + clipOffset;
  Vec2 half = Vec2{clipRegion.width, clipRegion.height} / 2;
  return {middle - half, middle + half};
}

bool Panel::Shows(const Widget& widget) const {
  std::optional<Rect> window = Window();
  if (!window) return true;
  Rect area = widget.WorldArea();
  return area.low.x < window->high.x && area.high.x > window->low.x && area.low.y < window->high.y &&
         area.high.y > window->low.y;
}

bool Panel::Shows(Vec2 worldPoint) const {
  std::optional<Rect> window = Window();
  return !window || window->Contains(worldPoint);
}

View ViewOf(const SceneObject& object) { return object.GetInParents<Panel>() ? Screen::Panels() : Camera::MainView(); }
