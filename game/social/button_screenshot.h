#pragma once
#include "engine/ui/button.h"

// Takes a picture of the screen with the game's mark on it, and hands it to the device's share sheet together with the
// address of the game's page.
class ButtonScreenshotAndShareFB : public Behaviour {
 public:
  void ScreenshotAndShareFBEndPVP();

  void OnEnabled() override;

 private:
  void BeIdle(bool idle);
  Routine Capture();

  Ref<SceneObject> watermarkParent, watermark;
  Ref<SceneObject> background;    // the button's own picture, which isn't in the shot
  float speed = 150, amount = 4;  // of the shaking
  FIELDS(watermarkParent, watermark, background, speed, amount)
  OPERATIONS(ScreenshotAndShareFBEndPVP)
};
