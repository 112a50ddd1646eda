#include "game/home/popup_frame.h"

#include "engine/ui/tweens.h"
#include "engine/ui/widget.h"

COMPONENT(PopupFrame)

void PopupFrame::OnEnabled() {
  if (Ref<TweenScale> growth = Get<TweenScale>()) growth->Restart();
  if (Ref<TweenAlpha> fade = object().GetInParents<TweenAlpha>()) fade->Restart();
  Centre();
}

void PopupFrame::Centre() {
  float half = Get<Widget>()->height() / 2 * object().localScale().y;
  object().SetLocalPosition(middle + Vec2{0, half});
}
