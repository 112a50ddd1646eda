#pragma once
#include <array>
#include <cmath>
#include <functional>
#include <type_traits>
#include <vector>

#include "engine/data/colour.h"
#include "engine/data/vec.h"
#include "engine/object/ref.h"
#include "engine/time/ease.h"
#include "engine/time/routine.h"

class Behaviour;
class SceneObject;
struct TweenState;

// An animated change of a value, written in one line:
//
//   MoveTo(ship, {0, 2}, 0.5f).Ease(Ease::OutBack).OwnedBy(this).Then([this] { Fire(); });
//
// A tween starts in this frame, from its target's current value. It keeps running while the target is inactive, and
// ends without callbacks when the target is destroyed. Of two tweens on one value, the newer one wins. Calls on the
// handle of a finished tween do nothing.
class Tween {
 public:
  enum LoopKind { kRestart, kBackAndForth, kOnward };  // onward: each round begins where the last one ended
  using Notice = std::function<void()>;

  Tween() = default;
  explicit Tween(TweenState& state);

  // ---- settings, chained where the tween is made. The default ease is OutQuad.

  Tween& Ease(Curve curve);
  Tween& Delay(float seconds);
  // Treats the end value as an offset from the start value.
  Tween& Relative();
  // The total number of passes; -1 loops forever.
  Tween& Loops(int count, LoopKind kind = kRestart);
  // Runs in real time, so it continues while the game is paused.
  Tween& RealTime();
  // Writes whole numbers only.
  Tween& Snapped();
  // Also ends the tween, without callbacks, when `user` is destroyed. Name here, or with OwnedBy, whatever a callback
  // uses.
  Tween& For(Ref<Living> user);
  // Ends the tween when its owner's object is deactivated, so that it cannot affect a pooled object's next use.
  Tween& OwnedBy(Behaviour* owner);
  Tween& OwnedBy(Ref<SceneObject> owner);

  // ---- notices

  Tween& OnStart(Notice notice);                    // called when its delay is over
  Tween& OnPoint(std::function<void(int)> notice);  // called at a path's n-th point, counted from 0
  Tween& Then(Notice notice);                       // called when it finishes

  // ---- while it runs

  bool running() const;
  // Jumps to the end and calls the Then callback. An endless tween stays where it is.
  void Complete();
  // Stops the tween where it is, without a callback.
  void End();

  // Lets a routine wait for the tween, and continue from the time when it was due to end: co_await MoveTo(...);
  struct Waited : Until {
    explicit Waited(const Tween& tween)
        : Until([tween] { return !tween.running(); }), state(tween.running() ? tween.state_ : nullptr) {}
    void await_resume();
    TweenState* state;  // nullptr if the tween had already ended
  };
  Waited operator co_await() const { return Waited(*this); }

 protected:
  friend class Sequence;
  TweenState& State();

  TweenState* state_ = nullptr;
  uint32_t life_ = 0;
};

// Tweens one after the other or side by side, as one tween:
//
//   Sequence().Append(MoveTo(a, up, 1)).Join(ScaleTo(a, 2, 1)).Wait(0.5f).Append(MoveTo(a, down, 1)).Loops(-1);
class Sequence : public Tween {
 public:
  Sequence();
  // Begins when all before it are over.
  Sequence& Append(Tween next);
  // Begins together with the one appended last.
  Sequence& Join(Tween beside);
  Sequence& Wait(float seconds);
  Sequence& Call(Notice notice);

 private:
  Sequence& Put(const Tween& added, bool beside);
};

// ---- scene objects; positions in the world, or in the parent's space

Tween MoveTo(Ref<SceneObject> object, Vec2 position, float seconds);
Tween MoveXTo(Ref<SceneObject> object, float x, float seconds);
Tween MoveYTo(Ref<SceneObject> object, float y, float seconds);
Tween LocalMoveTo(Ref<SceneObject> object, Vec2 position, float seconds);
Tween LocalMoveXTo(Ref<SceneObject> object, float x, float seconds);
Tween LocalMoveYTo(Ref<SceneObject> object, float y, float seconds);
// Turns the shorter way. A relative turn follows its angle exactly, even for several revolutions.
Tween TurnTo(Ref<SceneObject> object, float angle, float seconds);
Tween ScaleTo(Ref<SceneObject> object, Vec2 scale, float seconds);
Tween ScaleTo(Ref<SceneObject> object, float scale, float seconds);

