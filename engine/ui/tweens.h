#pragma once
#include "engine/object/event.h"
#include "engine/time/ease.h"

// A tween component that data places on a widget or a sprite, and that plays while it is enabled. Its fields may change
// while it runs; it keeps its progress. It disables itself when it finishes.
class Tweener : public Behaviour {
 public:
  enum class Style : uint8_t { Once, Loop, PingPong };

  float duration = 1, delay = 0;
  Style style = Style::Once;
  Curve curve;
  // Keeps playing while the game is paused. By default true in panels and false in the world.
  std::optional<bool> ignoreTimeScale;
  bool waits = false;  // does not play before it is asked to
  Event<> onFinished;
  FIELDS(duration, delay, style, curve, ignoreTimeScale, waits, onFinished)

  // Plays on from the current progress.
  void PlayForward() { Play(true); }
  void PlayReverse() { Play(false); }
  void Play(bool forward);
  void Toggle() { Play(!forward_ || share_ <= 0); }
  // Rewinds to the first value; the delay applies again.
  void ResetToBeginning();
  void Restart();
  OPERATIONS(PlayForward, PlayReverse, Toggle, ResetToBeginning, Restart)

  void OnCreated() override;
  void OnAnimation() override;

 protected:
  // Applies the value at this fraction of the tween.
  virtual void Show(float share) = 0;

 private:
  void Advance(float seconds);

  float share_ = 0;  // the elapsed fraction of the duration
  float waited_ = 0;
  bool forward_ = true;
};

// Fades a widget, a panel with all its contents, or a sprite.
class TweenAlpha : public Tweener {
 public:
  float from = 1, to = 1;
  FIELDS_AND(Tweener, from, to)

 protected:
  void Show(float share) override;
};

class TweenColor : public Tweener {
 public:
  Colour from, to;
  FIELDS_AND(Tweener, from, to)

 protected:
  void Show(float share) override;
};

class TweenScale : public Tweener {
 public:
  Vec2 from{1, 1}, to{1, 1};
  FIELDS_AND(Tweener, from, to)

 protected:
  void Show(float share) override;
};

// In degrees; from 0 to 360 is a whole turn.
class TweenRotation : public Tweener {
 public:
  float from = 0, to = 0;
  FIELDS_AND(Tweener, from, to)

 protected:
  void Show(float share) override;
};

// Moves the object's local position.
class TweenPosition : public Tweener {
 public:
  Vec2 from, to;
  FIELDS_AND(Tweener, from, to)

 protected:
  void Show(float share) override;
};
