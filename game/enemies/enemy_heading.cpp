#include "game/enemies/enemy_heading.h"

#include <algorithm>

#include "engine/time/time.h"

COMPONENT(EnemyHeading)

void EnemyHeading::OnEnabled() {
  before_ = position();
  turn_ = 0;
}

void EnemyHeading::OnLateFrame() {
  constexpr float kFullSpeed = 1.5f, kGain = 8;
  float seconds = Time::Delta();
  if (seconds <= 0) return;
  Vec2 velocity = (position() - before_) / seconds;
  before_ = position();
  float wanted = velocity == Vec2{} ? 0 : std::clamp(AngleBetween(180, AngleOf(velocity)), -most, most);
  wanted *= std::min(velocity.Length() / kFullSpeed, 1.f);
  float turn = turn_ + (wanted - turn_) * std::min(kGain * seconds, 1.f);
  object().SetAngle(object().angle() + turn - turn_);
  turn_ = turn;
}
