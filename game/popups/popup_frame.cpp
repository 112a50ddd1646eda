#include "game/popups/popup_frame.h"

#include "engine/ui/tweens.h"
#include "engine/ui/widget.h"

COMPONENT(PopupFrame)

void PopupFrame::OnEnabled() {
  if (Ref<TweenAlpha> fade = object().GetInParents<TweenAlpha>()) fade->Restart();
  for (Ref<Tweener>& each : object().GetAll<Tweener>()) {
    if (each->style == Tweener::Style::Once && !each->waits) each->Restart();
  }
  Centre();
}

void PopupFrame::Centre() {
  float half = Get<Widget>()->height() / 2 * object().localScale().y;
  object().SetLocalPosition(middle + Vec2{0, half});
}
