#include "game/enemies/patterns/zelb_bullet.h"

#include <algorithm>
#include <cmath>

#include "engine/world/layers.h"
#include "game/enemies/patterns/zelb_shot.h"

COMPONENT(ZelbBullet)
COMPONENT(ZelbBulletManager)
COMPONENT(ZelbObjectPool)

// ---- a bullet

void ZelbBullet::OnCreated() {
  timelineInObj = Get<Clock>();
  if (auto follower = Get<ZelbFollower>()) m_tentacleBullet = follower.Get();
}

// Deactivating a bullet in flight releases it to the pool.
void ZelbBullet::OnDisabled() {
  if (!place_) return;
  if (auto pool = ZelbObjectPool::Instance()) pool->ReleaseBullet(this);
}

void ZelbBullet::OnDestroyed() {
  if (!place_) return;
  if (auto manager = ZelbBulletManager::Instance()) manager->RemoveBullet(*this);
}

void ZelbBullet::Shot(Ref<ZelbBaseShot> parent, const ZelbFlight& flight, const ZelbMotion& motion, float baseAngle) {
  if (m_shooting) return;
  m_shooting = true;
  m_parentBaseShot = parent;
  m_flight = flight;
  m_motion = motion;
  m_speed = flight.speed;
  m_angle = flight.angle;
  m_baseAngle = baseAngle;
  m_selfFrameCnt = m_selfTimeCount = m_stopTime = 0;
  object().SetAngle(baseAngle + flight.angle);
}

void ZelbBullet::UpdateMove(float deltaTime) {
  if (!m_shooting) return;
  float dt = GetTimeSphereOfObj(timelineInObj) * deltaTime;
  if (m_stopTime > 0 && m_selfTimeCount + dt >= m_stopTime) dt = m_stopTime - m_selfTimeCount, Stop();
  m_selfTimeCount += dt;
  if (m_motion.m_useAutoRelease && m_motion.m_autoReleaseTime > 0 && m_selfTimeCount >= m_motion.m_autoReleaseTime) {
    return ZelbObjectPool::Instance()->ReleaseBullet(this);
  }
  if (m_motion.m_usePauseAndResume && m_motion.m_pauseTime >= 0 && m_selfTimeCount >= m_motion.m_pauseTime &&
      m_selfTimeCount < m_motion.m_resumeTime) {
    return;
  }
  m_speed += m_motion.m_accelerationSpeed * dt;
  if (m_motion.m_useMaxSpeed) m_speed = std::min(m_speed, m_motion.m_maxSpeed);
  // The minimum wins if it is above the maximum.
  if (m_motion.m_useMinSpeed) m_speed = std::max(m_speed, m_motion.m_minSpeed);

  SceneObject& self = object();
  Vec2 way = self.up() * (m_speed * dt);  // along the direction from before this step's turn
  if (m_flight.homing || m_flight.wave || m_motion.m_accelerationTurn != 0) {
    self.SetAngle(TurnedAngle(self.angle(), dt));
  }
  self.SetPosition(self.position() + way);
  if (m_tentacleBullet) m_tentacleBullet->UpdateRotate(deltaTime);
}

float ZelbBullet::TurnedAngle(float angle, float dt) {
  if (m_flight.homing) {
    if (!m_flight.homingTarget || m_flight.homingAngleSpeed <= 0) return angle;
    float way = AngleBetween(angle, AngleOf(m_flight.homingTarget->position() - position()));
    float most = m_flight.homingAngleSpeed * dt;
    return angle + std::clamp(way, -most, most);
  }
  if (!m_flight.wave) return angle + m_motion.m_accelerationTurn * dt;
  m_angle += m_motion.m_accelerationTurn * dt;
  if (m_flight.waveSpeed <= 0 || m_flight.waveRangeSize <= 0) return angle;
  float swing = m_flight.waveRangeSize / 2 * std::sin(m_selfFrameCnt * m_flight.waveSpeed / 100);
  m_selfFrameCnt += dt * 60;
  return m_baseAngle + m_angle + (m_flight.sinWaveInverse ? -swing : swing);
}

void ZelbBullet::OnFinishedShot() {
  if (!m_shooting) return;
  m_shooting = false;
  m_flight.homingTarget = {};
  m_parentBaseShot = {};
  object().SetLocalPosition({});
  object().SetLocalAngle(0);
}

// ---- the bullet manager

void ZelbBulletManager::OnCreated() {
  ZelbSingletonBehaviour::OnCreated();
  m_bulletList.reserve(2048);
  ZelbTimer::Instance();
}

