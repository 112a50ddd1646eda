#pragma once
#include "engine/object/behaviour.h"

// Fits screens and popups to the shape of the phone: how much higher it is than wide.

// Scales a popup by the shape, and remembers the shape.
class ScalePopup : public Behaviour {
 public:
  void OnFirstFrame() override;
  void SetScaleScreen();

 private:
  Vec2 scaleScreenLong{0.938f, 0.95f}, scaleScreenNormal{1, 1}, scaleScreenNormalWide{0.91f, 0.89f},
      scaleScreenWide{1.11f, 1}, scaleScreenBigWide{0.75f, 0.68f};

  FIELDS(scaleScreenLong, scaleScreenNormal, scaleScreenNormalWide, scaleScreenWide, scaleScreenBigWide)
  OPERATIONS(SetScaleScreen)
};

// Moves its object out of the notch of very high screens.
class CheckTopIphoneX : public Behaviour {
 public:
  Vec2 posTopIPx;
  FIELDS(posTopIPx)

  void OnFirstFrame() override;
};

// Has no room on very high screens.
class CheckShowEventEndTime : public Behaviour {
 public:
  void OnCreated() override;
};
