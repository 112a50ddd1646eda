#include "game/enemies/patterns/zelb_timer.h"

#include "engine/time/time.h"
#include "engine/world/contacts.h"
#include "game/enemies/patterns/zelb_bullet.h"

COMPONENT(ZelbTimer)

void ZelbTimer::OnFrame() {
  constexpr float kFixed = 1 / 60.f;
  delta_ = deltaTimeType == ZelbUtil::DELTA_TIME         ? Time::Delta()
           : deltaTimeType == ZelbUtil::FIXED_DELTA_TIME ? kFixed
                                                         : Time::RealDelta();
  total_ += deltaTime();
  stepped_ = false;
  auto bullets = ZelbBulletManager::Instance();
  if (!bullets) return;
  float left = std::max(deltaTime() - std::exchange(ahead_, 0.f), 0.f);
  // In slow motion steps are far apart, but the player's bullets are as fast as ever.
  const float scale = Time::Scale(), piece = scale > 0 && scale < 1 ? float(Time::kStep) * scale : left;
  for (; left > piece; left -= piece) {
    bullets->UpdateBullets(piece, 0);
    Contacts::Meet();
  }
  bullets->UpdateBullets(left, deltaTime());
}

void ZelbTimer::OnStep() {
  if (!std::exchange(stepped_, true) || pausing_ || deltaTimeType != ZelbUtil::DELTA_TIME) return;
  ahead_ += float(Time::kStep);
  if (auto bullets = ZelbBulletManager::Instance()) bullets->UpdateBullets(Time::kStep, 0);
}

double ZelbWaits::Now() {
  auto timer = ZelbTimer::Instance();
  return timer ? timer->total() : 0;
}

void ZelbWaits::Add(float seconds) {
  if (seconds > 0) due_ = std::max(due_, Now() - Time::kLongestFrame) + seconds;
}

float GetTimeSphereOfObj(const Ref<Clock>& clock) {
  float scale = clock ? clock->scale() : 1;
  return scale == 0 ? 1 : scale;
}
