#include "game/enemies/enemy_gait.h"

#include <numbers>

#include "engine/time/time.h"

COMPONENT(EnemyGait)

void EnemyGait::OnEnabled() {
  onPath_ = shown_ = position();
  phase_ = 0;
}

void EnemyGait::OnAnimation() {
  constexpr float kStill = 1e-4f;
  if (Time::Delta() <= 0 || Distance(position(), shown_) < kStill) return;  // the mover is paused
  Vec2 velocity = (position() - onPath_) / Time::Delta(), ahead = velocity.Normalized();
  float rate = 2 * std::numbers::pi_v<float> / period;
  phase_ += rate * Time::Delta();
  Vec2 swing = Vec2{-ahead.y, ahead.x} * sway + velocity * (surge / rate);
  onPath_ = position();
  SetPosition(onPath_ + swing * std::sin(phase_));
  shown_ = position();
}
