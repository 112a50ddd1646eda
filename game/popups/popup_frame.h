#pragma once
#include "engine/object/behaviour.h"

// The frame of a popup, on a widget that hangs from its upper edge. It stands in the middle of the screen whatever its
// height, so that what lies below it is placed from its top down. Each time the popup opens, it comes up anew.
class PopupFrame : public Behaviour {
 public:
  Vec2 middle;
  FIELDS(middle)

  void OnEnabled() override;
  void OnLateFrame() override { Centre(); }

 private:
  void Centre();
};