void ZelbBulletManager::AddBullet(ZelbBullet& bullet) {
  if (bullet.place_) return;
  m_bulletList.push_back(&bullet);
  bullet.place_ = m_bulletList.size();
}

void ZelbBulletManager::RemoveBullet(ZelbBullet& bullet) {
  if (!bullet.place_) return;
  ZelbBullet* last = m_bulletList.back();
  m_bulletList[bullet.place_ - 1] = last;
  last->place_ = bullet.place_;
  m_bulletList.pop_back();
  bullet.place_ = 0;
}

// Iterates backwards, so a bullet that is released in its own update is replaced by one that has already moved.
void ZelbBulletManager::UpdateBullets(float ours, float theirs) {
  static const int player = LayerNumber("PlayerBullet");
  for (size_t i = m_bulletList.size(); i-- > 0;) {
    if (i >= m_bulletList.size()) continue;
    ZelbBullet& bullet = *m_bulletList[i];
    if (float seconds = bullet.object().layer() == player ? ours : theirs; seconds > 0) bullet.UpdateMove(seconds);
  }
}

// ---- the pool

void ZelbObjectPool::OnCreated() {
  ZelbSingletonBehaviour::OnCreated();
  for (const InitializePool& each : m_initializePoolList) CreatePool(each.m_bulletPrefab, each.m_initialPoolNum);
}

Ref<ZelbBullet> ZelbObjectPool::GetBullet(const Template& from, Vec2 position, bool forceInstantiate) {
  if (!from) return {};
  PoolingParam& pool = m_pooledBulletDic[from];
  Ref<ZelbBullet> bullet;
  while (!forceInstantiate && !bullet && !pool.idle.empty()) {
    bullet = pool.idle.back();
    pool.idle.pop_back();
  }
  if (!bullet) {
    Ref<SceneObject> made = Instantiate(from, {position}, &object());
    if (!made) return {};
    bullet = made->GetOrAdd<ZelbBullet>();
    bullet->idle_ = &pool.idle;
    auto& all = pool.m_bulletList;
    if (all.size() == all.capacity()) std::erase_if(all, [](const Ref<ZelbBullet>& each) { return !each; });
    all.push_back(bullet);
    pool.idle.reserve(all.capacity());  // so that giving back never allocates
  }
  bullet->object().SetPosition(position);
  bullet->object().SetAngle(0);
  ZelbBulletManager::Instance()->AddBullet(*bullet);
  bullet->SetActive(true);
  return bullet;
}

void ZelbObjectPool::ReleaseBullet(Ref<ZelbBullet> bullet, bool destroy) {
  if (!bullet) return;
  if (!bullet->place_) return destroy ? bullet->object().Destroy() : bullet->SetActive(false);  // not in flight
  if (auto manager = ZelbBulletManager::Instance()) manager->RemoveBullet(*bullet);
  bullet->OnFinishedShot();
  if (destroy) return bullet->object().Destroy();
  bullet->SetActive(false);
  if (bullet->idle_) bullet->idle_->push_back(bullet);
}

void ZelbObjectPool::ReleaseAllBullet(bool destroy) {
  for (auto& [from, pool] : m_pooledBulletDic) {
    for (size_t i = 0; i < pool.m_bulletList.size(); ++i) {
      if (Ref<ZelbBullet> bullet = pool.m_bulletList[i]; bullet && bullet->isActive()) ReleaseBullet(bullet, destroy);
    }
  }
}

std::vector<Ref<ZelbBullet>> ZelbObjectPool::GetActiveBulletsList(const Template& from) const {
  std::vector<Ref<ZelbBullet>> active;
  auto pool = m_pooledBulletDic.find(from);
  if (pool == m_pooledBulletDic.end()) return active;
  for (const Ref<ZelbBullet>& bullet : pool->second.m_bulletList) {
    if (bullet && bullet->isActive()) active.push_back(bullet);
  }
  return active;
}

void ZelbObjectPool::CreatePool(const Template& from, int count) {
  for (int i = 0; i < count; ++i) {
    Ref<ZelbBullet> bullet = GetBullet(from, {}, true);
    if (!bullet) return;
    ReleaseBullet(bullet);
  }
}

void ZelbObjectPool::RemovePool(const Template& from) {
  auto pool = m_pooledBulletDic.find(from);
  if (pool == m_pooledBulletDic.end()) return;
  for (Ref<ZelbBullet>& bullet : std::exchange(pool->second.m_bulletList, {})) {
    if (bullet) bullet->object().Destroy();
  }
  pool->second.idle.clear();
}
