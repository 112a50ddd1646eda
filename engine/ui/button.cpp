#include "engine/ui/button.h"

#include <algorithm>

#include "engine/object/scene.h"
#include "engine/time/time.h"

COMPONENT(TouchArea)
COMPONENT(Button)
COMPONENT(Toggle)

namespace {

constexpr float kTurnSeconds = 0.09f;

}  // namespace

void Button::TurnTo(const ButtonLook& look, bool atOnce) {
  from_ = {Lerp(from_.colour, to_.colour, share_), scale_};
  to_ = look;
  share_ = atOnce ? 1 : 0;
  OnAnimation();
}

// Its scale is a factor, so that whatever else scales the object meanwhile keeps its effect.
void Button::OnAnimation() {
  bool done = share_ >= 1;
  if (!done) share_ = std::min(1.f, share_ + Time::RealDelta() / kTurnSeconds);
  if (done && scale_ == to_.scale) return;
  float scale = Lerp(from_.scale, to_.scale, share_);
  if (scale > 0) object().SetLocalScale(object().localScale() * (scale / std::exchange(scale_, scale)));
  if (Ref<Widget> widget = Get<Widget>()) widget->SetStateColour(Lerp(from_.colour, to_.colour, share_));
}

void Button::Press(const Finger& finger) {
  TurnTo(pressed, false);
  TouchArea::Press(finger);
}

void Button::Release(const Finger& finger) {
  TurnTo(normal, false);
  TouchArea::Release(finger);
}

void Button::OnEnabled() { TurnTo(normal, true); }
void Button::OnDisabled() { TurnTo(enabled() ? normal : disabled, true); }

// ---- toggles

Ref<Toggle> Toggle::Chosen(int group) {
  for (const Ref<Toggle>& each : Scenes::FindAll<Toggle>()) {
    if (each->group == group && each->value_) return each;
  }
  return {};
}

void Toggle::SetValue(bool on) {
  if (on == value_) return;
  if (on && group) {
    if (Ref<Toggle> other = Chosen(group)) other->SetValue(false);
  }
  value_ = on;
  Show();
  onChange(on);
}

void Toggle::Click() {
  if (!value_ || !group || mayBeNone) SetValue(!value_);
  TouchArea::Click();
}

void Toggle::Show() {
  if (on) on->SetActive(value_);
  if (off) off->SetActive(!value_);
}
