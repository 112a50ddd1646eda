/*
 * Turns a finger's place along the bar into a value, which SetValue clamps, shows by filling and
 * knob, and reports through onChange when it changed.
 */
#include "engine/ui/slider.h"

#include <algorithm>

COMPONENT(ProgressBar)
COMPONENT(Slider)

void ProgressBar::SetValue(float value) {
  value = std::clamp(value, 0.f, 1.f);
  if (value == value_) return;
  value_ = value;
  Show();
  onChange(value);
}

bool ProgressBar::Upright() const {
  Vec2 size = Get<Widget>()->size();
  return size.y > size.x;
}

void ProgressBar::Show() {
  if (filling) filling->SetFill(value_);
  if (!knob) return;
  Rect area = Get<Widget>()->Area();
  Vec2 at = area.Middle();
  if (Upright())
    at.y = Lerp(area.low.y, area.high.y, value_);
  else
    at.x = Lerp(area.low.x, area.high.x, value_);
  knob->SetPosition(object().world().Point(at));
}

void Slider::Follow(const Finger& finger) {
  Rect area = Get<Widget>()->Area();
  Vec2 at = object().world().PointBack(finger.position) - area.low, size = area.Size();
  float share = Upright() ? at.y / size.y : at.x / size.x;
  share = std::clamp(share, 0.f, 1.f);
  // Rounds to the nearest step: with 5 steps, 0.6 becomes 2.4, then 2 of 4, thus 0.5. A count of 1
  // is continuous too, which avoids dividing by 0.
  if (steps > 1) share = std::round(share * float(steps - 1)) / float(steps - 1);
  SetValue(share);
}

void Slider::Press(const Finger& finger) {
  Follow(finger);
  TouchArea::Press(finger);
}

void Slider::Drag(const Finger& finger) {
  Follow(finger);
  TouchArea::Drag(finger);
}
