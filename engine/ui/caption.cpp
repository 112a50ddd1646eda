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

// The part of another button that has the place of this one, which lies so many levels below its own.
static const SceneObject* SamePart(const SceneObject& part, int levels, const SceneObject& button) {
  if (levels == 0) return &button;
  const SceneObject* above = SamePart(*part.parent(), levels - 1, button);
  if (!above) return nullptr;
  auto found = std::ranges::find(above->children(), part.name(), [](const SceneObject* each) { return each->name(); });
  return found == above->children().end() ? nullptr : *found;
}

void EvenLetters::OnLateFrame() {
  Ref<SceneObject> button = object().parent();
  for (int level = 1; level < levels; ++level) button = button->parent();
  Ref<Label> own = Get<Label>();
  float smallest = own->fittedSize();
  for (const SceneObject* other : button->parent()->children()) {
    if (!other->active() || other->localPosition().y != button->localPosition().y) continue;
    const SceneObject* part = SamePart(object(), levels, *other);
    if (!part || !part->activeInTree() || !part->Get<EvenLetters>()) continue;
    Ref<Label> words = part->Get<Label>();
    if (words->fontSize() == own->fontSize()) smallest = std::min(smallest, words->fittedSize());
  }
  own->SetLargest(smallest);
}
