#include "game/popups/notification_text.h"

#include <algorithm>

#include "engine/object/template.h"
#include "engine/time/tween.h"
#include "engine/ui/tweens.h"

COMPONENT(NotificationText)

namespace {
constexpr float kRise = 84;  // a toast and the gap above it
constexpr float kLine = 34;
constexpr float kFade = 0.12f;
}  // namespace

Ref<SceneObject> NotificationText::Show(const std::string& text, bool success, float seconds, Ref<SceneObject> place) {
  for (Ref<NotificationText>& older : place->GetAll<NotificationText>()) {
    LocalMoveYTo(&older->object(), kRise, kFade).Relative().RealTime();
  }
  Ref<SceneObject> toast = Instantiate("ui/toast", place);
  if (toast) toast->Get<NotificationText>()->ShowTextNotifiClickButton(text, success, seconds);
  return toast;
}

void NotificationText::ShowTextNotifiClickButton(const std::string& textNotifi, bool clickSuccess, float timeShow) {
  sBgNotifiButton->SetPicture(clickSuccess ? "titler_BG_glow4" : "titler_BG_glow5");
  sign->SetPicture(clickSuccess ? "sign_tick" : "sign_warning");
  sign->SetColour(Colour::Hex(clickSuccess ? 0x4df0ac : 0xffb09a));
  lNotifiButton->SetText(textNotifi);
  float more = kLine * float(std::ranges::count(textNotifi, '\n'));  // a notice lists its goods line by line
  lNotifiButton->SetHeight(lNotifiButton->height() + more);
  sBgNotifiButton->SetHeight(sBgNotifiButton->height() + more);
  Start(EndAfter(timeShow));
}

Routine NotificationText::EndAfter(float seconds) {
  co_await RealSeconds(seconds - kFade);
  if (Ref<TweenAlpha> fade = Get<TweenAlpha>()) fade->PlayReverse();
  co_await RealSeconds(kFade);
  object().Destroy();
}
