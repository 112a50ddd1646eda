#include "game/enemies/missiles/seeker.h"

#include <algorithm>

#include "engine/time/time.h"

void Seeker::Launch() {
  m_target = {};
  _currentVelocity = initialVelocity;
  flying_ = true;
}

void Seeker::Release() { ZelbObjectPool::Instance()->ReleaseBullet(Get<ZelbBullet>()); }

void Seeker::OnDisabled() {
  Halt();
  m_target = {};
}

// A frame in which it loses or finds a target is spent on that alone.
void Seeker::OnFrame() {
  constexpr float kBeyondAllZones = 30;  // one that starts outside the clean-up zones may never touch them
  if (!flying_) return;
  if (m_target && !m_target->activeInTree()) return LoseTarget();
  if (!m_target && (m_target = Reacquire())) return;

  float seconds = Time::Delta(), ownSeconds = seconds * Pace();
  if (m_target) TurnToTarget(ownSeconds);
  _currentVelocity += acceleration * (m_target ? seconds : ownSeconds);
  SetPosition(position() + Turned(direction, object().angle()) * (_currentVelocity * ownSeconds));
  if (position().Length() > kBeyondAllZones) Release();
}

void Seeker::TurnToTarget(float seconds) {
  float angle = object().angle();
  float wanted = AngleOf(m_target->position() - position()) - AngleOf(direction);
  object().SetAngle(angle + AngleBetween(angle, wanted) * std::min(1.f, seconds * speedRotation));
}
