#pragma once
#include <array>
#include <coroutine>
#include <cstdint>
#include <exception>
#include <functional>
#include <utility>

#include "engine/object/ref.h"

class Behaviour;
struct RoutineState;

// A timed sequence written as straight code: a coroutine that belongs to a behaviour.
//
//   Routine ShootOnce() {
//     charge->Show();
//     co_await Seconds(2);
//     gun->Fire();
//   }
//
// Behaviour::Start runs it; co_await ShootOnce() runs it inside another. A wait counts from the moment the previous one
// was due, not from the frame that noticed, so a loop keeps its rate at any frame rate. Never make a capturing lambda a
// routine: its captures are gone after the first wait.
class [[nodiscard]] Routine {
 public:
  struct promise_type {
    RoutineState* state = nullptr;
    std::coroutine_handle<promise_type> outer;  // the routine that waits for this one
    std::exception_ptr failure;

    Routine get_return_object() { return Routine(std::coroutine_handle<promise_type>::from_promise(*this)); }
    std::suspend_always initial_suspend() { return {}; }
    struct Final {
      bool await_ready() noexcept { return false; }
      std::coroutine_handle<> await_suspend(std::coroutine_handle<promise_type> ended) noexcept;
      void await_resume() noexcept {}
    };
    Final final_suspend() noexcept { return {}; }
    void return_void() {}
    void unhandled_exception() { failure = std::current_exception(); }

    // Coroutine frames come from a free list, so starting a routine usually allocates nothing.
    static void* operator new(size_t size);
    static void operator delete(void* frame, size_t size);
  };
  using Frame = std::coroutine_handle<promise_type>;

  Routine() = default;
  Routine(Routine&& other) noexcept : frame_(std::exchange(other.frame_, {})) {}
  Routine& operator=(Routine&& other) noexcept { return std::swap(frame_, other.frame_), *this; }
  ~Routine() {
    if (frame_) frame_.destroy();
  }

  bool await_ready() { return false; }
  Frame await_suspend(Frame outer);
  void await_resume() {
    if (frame_.promise().failure) std::rethrow_exception(frame_.promise().failure);
  }

 private:
  friend class Routines;
  explicit Routine(Frame frame) : frame_(frame) {}

  Frame frame_;
};

// A handle to a started routine: it can be stopped, queried, and waited for with co_await.
class RoutineHandle {
 public:
  RoutineHandle() = default;
  bool running() const;
  // If the routine is running right now, it continues up to its next wait.
  void Stop();

  bool await_ready() const { return !running(); }
  void await_suspend(Routine::Frame frame);
  void await_resume() {}

 private:
  friend class Routines;
  RoutineHandle(RoutineState* state, uint32_t life) : state_(state), life_(life) {}

  RoutineState* state_ = nullptr;
  uint32_t life_ = 0;
};

// What a routine can wait for: co_await Seconds(2); co_await Until([&] { return done; });
// Every wait takes at least one frame, even one of 0 seconds.
struct Seconds {
  explicit Seconds(double seconds) : seconds(seconds) {}
  double seconds;
  bool await_ready() { return false; }
  void await_suspend(Routine::Frame frame);
  void await_resume() {}
};
struct RealSeconds : Seconds {
  using Seconds::Seconds;
  void await_suspend(Routine::Frame frame);
};
struct NextFrame : std::suspend_always {
  void await_suspend(Routine::Frame frame);
};
struct EndOfFrame : std::suspend_always {
  void await_suspend(Routine::Frame frame);
};
// Waits for a condition, which is tested once a frame, starting with the next frame.
struct Until {
  explicit Until(std::function<bool()> test) : test(std::move(test)) {}
  std::function<bool()> test;
  bool await_ready() { return false; }
  void await_suspend(Routine::Frame frame);
  void await_resume() {}
};

// A scope guard for routines: its action runs when the routine ends, whether it finishes or is stopped.
//
//   world->Slow(0.2f);
//   AtEnd normal([this] { world->Slow(1); });
//   co_await RealSeconds(5);
class [[nodiscard]] AtEnd {
 public:
  explicit AtEnd(std::function<void()> action) : action_(std::move(action)) {}
  AtEnd(const AtEnd&) = delete;
  ~AtEnd();

 private:
  std::function<void()> action_;
};

// All routines that run. The engine resumes them; behaviours start and stop them.
class Routines {
 public:
  static RoutineHandle Start(Behaviour& owner, Routine routine);
  static void StopAll(Behaviour& owner);

  // The points in a frame at which the engine resumes routines.
  static void AfterFrameUpdates();
  static void AtEndOfFrame();

  // The time from which a new wait counts: when the running routine was due, or else the frame's time.
  static double Now(bool real);
  // Makes the running routine count its next wait from this game and real time, unless that is too long ago.
  static void CountFrom(const std::array<double, 2>& due);

 private:
  friend RoutineHandle;
  friend Routine;
  friend Routine::promise_type::Final;
  friend Seconds;
  friend RealSeconds;
  friend NextFrame;
  friend EndOfFrame;
  friend Until;

  static void Resume(RoutineState& state);
  static void Finish(RoutineState& state);
  static void WaitFor(Routine::Frame frame, double seconds, bool real);
  static void ResumeDue(bool real);
};
