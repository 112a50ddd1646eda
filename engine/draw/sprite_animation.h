#pragma once
#include "engine/draw/frames.h"
#include "engine/draw/tinted.h"
#include "engine/object/event.h"

// Plays the pictures that share a name prefix as frames, on the sprite or widget of the same object.
class SpriteAnimation : public Behaviour {
 public:
  float rate = 12;  // pictures a second
  bool loop = true;
  bool realTime = false;
  bool playsAtOnce = true;  // restarts at every activation
  Event<> onFinished;

  // Plays from the first frame.
  void Restart();
  // Resumes from the current frame.
  void Play() { playing_ = true; }
  void Pause() { playing_ = false; }
  // Switches to other frames, starting at the first.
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
