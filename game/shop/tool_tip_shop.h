#pragma once
#include "engine/ui/label.h"

// A line of help beside an item of the upgrade shop. Any press on the screen hides it.
class ToolTipShop : public Behaviour {
 public:
  // Moves it to a place within its parent and shows this text. The screen has no depth, so z is ignored.
  void ChangeToolTipOpen(float position_x, float position_y, float position_z, const std::string& keyLocalization);

  void OnFrame() override;

 private:
  Ref<Label> lToolTip;

  FIELDS(lToolTip)
};
