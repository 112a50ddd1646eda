#include "engine/ui/grid.h"

#include <algorithm>
#include <numeric>

#include "engine/ui/scroll_view.h"
#include "engine/ui/widget.h"

COMPONENT(Grid)
COMPONENT(TableLayout)

void Grid::OnFrame() {
  if (std::exchange(due_, false)) Reposition();
}

std::vector<SceneObject*> Grid::Items() const {
  std::vector<SceneObject*> items;
  for (SceneObject* child : object().children()) {
    if (child->active() || inactiveToo) items.push_back(child);
  }
  return items;
}

void Grid::Reposition() {
  due_ = false;
  Arrange(Items());
  if (Ref<ScrollView> view = object().GetInParents<ScrollView>()) view->UpdateScrollbars();
  onReposition();
}

void Grid::Arrange(const std::vector<SceneObject*>& items) {
  int count = int(items.size()), length = columns > 0 ? columns : std::max(count, 1);
  for (int i = 0; i < count; ++i) {
    int row = i / length, inRow = std::min(length, count - row * length);
    float along = float(i % length) - (centered ? float(inRow - 1) / 2 : 0);
    Vec2 place = downwards ? Vec2{float(row), -along} : Vec2{along, -float(row)};
    items[size_t(i)]->SetLocalPosition(place * cell);
  }
}

namespace {

// The bounding box of the widgets on an object and its descendants, in its parent's units, relative to its position.
Rect AreaOf(const SceneObject& object) {
  std::optional<Rect> area;
  Widget::AddAreas(object, object.parent()->world(), area, !object.activeInTree());
  if (!area) return {};
  return {area->low - object.localPosition(), area->high - object.localPosition()};
}

}  // namespace

void TableLayout::Arrange(const std::vector<SceneObject*>& items) {
  size_t length = columns > 0 ? size_t(columns) : std::max<size_t>(items.size(), 1);
  std::vector<Rect> areas;
  std::vector<float> widths(length), heights(items.size() / length + 1);
  for (size_t i = 0; i < items.size(); ++i) {
    areas.push_back(AreaOf(*items[i]));
    widths[i % length] = std::max(widths[i % length], areas[i].Size().x + padding.x * 2);
    heights[i / length] = std::max(heights[i / length], areas[i].Size().y + padding.y * 2);
  }
  const float left = centered ? -std::accumulate(widths.begin(), widths.end(), 0.f) / 2 : 0;
  Vec2 corner{left, 0};
  for (size_t i = 0; i < items.size(); ++i) {
    if (i && i % length == 0) corner = {left, corner.y - heights[i / length - 1]};
    items[i]->SetLocalPosition({corner.x + padding.x - areas[i].low.x, corner.y - padding.y - areas[i].high.y});
    corner.x += widths[i % length];
  }
}
