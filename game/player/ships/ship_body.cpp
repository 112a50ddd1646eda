#include "game/player/ships/ship_body.h"

#include <algorithm>
#include <cmath>

#include "engine/time/time.h"
#include "engine/ui/tweens.h"

COMPONENT(ShipBody)

void ShipBody::SetBlinking(bool blinks) {
  auto blink = Get<TweenAlpha>();
  auto sprite = Get<Sprite>();
  if (!blink->enabled()) colour_ = sprite->tint;
  blink->SetEnabled(blinks);
  if (blinks)
    blink->Restart();
  else
    sprite->tint = colour_;
}

void ShipBody::OnEnabled() {
  before_ = position();
  velocity_ = {};
}

// The finger moves the ship in real time, however slow the world is.
void ShipBody::OnAnimation() {
  constexpr float kFullLean = 10, kFullThrust = 8;  // units a second
  float seconds = Time::RealDelta();
  if (seconds <= 0) return;
  Vec2 velocity = (position() - std::exchange(before_, position())) / seconds;
  velocity_ += (velocity - velocity_) * (1 - std::exp(-10 * seconds));

  float lean = std::clamp(velocity_.x / kFullLean, -1.f, 1.f);
  object().SetLocalAngle(-9 * lean);
  object().SetLocalScale({1 - 0.2f * std::abs(lean), 1});
  flames->SetLocalScale(1 + 0.5f * std::clamp(velocity_.y / kFullThrust, -0.6f, 1.f));
}
