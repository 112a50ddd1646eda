#pragma once
#include "engine/object/event.h"
#include "engine/time/ease.h"

// A change that data places on a widget or a picture of the world, and that plays by itself while it is switched on.
// All its values may change while it runs; it keeps its phase. Once through, it switches itself off.
class Tweener : public Behaviour {
 public:
  enum class Style : uint8_t { Once, Loop, PingPong };

  float duration = 1, delay = 0;
  Style style = Style::Once;
  Curve curve;
  // Goes on while the game stands still. Unless said, widgets of panels do and what belongs to the world doesn't.
  std::optional<bool> ignoreTimeScale;
  bool waits = false;  // does not play before it is asked to
  Event<> onFinished;
  FIELDS(duration, delay, style, curve, ignoreTimeScale, waits, onFinished)

  // From where it is now.
  void PlayForward() { Play(true); }
  void PlayReverse() { Play(false); }
  void Play(bool forward);
  void Toggle() { Play(!forward_ || share_ <= 0); }
  // Back to its first value, its delay before it.
  void ResetToBeginning();
  void Restart();
  OPERATIONS(PlayForward, PlayReverse, Toggle, ResetToBeginning, Restart)

  void OnCreated() override;
  void OnAnimation() override;

 protected:
  // Shows the value at this share of the way.
  virtual void Show(float share) = 0;

 private:
  void Advance(float seconds);

  float share_ = 0;  // of its time has gone
  float waited_ = 0;
  bool forward_ = true;
};

// Of a widget, a panel with all that belongs to it, or a picture of the world.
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

// Of its place below its parent.
class TweenPosition : public Tweener {
 public:
  Vec2 from, to;
  FIELDS_AND(Tweener, from, to)

 protected:
  void Show(float share) override;
};
