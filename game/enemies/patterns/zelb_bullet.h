#pragma once
#include <unordered_map>
#include <vector>

#include "engine/object/template.h"
#include "game/enemies/patterns/zelb_timer.h"

class ZelbBaseShot;

// How a bullet flies besides its speed and angle. A pattern sets it once for all its bullets.
struct ZelbMotion {
  float m_accelerationSpeed = 0;  // per second
  bool m_useMaxSpeed = false;
  float m_maxSpeed = 0;
  bool m_useMinSpeed = false;
  float m_minSpeed = 0;
  float m_accelerationTurn = 0;  // degrees per second
  // Between these times of its flight the bullet stands still.
  bool m_usePauseAndResume = false;
  float m_pauseTime = 0, m_resumeTime = 0;
  // After this time it goes back to the pool by itself.
  bool m_useAutoRelease = false;
  float m_autoReleaseTime = 10;

  FIELDS(m_accelerationSpeed, m_useMaxSpeed, m_maxSpeed, m_useMinSpeed, m_minSpeed, m_accelerationTurn,
         m_usePauseAndResume, m_pauseTime, m_resumeTime, m_useAutoRelease, m_autoReleaseTime)
};

// What a pattern decides for a single bullet.
struct ZelbFlight {
  float speed = 0, angle = 0;
  Vec2 offset;  // from the pattern's place

  bool homing = false;
  Ref<SceneObject> homingTarget;
  float homingAngleSpeed = 0;  // degrees per second

  bool wave = false;
  float waveSpeed = 0, waveRangeSize = 0;  // the full swing, in degrees
  bool sinWaveInverse = false;
};

// Something that turns with the bullet it sits on: a ring of further bullets.
class ZelbFollower {
 public:
  virtual void UpdateRotate(float deltaTime) = 0;

 protected:
  ~ZelbFollower() = default;
};

// A bullet of any gun. It comes from the pool, flies once it is shot, and returns when it is released. The manager
// moves all bullets in one pass each frame.
class ZelbBullet : public Behaviour {
 public:
  void OnCreated() override;
  void OnDisabled() override;
  void OnDestroyed() override;

  // Starts the flight at the flight's angle plus `baseAngle`. Ignored while the bullet is flying.
  void Shot(Ref<ZelbBaseShot> parent, const ZelbFlight& flight, const ZelbMotion& motion, float baseAngle);
  void UpdateMove(float deltaTime);
  // Stops the bullet; it stays where it is until it is released.
  void Stop() { m_shooting = false; }
  // Stops it after so many seconds of its flight, at the same place at any frame rate. They may have passed already.
  void StopAfter(float seconds) { m_stopTime = seconds, UpdateMove(0); }
  void OnFinishedShot();

  Ref<ZelbBaseShot> parentShot() const { return m_parentBaseShot; }
  bool shooting() const { return m_shooting; }

  // Bullets with parts that are cheaper to switch than the whole object override both.
  virtual bool isActive() const { return object().active(); }
  virtual void SetActive(bool active) { object().SetActive(active); }

  float m_speed = 0, m_angle = 0;

 private:
  friend class ZelbBulletManager;
  friend class ZelbObjectPool;

  float TurnedAngle(float angle, float deltaTime);

  Ref<ZelbBaseShot> m_parentBaseShot;
  ZelbFlight m_flight;
  ZelbMotion m_motion;
  float m_baseAngle = 0;
  float m_selfFrameCnt = 0;   // phase of the wave
  float m_selfTimeCount = 0;  // seconds since it was shot, on its own clock
  float m_stopTime = 0;       // when it stops by itself, on the same clock; 0 for never
  bool m_shooting = false;
  Ref<Clock> timelineInObj;
  ZelbFollower* m_tentacleBullet = nullptr;       // on the same object, so the raw pointer is safe
  std::vector<Ref<ZelbBullet>>* idle_ = nullptr;  // the pool's list for its template
  size_t place_ = 0;                              // in the manager's list, counted from 1
};

// Holds the bullets in flight.
class ZelbBulletManager : public ZelbSingletonBehaviour<ZelbBulletManager> {
 public:
  void OnCreated() override;

  int activeBulletCount() const { return int(m_bulletList.size()); }
  void AddBullet(ZelbBullet& bullet);
  void RemoveBullet(ZelbBullet& bullet);
  // Moves the player's bullets and all others for so many seconds each.
  void UpdateBullets(float ours, float theirs);

 private:
  std::vector<ZelbBullet*> m_bulletList;  // a bullet removes itself before it is destroyed
};

// Makes and keeps the bullets of all guns: during a fight they are only reused.
class ZelbObjectPool : public ZelbSingletonBehaviour<ZelbObjectPool> {
 public:
  struct InitializePool {
    Template m_bulletPrefab;
    int m_initialPoolNum = 0;
    FIELDS(m_bulletPrefab, m_initialPoolNum)
  };

  void OnCreated() override;

  // An active bullet of this template, upright at this position; missing without a template.
  Ref<ZelbBullet> GetBullet(const Template& from, Vec2 position, bool forceInstantiate = false);
  void ReleaseBullet(Ref<ZelbBullet> bullet, bool destroy = false);
  void ReleaseAllBullet(bool destroy = false);
  std::vector<Ref<ZelbBullet>> GetActiveBulletsList(const Template& from) const;
  void CreatePool(const Template& from, int count);
  void RemovePool(const Template& from);

  std::vector<InitializePool> m_initializePoolList;
  FIELDS(m_initializePoolList)

 private:
  struct PoolingParam {
    std::vector<Ref<ZelbBullet>> m_bulletList, idle;
  };
  std::unordered_map<Template, PoolingParam> m_pooledBulletDic;
};
