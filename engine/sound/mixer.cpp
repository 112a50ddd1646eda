#include "engine/sound/mixer.h"

#include <algorithm>

namespace {

// Each piece begins with the reverb tail of its own end, for looping, so it needs a fade-in.
constexpr float kFade = 1 / (0.2f * Mixer::kRate);
constexpr float kMusicLevel = 0.5f, kBesideStage = 0.25f;
constexpr float kSink = 1 / (0.1f * Mixer::kRate), kRise = 1 / (0.8f * Mixer::kRate);

float Towards(float from, float to, float step) { return from + std::clamp(to - from, -step, step); }

}  // namespace

int Mixer::Play(const SoundClip& clip, double pitch, bool stage) {
  std::lock_guard lock(guard_);
  voices_.push_back({&clip, ++lastNumber_, pitch, stage});
  return lastNumber_;
}

void Mixer::FadeOut(int number) {
  std::lock_guard lock(guard_);
  for (Voice& voice : voices_) {
    if (voice.number == number) voice.target = 0;
  }
}

void Mixer::PlayMusic(std::unique_ptr<MusicLoop> piece, long bar) {
  std::lock_guard lock(guard_);
  Voice next{nullptr, ++lastNumber_};
  next.music = std::move(piece);
  next.level = 0;
  for (Voice& last : voices_) {
    if (!last.music || last.target == 0) continue;
    if (last.wait > 0)
      last.target = 0;  // cancels a piece that has not started yet
    else if (last.left < 0)
      last.left = bar ? bar - last.music->Position() % bar : 0;
    next.wait = std::max(next.wait, last.left);
  }
  voices_.push_back(std::move(next));
}

void Mixer::StopMusic() {
  std::lock_guard lock(guard_);
  for (Voice& voice : voices_) {
    if (voice.music) voice.target = 0;
  }
}

void Mixer::Pause(bool paused) {
  std::lock_guard lock(guard_);
  paused_ = paused;
}

// Advances a voice by one stereo sample; returns false once it has finished.
bool Mixer::Advance(Voice& voice) {
  if (voice.left >= 0 && voice.left-- == 0) voice.target = 0;
  if (voice.wait > 0) return --voice.wait, voice.target > 0;
  voice.level = Towards(voice.level, voice.target, kFade);
  if (voice.level <= 0 && voice.target <= 0) return false;
  if (voice.music || !voice.clip->ready) return true;
  voice.at += voice.pitch;
  return voice.at < double(voice.clip->length);
}

void Mixer::Add(Voice& voice, float level, float& left, float& right) {
  if (voice.wait > 0) return;
  if (voice.music) {
    MusicLoop::Sample sample = voice.music->Next();
    left += level * voice.level * float(sample.left);
    right += level * voice.level * float(sample.right);
    return;
  }
  if (!voice.clip->ready) return;
  long i = long(voice.at), next = i + 1 < voice.clip->length ? i + 1 : i;
  float part = float(voice.at - double(i));
  const int16_t *a = voice.clip->samples + 2 * i, *b = voice.clip->samples + 2 * next;
  left += level * voice.level * (float(a[0]) + part * float(b[0] - a[0]));
  right += level * voice.level * (float(a[1]) + part * float(b[1] - a[1]));
}

void Mixer::Render(int16_t* out, int count) {
  std::lock_guard lock(guard_);
  if (paused_) return;
  for (int i = 0; i < count; ++i, out += 2) {
    bool stage = false;
    float left = out[0], right = out[1];
    for (size_t v = 0; v < voices_.size();) {
      Voice& voice = voices_[v];
      stage |= voice.stage;
      Add(voice, voice.music ? kMusicLevel * stageFree_ : 1, left, right);
      if (Advance(voice))
        ++v;
      else
        voices_.erase(voices_.begin() + long(v));
    }
    stageFree_ = Towards(stageFree_, stage ? kBesideStage : 1, stage ? kSink : kRise);
    out[0] = int16_t(std::clamp(left, -32768.f, 32767.f));
    out[1] = int16_t(std::clamp(right, -32768.f, 32767.f));
  }
}
