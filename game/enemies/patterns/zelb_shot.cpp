#include "game/enemies/patterns/zelb_shot.h"

#include <algorithm>
#include <numeric>

#include "engine/data/random.h"
#include "engine/device/log.h"

COMPONENT(ZelbShotCtrl)

// ---- a pattern

void ZelbBaseShot::Shot() {
  if (const char* missing = Missing()) {
    return Log::Warning(std::string("Cannot shot because ") + missing + " is not set.");
  }
  if (!m_shooting && object().activeInTree()) Start(Volley());
}

Routine ZelbBaseShot::Volley() {
  m_shooting = true;
  PrepareVolley();
  ZelbWaits waits(m_shotCtrl ? m_shotCtrl->late() : 0);
  for (int i = 0; i < BulletCount(); ++i) {
    if (float wait = WaitBefore(i); wait > 0) {
      FiredShot();
      for (waits.Add(wait); waits.Pending();) co_await NextFrame();
    }
    ZelbFlight flight;
    flight.speed = m_bulletSpeed;
    if (!Aim(i, flight)) continue;
    Ref<ZelbBullet> bullet = GetBullet(position() + flight.offset);
    if (!bullet) break;
    ShotBullet(*bullet, flight);
    if (!Load(*bullet)) {
      ZelbObjectPool::Instance()->ReleaseBullet(bullet);
      break;
    }
    bullet->UpdateMove(waits.Late());  // so that streams and spirals are even at any frame rate
  }
  FiredShot();
  FinishedShot();
}

Ref<ZelbBullet> ZelbBaseShot::GetBullet(Vec2 position) {
  if (!m_bulletPrefab) {
    Log::Warning("Cannot generate a bullet because BulletPrefab is not set.");
    return {};
  }
  return ZelbObjectPool::Instance()->GetBullet(m_bulletPrefab, position);
}

void ZelbBaseShot::ShotBullet(ZelbBullet& bullet, const ZelbFlight& flight) {
  Ref<ZelbShotCtrl> gun = shotCtrl();
  bool inherits = gun && gun->m_inheritAngle && !lockOnShot();
  bullet.Shot(this, flight, m_motion, inherits ? gun->object().angle() : 0);
}

void ZelbBaseShot::FinishedShot() {
  m_shooting = false;
  m_shotFinishedCallbackEvents();
}

Ref<ZelbShotCtrl> ZelbBaseShot::shotCtrl() {
  if (!m_shotCtrl) m_shotCtrl = object().GetInParents<ZelbShotCtrl>();
  return m_shotCtrl;
}

// ---- a gun

void ZelbShotCtrl::OnCreated() {
  timelineInObj = Get<Clock>();
  auto own = Get<ZelbBaseShot>();
  if (m_shotList.empty() && own) m_shotList.push_back({own});
}

void ZelbShotCtrl::OnFirstFrame() {
  if (m_startOnAwake) Start(StartLater());
}

Routine ZelbShotCtrl::StartLater() {
  ZelbWaits waits;
  for (waits.Add(m_startOnAwakeDelay / GetTimeSphereOfObj()); waits.Pending();) co_await NextFrame();
  StartShotRoutine();
}

void ZelbShotCtrl::StartShotRoutine() {
  auto none = [this](auto test) { return std::none_of(m_shotList.begin(), m_shotList.end(), test); };
  if (m_shotList.empty()) return Log::Warning("Cannot shot because ShotList is null or empty.");
  if (none([](const ShotInfo& shot) { return bool(shot.m_shotObj); })) {
    return Log::Warning("Cannot shot because all ShotObj of ShotList is not set.");
  }
  if (m_loop && none([](const ShotInfo& shot) { return shot.m_afterDelay > 0; })) {
    return Log::Warning("Cannot shot because loop is true and all AfterDelay of ShotList is zero.");
  }
  if (m_shooting) return Log::Warning("Already shooting.");
  left_.clear();
  Start(Run());
}

void ZelbShotCtrl::StopShotRoutine() {
  StopRoutines();
  m_shooting = false;
}

int ZelbShotCtrl::Next(int previous) {
  int count = int(m_shotList.size());
  if (!m_atRandom) {
    if (previous + 1 < count) return previous + 1;
    return m_loop && count ? 0 : -1;
  }
  if (left_.empty()) {
    if (previous >= 0 && !m_loop) return -1;
    left_.resize(size_t(count));
    std::iota(left_.begin(), left_.end(), 0);
    if (left_.empty()) return -1;
  }
  size_t drawn = size_t(Random::Below(int(left_.size())));
  int next = left_[drawn];
  left_.erase(left_.begin() + long(drawn));
  return next;
}

Routine ZelbShotCtrl::Run() {
  m_shooting = true;
  ZelbWaits waits;
  int fired = 0;
  bool waited = false;
  for (int i = Next(-1); i >= 0; i = Next(i)) {
    if (auto shot = m_shotList[size_t(i)].m_shotObj) {
      shot->SetShotCtrl(this);
      late_ = waits.Late();
      shot->Shot();
      late_ = 0;
    }
    if (size_t(i) >= m_shotList.size()) break;  // the shot emptied the list
    if (float delay = m_shotList[size_t(i)].m_afterDelay; delay > 0) {
      float pace = GetTimeSphereOfObj();
      for (waits.Add(delay / pace); waits.Pending(); pace = GetTimeSphereOfObj()) {
        co_await NextFrame();
        waits.Stretch(pace / GetTimeSphereOfObj());
      }
      waited = true;
    }
    // If all delays of a looping gun have become 0, waits one frame for each pass, so that the game doesn't hang.
    if (m_loop && ++fired % int(m_shotList.size()) == 0 && !std::exchange(waited, false)) co_await NextFrame();
    if (!m_shooting) break;
  }
  m_shooting = false;
  m_shotRoutineFinishedCallbackEvents();
}
