#pragma once
#include <vector>

#include "engine/object/event.h"
#include "game/enemies/patterns/zelb_bullet.h"

class ZelbShotCtrl;

// A shot pattern: one volley of bullets. A subclass says how long to wait before each bullet and how that bullet flies;
// the volley's checks, waits and events are shared by all patterns.
class ZelbBaseShot : public Behaviour {
 public:
  // Fires one volley. Ignored while one is under way.
  virtual void Shot();
  // Kinds that aim for themselves take no angle from their controller.
  virtual bool lockOnShot() const { return false; }

  void OnDisabled() override { m_shooting = false; }

  bool shooting() const { return m_shooting; }
  Ref<ZelbShotCtrl> shotCtrl();
  void SetShotCtrl(Ref<ZelbShotCtrl> shotCtrl) { m_shotCtrl = shotCtrl; }

  Template m_bulletPrefab;
  int m_bulletNum = 10;
  float m_bulletSpeed = 2;
  ZelbMotion m_motion;
  Event<> m_shotFiredCallbackEvents, m_shotFinishedCallbackEvents;

  template <class Self, class Visitor>
  static void EachField(Self& self, Visitor&& visit) {
    FOR_EACH(VISIT_FIELD, m_bulletPrefab, m_bulletNum, m_bulletSpeed, m_shotFiredCallbackEvents,
             m_shotFinishedCallbackEvents)
    ZelbMotion::EachField(self.m_motion, visit);
  }
  OPERATIONS(Shot)

 protected:
  // The missing settings for the warning text, such as "BulletNum or BulletSpeed"; nullptr when the volley can fire.
  virtual const char* Missing() const {
    return m_bulletNum < 1 || m_bulletSpeed <= 0 ? "BulletNum or BulletSpeed" : nullptr;
  }
  virtual void PrepareVolley() {}
  virtual int BulletCount() const { return m_bulletNum; }
  // Seconds of the gun's clock before bullet i.
  virtual float WaitBefore(int i) { return 0; }
  // Sets angle and whatever differs from a plain flight; false leaves bullet i out.
  virtual bool Aim(int i, ZelbFlight& flight) = 0;
  // Sets up a bullet beyond its flight, such as its damage. Returning false takes the bullet back and ends the volley.
  virtual bool Load(ZelbBullet& bullet) { return true; }

  Ref<ZelbBullet> GetBullet(Vec2 position);
  void ShotBullet(ZelbBullet& bullet, const ZelbFlight& flight);
  void FiredShot() { m_shotFiredCallbackEvents(); }
  void FinishedShot();

  bool m_shooting = false;

 private:
  Routine Volley();

  Ref<ZelbShotCtrl> m_shotCtrl;
};

// A gun: a list of patterns, each followed by a delay, fired in order or in random order, once or without end.
class ZelbShotCtrl : public Behaviour {
 public:
  struct ShotInfo {
    Ref<ZelbBaseShot> m_shotObj;
    float m_afterDelay = 0;
    FIELDS(m_shotObj, m_afterDelay)
  };

  void OnCreated() override;
  void OnFirstFrame() override;
  void OnDisabled() override { m_shooting = false; }

  void StartShotRoutine();
  // Stops the gun. Volleys that have started still finish.
  void StopShotRoutine();
  bool shooting() const { return m_shooting; }
  // While the gun starts a pattern: how many seconds late that is.
  float late() const { return late_; }
  float GetTimeSphereOfObj() const { return ::GetTimeSphereOfObj(timelineInObj); }

  bool m_inheritAngle = false;
  bool m_startOnAwake = true;
  float m_startOnAwakeDelay = 1;
  bool m_loop = true, m_atRandom = false;
  // A running gun picks up changed delays at its next wait. By default the list holds the pattern on the gun's own
  // object.
  std::vector<ShotInfo> m_shotList;
  Event<> m_shotRoutineFinishedCallbackEvents;

  FIELDS(m_inheritAngle, m_startOnAwake, m_startOnAwakeDelay, m_loop, m_atRandom, m_shotList,
         m_shotRoutineFinishedCallbackEvents)
  OPERATIONS(StartShotRoutine, StopShotRoutine)

 private:
  Routine StartLater();
  Routine Run();
  // The index of the next entry; negative at the end.
  int Next(int previous);

  std::vector<int> left_;  // the entries not yet fired in this random pass
  bool m_shooting = false;
  float late_ = 0;
  Ref<Clock> timelineInObj;
};
