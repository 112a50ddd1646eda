#include "game/popups/below_currency_bar.h"

#include <algorithm>

COMPONENT(BelowCurrencyBar)

int BelowCurrencyBar::OrderOfBar() {
  constexpr int kAbovePopup = 50;  // more than the depths within a popup, less than the step to the next one
  int order = 0;
  for (BelowCurrencyBar& each : all_) {
    if (each.isActive()) order = std::max(order, each.Get<Panel>()->drawingOrder() + kAbovePopup);
  }
  return order;
}

bool BelowCurrencyBar::HidesScene() {
  constexpr float kOpaque = 0.99f;  // it fades in
  for (BelowCurrencyBar& each : all_) {
    if (each.isActive() && each.fillsScreen && each.Get<Panel>()->shownAlpha() > kOpaque) return true;
  }
  return false;
}
