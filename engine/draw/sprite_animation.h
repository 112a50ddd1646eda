#pragma once
#include "engine/draw/frames.h"
#include "engine/draw/tinted.h"
#include "engine/object/event.h"

// Shows the pictures whose names begin alike, one after the other, on the sprite or widget beside it.
class SpriteAnimation : public Behaviour {
 public:
  float rate = 12;  // pictures a second
  bool loop = true;
  bool realTime = false;
  bool playsAtOnce = true;  // at every activation, from the first picture
  Event<> onFinished;

  // From the first picture.
  void Restart();
  // Goes on from where it was.
  void Play() { playing_ = true; }
  void Pause() { playing_ = false; }
  // Other pictures, from the first one.
  void SetPrefix(std::string prefix);
  bool isPlaying() const { return playing_; }

  void OnEnabled() override;
  void OnAnimation() override;

 private:
  void Show(int frame);

  Frames frames;
  Ref<Tinted> picture_;
  bool playing_ = false;
  float time_ = 0;
  int shown_ = -1;

  FIELDS(frames, rate, loop, realTime, playsAtOnce, onFinished)
  OPERATIONS(Restart, Play, Pause, SetPrefix)
};
