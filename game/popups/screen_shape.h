#pragma once
#include "engine/object/behaviour.h"

// Behaviours that adapt screens and popups to the screen's aspect ratio (height divided by width).

// Scales a popup by the aspect ratio, and stores the ratio.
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

// Hides its object on very tall screens.
class CheckShowEventEndTime : public Behaviour {
 public:
  void OnCreated() override;
};
