#pragma once
#include "engine/ui/label.h"
#include "engine/ui/sprite.h"

// A toast: one line of text that comes up, stays a moment and is gone. Older ones make room above it.
class NotificationText : public Behaviour {
 public:
  // Seconds of real time after a toast before its manager accepts another one.
  static constexpr float kBetween = 0.36f;

  // Creates a toast under this UI object, and returns it.
  static Ref<SceneObject> Show(const std::string& text, bool success, float seconds, Ref<SceneObject> place);

  // Green for success, red otherwise; the object ends after so many seconds of real time.
  void ShowTextNotifiClickButton(const std::string& textNotifi, bool clickSuccess, float timeShow = 1.31f);

 private:
  Routine EndAfter(float seconds);

  Ref<Label> lNotifiButton;
  Ref<UISprite> sBgNotifiButton, sign;

  FIELDS(lNotifiButton, sBgNotifiButton, sign)
};
