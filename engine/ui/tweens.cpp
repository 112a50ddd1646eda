#include "engine/ui/tweens.h"

#include <algorithm>

#include "engine/draw/tinted.h"
#include "engine/time/time.h"
#include "engine/ui/panel.h"

COMPONENT(TweenAlpha)
COMPONENT(TweenColor)
COMPONENT(TweenScale)
COMPONENT(TweenRotation)
COMPONENT(TweenPosition)

void Tweener::OnCreated() {
  if (waits)
    SetEnabled(false);
  else
    ResetToBeginning();
}

void Tweener::Play(bool forward) {
  forward_ = forward;
  SetEnabled(true);
  Advance(0);
}

void Tweener::ResetToBeginning() {
  share_ = forward_ ? 0 : 1;
  waited_ = 0;
  Show(curve(share_));
}

void Tweener::Restart() {
  forward_ = true;
  ResetToBeginning();
  Play(true);
}

void Tweener::OnAnimation() {
  bool real = ignoreTimeScale.value_or(bool(object().GetInParents<Panel>()));
  // A frame that loads a scene must not skip the animation.
  Advance(real ? std::min(Time::RealDelta(), float(Time::kLongestFrame)) : Time::Delta());
}

void Tweener::Advance(float seconds) {
  if (waited_ < delay) {
    waited_ += seconds;
    if (waited_ < delay) return;
    seconds = waited_ - delay;
  }
  share_ += duration > 0 ? (forward_ ? seconds : -seconds) / duration : forward_ ? 1 : -1;
  bool over = forward_ ? share_ >= 1 : share_ <= 0;
  if (over && style == Style::Loop) {
    share_ -= std::floor(share_);
  } else if (over && style == Style::PingPong) {
    share_ = std::clamp(forward_ ? 2 - share_ : -share_, 0.f, 1.f);
    forward_ = !forward_;
  } else {
    share_ = std::clamp(share_, 0.f, 1.f);
  }
  Show(curve(share_));
  if (!over || style != Style::Once) return;
  SetEnabled(false);
  onFinished();
}

void TweenAlpha::Show(float share) {
  float alpha = Lerp(from, to, share);
  if (Ref<Panel> panel = Get<Panel>())
    panel->alpha = alpha;
  else if (Ref<Tinted> picture = Get<Tinted>())
    picture->SetColour(picture->colour().WithAlpha(alpha));
}

void TweenColor::Show(float share) {
  if (Ref<Tinted> picture = Get<Tinted>()) picture->SetColour(Lerp(from, to, share));
}

void TweenScale::Show(float share) { object().SetLocalScale(Lerp(from, to, share)); }
void TweenRotation::Show(float share) { object().SetLocalAngle(Lerp(from, to, share)); }
void TweenPosition::Show(float share) { object().SetLocalPosition(Lerp(from, to, share)); }
