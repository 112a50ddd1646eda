#include "engine/ui/button.h"

#include <algorithm>

#include "engine/object/scene.h"
#include "engine/time/time.h"

COMPONENT(Button)
COMPONENT(Toggle)

namespace {

constexpr float kTurnSeconds = 0.09f;

}  // namespace

void Button::TurnTo(const ButtonLook& look, bool atOnce) {
  from_ = shown_;
  to_ = look;
  share_ = atOnce ? 1 : 0;
  Show();
}

void Button::OnAnimation() {
  if (share_ >= 1) return;
  share_ = std::min(1.f, share_ + Time::RealDelta() / kTurnSeconds);
  Show();
}

void Button::Show() {
  shown_ = {Lerp(from_.colour, to_.colour, share_), Lerp(from_.scale, to_.scale, share_)};
  if (Ref<Widget> widget = Get<Widget>()) widget->SetStateColour(shown_.colour);
  // If other code changed the object's scale, that becomes the button's resting scale.
  if (object().localScale() != scaled_) ownScale_ = object().localScale();
  scaled_ = ownScale_ * shown_.scale;
  object().SetLocalScale(scaled_);
}

Rect Button::Area() const {
  Rect area = TouchArea::Area();
  return {area.low / shown_.scale, area.high / shown_.scale};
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
  ShowValue();
  onChange(on);
}

void Toggle::Click() {
  if (!value_ || !group || mayBeNone) SetValue(!value_);
  TouchArea::Click();
}

void Toggle::OnEnabled() {
  Button::OnEnabled();
  ShowValue();
}

void Toggle::ShowValue() {
  if (on) on->SetActive(value_);
  if (off) off->SetActive(!value_);
}
