#include "engine/ui/caption.h"

#include <algorithm>

COMPONENT(Caption)
COMPONENT(EvenLetters)

namespace {

// A widget's width in its parent's units; 0 when it is missing or inactive.
float WidthOf(Ref<Widget> widget) {
  return widget && widget->object().active() ? widget->width() * widget->object().localScale().x : 0;
}

void PutLeftEdge(Ref<Widget> widget, float x, float y) {
  float scale = widget->object().localScale().x;
  widget->object().SetLocalPosition({x + widget->width() * scale * widget->pivot().x, y});
}

}  // namespace

void Caption::OnLateFrame() {
  Ref<Widget> frame = Get<Widget>();
  if (!frame || !words) return;
  float left = frame->Area().low.x + margin, right = frame->Area().high.x - margin;
  if (float width = WidthOf(last)) PutLeftEdge(last, right -= width, raise), right -= gap;
  float signWidth = sign && !sign->spriteName().empty() ? WidthOf(sign) : 0, before = signWidth ? signWidth + gap : 0;
  float room = std::max(0.f, right - left - before);
  if (words->width() != room) words->SetSize({room, words->height()});
  float text = std::min(room, words->textSize().x), taken = before + text;
  float start = fromLeft ? left : (left + right - taken) / 2;
  if (signWidth) PutLeftEdge(sign, start, raise);
  words->SetPivot({fromLeft ? 0 : 0.5f, words->pivot().y});
  words->object().SetLocalPosition({start + before + (fromLeft ? 0 : text / 2), raise});
}

void EvenLetters::OnLateFrame() {
  Ref<Label> own = Get<Label>();
  const SceneObject& button = *object().parent();
  float smallest = own->fittedSize();
  for (const SceneObject* other : button.parent()->children()) {
    if (!other->active() || other->localPosition().y != button.localPosition().y) continue;
    for (const SceneObject* part : other->children()) {
      if (!part->active() || !part->Get<EvenLetters>()) continue;
      Ref<Label> words = part->Get<Label>();
      if (words->fontSize() == own->fontSize()) smallest = std::min(smallest, words->fittedSize());
    }
  }
  own->SetLargest(smallest);
}
