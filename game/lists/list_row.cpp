/*
 * Forwards touches on a row to its list with the index of the record shown, picks the row's
 * background and animates its entrance. TweenAppear and Rest belong together: one starts the
 * tweens, the other ends them and sets the final state.
 */
#include "game/lists/list_row.h"

#include <algorithm>

#include "engine/time/tween.h"
#include "engine/ui/sprite.h"
#include "game/lists/pooled_list.h"

COMPONENT(ListSection)

void ListRow::HandleClick() { listPopulator->itemClicked(itemDataIndex); }
void ListRow::HandlePress(bool isDown) { listPopulator->itemIsPressed(itemDataIndex, isDown); }

void ListRow::ShowAsOwn(bool isOwn) {
  Get<UISprite>()->SetPicture(isOwn ? "player_BG_onleaderboad_you" : "player_BG_onleaderboad");
}

void ListRow::TweenAppear(int i) {
  constexpr float kFrom = -150;
  SceneObject& row = object();
  Ref<Widget> widget = Get<Widget>();
  // Set right away, or the row would stand visibly in place until its delay is over.
  row.SetLocalPosition({kFrom, row.localPosition().y});
  widget->SetAlpha(0);
  float delay = float(i) / 10;
  Change(this, kFrom, 0, 0.3f,
         [&row](float x) {
           row.SetLocalPosition({x, row.localPosition().y});
         })
      .Ease(Ease::OutBack)
      .Delay(delay)
      .RealTime();
  // The ease goes beyond 1 before it settles.
  Change(this, 0, 1, 0.5f, [widget](float alpha) { widget->SetAlpha(std::min(alpha, 1.f)); })
      .Ease(Ease::OutBack)
      .Delay(delay)
      .RealTime();
}

void ListRow::Rest() {
  // Must come first, or a running tween would overwrite the values below.
  Tweens::End(this);
  object().SetLocalPosition({0, object().localPosition().y});
  Get<Widget>()->SetAlpha(1);
}