enum class PathShape { Straight, CatmullRom };
// From where the object is through all points, at an even speed before easing.
Tween MoveAlong(Ref<SceneObject> object, std::vector<Vec2> points, float seconds,
                PathShape shape = PathShape::Straight);

// Shakes the object around its local position, and returns it there. It swings `vibrato` times a second by up to
// `strength`, each time turned by up to `randomness` degrees, and fades out. An earlier shake of the same object is
// completed first, so that the position doesn't drift.
Tween Shake(Ref<SceneObject> object, float seconds, Vec2 strength, int vibrato = 10, float randomness = 90);

// ---- anything else

// Runs an action after a delay. Unless it is tied to an object with For or OwnedBy, only End or Tweens::EndAll stops
// it.
Tween DelayedCall(float seconds, Tween::Notice action);
Tween DelayedCall(Ref<Living> user, float seconds, Tween::Notice action);

namespace tweens {

using Parts = std::array<double, 4>;

template <class T>
Parts Split(const T& value) {
  if constexpr (std::is_same_v<T, Vec2>)
    return {value.x, value.y};
  else if constexpr (std::is_same_v<T, Colour>)
    return {value.r, value.g, value.b, value.a};
  else
    return {double(value)};
}

template <class T>
T Join(const Parts& parts) {
  if constexpr (std::is_same_v<T, Vec2>)
    return {float(parts[0]), float(parts[1])};
  else if constexpr (std::is_same_v<T, Colour>)
    return {float(parts[0]), float(parts[1]), float(parts[2]), float(parts[3])};
  else if constexpr (std::is_integral_v<T>)
    return T(std::llround(parts[0]));
  else
    return T(parts[0]);
}

template <class Set, class Result, class T>
std::decay_t<T> ArgumentOf(Result (Set::*)(T) const);
// The value type is taken from the setter's parameter, so that a plain 1 may stand for a float.
template <class Set>
using Value = decltype(ArgumentOf(&Set::operator()));

// The object behind an interface.
template <class T>
Ref<Living> LivingOf(const Ref<T>& target) {
  if constexpr (std::is_convertible_v<T*, Living*>)
    return target;
  else
    return dynamic_cast<Living*>(target.Get());
}

Tween Make(Ref<Living> target, std::function<Parts()> read, std::function<void(const Parts&)> write, Parts to,
           float seconds);

}  // namespace tweens

// Tweens any number, point or colour through a getter and a setter. The tween ends when its target is destroyed:
//   Change(bar, [bar] { return bar->fill(); }, [bar](float fill) { bar->SetFill(fill); }, 1, 0.3f)
template <class Get, class Set, class T = tweens::Value<Set>>
requires std::is_invocable_r_v<T, Get> Tween Change(Ref<Living> target, Get get, Set set, std::type_identity_t<T> to,
                                                    float seconds) {
  return tweens::Make(
      target, [get] { return tweens::Split<T>(get()); },
      [set](const tweens::Parts& parts) { set(tweens::Join<T>(parts)); }, tweens::Split<T>(to), seconds);
}

// The same from a given start: Change(label, 0, 1500, 1, [label](int gold) { label->SetText(Grouped(gold)); })
template <class Set, class T = tweens::Value<Set>>
Tween Change(Ref<Living> target, std::type_identity_t<T> from, std::type_identity_t<T> to, float seconds, Set set) {
  return Change(
      target, [from] { return from; }, set, to, seconds);
}

// These work on anything with colour() or fill() and the matching setter: pictures, labels, bars, anything Tinted.
template <class T>
Tween ColourTo(Ref<T> target, Colour to, float seconds) {
  return Change(
      tweens::LivingOf(target), [target] { return target->colour(); },
      [target](Colour colour) { target->SetColour(colour); }, to, seconds);
}
template <class T>
Tween FadeTo(Ref<T> target, float alpha, float seconds) {
  return Change(
      tweens::LivingOf(target), [target] { return target->colour().a; },
      [target](float a) { target->SetColour(target->colour().WithAlpha(a)); }, alpha, seconds);
}
template <class T>
Tween FillTo(Ref<T> target, float fill, float seconds) {
  return Change(
      tweens::LivingOf(target), [target] { return target->fill(); }, [target](float f) { target->SetFill(f); }, fill,
      seconds);
}

// All tweens that run, apart from the tween components that data places.
class Tweens {
 public:
  // Stops all tweens where they are, without callbacks.
  static void EndAll();
  static void End(Ref<Living> target);

 private:
  friend class Engine;
  static void Advance();
  static void Reset();
};
