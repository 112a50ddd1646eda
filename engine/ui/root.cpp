/*
 * Fits layouts made for 720 x 1280 to the real screen: Anchor moves and stretches by the added
 * units, Cover scales by the ratio.
 */
#include "engine/ui/root.h"

#include <algorithm>

#include "engine/draw/camera.h"
#include "engine/ui/widget.h"

COMPONENT(UIRoot)
COMPONENT(Anchor)
COMPONENT(Cover)

Vec2 UIRoot::Size() { return Screen::Panels().Area().Size() * 100; }

void UIRoot::OnCreated() { object().SetLocalScale(0.01f); }

void Anchor::Follow() {
  Vec2 added = UIRoot::Added();
  if (added == followed_) return;
  Vec2 more = added - std::exchange(followed_, added);
  // Half, since the origin is in the middle: 80 units of added height raise an upper edge by 40.
  // Only the change is applied, so other moves of the object survive.
  object().SetLocalPosition(object().localPosition() + more / 2 * edge);
  if (Ref<Widget> widget = Get<Widget>(); widget && stretch != Vec2{}) widget->SetSize(widget->size() + more * stretch);
  if (Ref<Panel> panel = Get<Panel>(); panel && panel->clipRegion.width > 0) {
    panel->clipRegion.width += more.x * stretch.x;
    panel->clipRegion.height += more.y * stretch.y;
  }
}

void Cover::Fill() {
  Vec2 share = UIRoot::Size() / UIRoot::kDesign;
  object().SetLocalScale(own_ * std::max(share.x, share.y));
}
