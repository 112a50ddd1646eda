/*
 * Places a line of help and sets its text, but leaves showing it to the caller.
 */
#include "game/shop/tool_tip_shop.h"

#include "engine/input/input.h"

COMPONENT(ToolTipShop)

void ToolTipShop::ChangeToolTipOpen(float position_x, float position_y, float, const std::string& keyLocalization) {
  object().SetLocalPosition({position_x, position_y});
  lToolTip->SetText(keyLocalization);
}

void ToolTipShop::OnFrame() {
  for (const Touch& touch : Input::Touches()) {
    // A finger that has been down since an earlier frame doesn't hide it.
    if (touch.phase == Touch::kBegan) object().SetActive(false);
  }
}
