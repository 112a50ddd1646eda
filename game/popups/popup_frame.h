#pragma once
#include "engine/object/behaviour.h"

// A popup's frame, on a widget whose pivot is its upper edge. It centres itself on the screen whatever its height, so
// its children are laid out from the top down. It replays its opening animation each time the popup opens.
class PopupFrame : public Behaviour {
 public:
  Vec2 middle;
  FIELDS(middle)

  void OnEnabled() override;
  void OnFirstFrame() override { Centre(); }  // after that of the popup, which may fill the frame
  void OnLateFrame() override { Centre(); }

 private:
  void Centre();
};
