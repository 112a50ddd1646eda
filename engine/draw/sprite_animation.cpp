/*
 * Turns elapsed time into a frame number and passes that picture to the object's Tinted whenever
 * the number changes.
 */
#include "engine/draw/sprite_animation.h"

#include <cmath>

#include "engine/time/clock.h"

COMPONENT(SpriteAnimation)

void SpriteAnimation::OnEnabled() {
  if (playsAtOnce) Restart();
}

void SpriteAnimation::Restart() {
  time_ = 0;
  playing_ = true;
  Show(0);
}

void SpriteAnimation::SetPrefix(std::string prefix) {
  frames = Frames(prefix);
  // Otherwise Show would skip the new first frame if the old one was showing.
  shown_ = -1;
  Restart();
}

void SpriteAnimation::OnAnimation() {
  if (!playing_ || frames.empty()) return;
  time_ += Clock::DeltaFor(object(), realTime);
  int frame = int(time_ * rate);
  if (frame < frames.count()) return Show(frame);
  if (loop) {
    // Keeps the time beyond the end, so loops don't drift.
    time_ = std::fmod(time_, float(frames.count()) / rate);
    return Show(int(time_ * rate) % frames.count());
  }
  // Cleared before the event, so a handler can restart.
  playing_ = false;
  Show(frames.count() - 1);
  onFinished();
}

void SpriteAnimation::Show(int frame) {
  if (frame == shown_ || frames.empty()) return;
  if (!picture_) picture_ = object().Get<Tinted>();
  if (!picture_) return;
  shown_ = frame;
  picture_->SetPicture(frames[frame]);
}
