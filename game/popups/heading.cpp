#include "game/popups/heading.h"

#include <algorithm>

COMPONENT(OverHeadings)
COMPONENT(Heading)

float OverHeadings::OpacityOver(const Label& words) {
  float opacity = 0;
  for (OverHeadings& each : all_) {
    const Widget& cover = *each.Get<Widget>();
    if (!each.isActive() || cover.panel()->drawingOrder() < words.panel()->drawingOrder()) continue;
    if (cover.WorldArea().Overlaps(words.object().world().Around(words.TextArea())))
      opacity = std::max(opacity, cover.shownAlpha());
  }
  return opacity;
}

void Heading::OnLateFrame() {
  Label& words = *Get<Label>();
  words.SetStateColour({1, 1, 1, 1 - OverHeadings::OpacityOver(words)});
}
