#include "game/popups/heading.h"

#include <algorithm>

COMPONENT(OverHeadings)
COMPONENT(Heading)

static Rect LettersOf(const Label& words) {
  constexpr float kMargin = 0.2f;  // of the words' height is free above and below the letters
  return words.object().world().Around(words.TextArea()).Part({{0, kMargin}, {1, 1 - kMargin}});
}

float OverHeadings::OpacityOver(const Label& words) {
  float opacity = 0;
  for (OverHeadings& each : all_) {
    const Widget& cover = *each.Get<Widget>();
    bool isInFront = each.isActive() && cover.panel()->drawingOrder() > words.panel()->drawingOrder();
    if (isInFront && cover.WorldArea().Overlaps(LettersOf(words))) opacity = std::max(opacity, cover.shownAlpha());
  }
  return opacity;
}

void Heading::OnLateFrame() {
  Label& words = *Get<Label>();
  words.SetStateColour({1, 1, 1, 1 - OverHeadings::OpacityOver(words)});
}
