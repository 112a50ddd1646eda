#pragma once
#include "engine/ui/label.h"
#include "engine/ui/sprite.h"

// A toast: one line of text that rises, stays a moment and is gone. Older ones make room above it.
class NotificationText : public Behaviour {
 public:
  // Green for success, red otherwise; the object ends after so many seconds of real time.
  void ShowTextNotifiClickButton(const std::string& textNotifi, bool clickSuccess, float timeShow = 1.31f);

 private:
  Routine EndAfter(float seconds);
  void MakeRoom();

  Ref<Label> lNotifiButton;
  Ref<UISprite> sBgNotifiButton, sign;

  FIELDS(lNotifiButton, sBgNotifiButton, sign)
};
