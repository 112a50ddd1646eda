#pragma once
#include <algorithm>

#include "engine/object/scene.h"
#include "engine/time/clock.h"
#include "game/enemies/patterns/zelb_util.h"

// A per-scene singleton that is created on first use.
template <class T>
class ZelbSingletonBehaviour : public Behaviour {
 public:
  // Missing only while the scene is torn down or the program ends.
  static Ref<T> Instance() {
    if (m_instance || Scenes::TearingDown()) return m_instance;
    m_instance = Scenes::FindFirst<T>();
    if (m_instance) return m_instance;
    if (Ref<SceneObject> made = SceneObject::Make(Type::Of<T>().name)) m_instance = made->template Add<T>();
    return m_instance;
  }

  void OnCreated() override {
    if (!m_instance)
      m_instance = static_cast<T*>(this);
    else if (m_instance != static_cast<T*>(this))
      object().Destroy();
  }

 private:
  static inline Ref<T> m_instance;
};

// The clock of all guns and bullets. It can run on game time, on real time or at a fixed pace, and can be paused.
class ZelbTimer : public ZelbSingletonBehaviour<ZelbTimer> {
 public:
  ZelbUtil::TIME deltaTimeType = ZelbUtil::DELTA_TIME;

  float deltaTime() const { return pausing_ ? 0 : delta_; }
  // The frame's duration in sixtieths of a second, and the sum of these since the scene began.
  float deltaFrameCount() const { return deltaTime() * 60; }
  float totalFrameCount() const { return float(total_ * 60); }
  double total() const { return total_; }

  bool pausing() const { return pausing_; }
  void Pause() { pausing_ = true; }
  void Resume() { pausing_ = false; }

  // Advances the clock, then every bullet.
  void OnFrame() override;
  // Between the steps of a long frame the player's bullets fly on, or the fast ones would jump over small enemies.
  void OnStep() override;

  FIELDS(deltaTimeType)

 private:
  float delta_ = 0;
  double total_ = 0;
  bool pausing_ = false;
  bool stepped_ = false;  // since the last frame
  float ahead_ = 0;       // seconds that the player's bullets have flown since then
};

// The waits of one gun. When a frame ends a wait late, the excess is taken off the next wait, so a gun keeps its rate
// at any frame rate. In a routine: for (waits.Add(0.2f); waits.Pending();) co_await NextFrame();
class ZelbWaits {
 public:
  explicit ZelbWaits(float late = 0) : due_(Now() - late) {}
  void Add(float seconds);
  // Multiplies the remaining wait by a factor, for when the gun's clock changes.
  void Stretch(float factor) { due_ = Now() + (due_ - Now()) * factor; }
  bool Pending() const { return Now() + 1e-6 < due_; }
  // Seconds since the last wait was due: how long a bullet that is fired now should already have been flying.
  float Late() const { return float(std::max(0.0, Now() - due_)); }

 private:
  static double Now();
  double due_;
};

// The time scale of an object's own clock; 1 when it has none or the clock is stopped.
float GetTimeSphereOfObj(const Ref<Clock>& clock);
