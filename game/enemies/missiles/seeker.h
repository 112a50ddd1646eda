#pragma once
#include "game/enemies/patterns/zelb_shot.h"

// A pooled bullet that steers itself: it flies where it points, gains speed, and turns toward its target while it has
// one. A kind of seeker writes one routine that says whom it seeks, after what delay, for how long, and what ends it.
class Seeker : public Behaviour {
 public:
  float timeFollow = 1;       // seconds of pursuit
  float initialVelocity = 0;  // units a second
  float acceleration = 0;
  float speedRotation = 0;  // the share of the remaining turn that it makes in a second
  Vec2 direction{1, 0};     // its nose, in its own axes

  // Starts the flight; call it once after taking the bullet from the pool and turning it.
  virtual void FindTarget() = 0;

  float CurrentVelocity() const { return _currentVelocity; }
  Ref<SceneObject> target() const { return m_target; }
  // The pace of its own clock; 1 without one.
  float GetTimeSphereOfObj() const { return ::GetTimeSphereOfObj(timelineInObj); }

  void OnCreated() override { timelineInObj = Get<Clock>(); }
  void OnDisabled() override;
  void OnFrame() override;

  FIELDS(timeFollow, initialVelocity, acceleration, speedRotation, direction)

 protected:
  // Flies off at the initial speed, without a target.
  void Launch();
  void Halt() { flying_ = false; }
  // Returns it to the bullet pool.
  void Release();

  // How fast time passes for this kind.
  virtual float Pace() const { return 1; }
  // Asked in every frame without a target; by default it flies straight on.
  virtual Ref<SceneObject> Reacquire() { return {}; }
  // The target has become inactive.
  virtual void LoseTarget() { m_target = {}; }

  Ref<SceneObject> m_target;

 private:
  void TurnToTarget(float seconds);

  Ref<Clock> timelineInObj;
  float _currentVelocity = 0;
  bool flying_ = false;
};

// A shot pattern that launches one seeker in the direction of the pattern's object. It raises no events.
template <class Base>
class SeekerShot : public Base {
 public:
  void Shot() override {
    Ref<ZelbBullet> bullet = this->GetBullet(this->position());
    if (!bullet) return;
    bullet->object().SetAngle(this->object().angle());
    bullet->Get<Seeker>()->FindTarget();
    this->Load(*bullet);
  }

 protected:
  bool Aim(int, ZelbFlight&) override { return false; }
};
