#include "game/popups/below_currency_bar.h"

#include <algorithm>

#include "engine/ui/tweens.h"

COMPONENT(BelowCurrencyBar)

void BelowCurrencyBar::OnEnabled() {
  if (Ref<TweenAlpha> fade = Get<TweenAlpha>()) fade->Restart();
}

int BelowCurrencyBar::OrderOfBar() {
  constexpr int kAbovePopup = 50;  // more than the depths within a popup, less than the step to the next one
  int order = 0;
  for (BelowCurrencyBar& each : all_) {
    if (each.isActive()) order = std::max(order, each.Get<Panel>()->drawingOrder() + kAbovePopup);
  }
  return order;
}

float BelowCurrencyBar::CoverOfScene() {
  float cover = 0;
  for (BelowCurrencyBar& each : all_) {
    if (each.isActive() && each.fillsScreen) cover = std::max(cover, each.Get<Panel>()->shownAlpha());
  }
  return cover;
}
