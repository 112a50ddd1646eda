#pragma once
#include <atomic>
#include <cstdint>
#include <memory>
#include <mutex>
#include <vector>

// A decoded sound: interleaved stereo samples. It may still be loading in the background.
struct SoundClip {
  const int16_t* samples = nullptr;
  long length = 0;
  std::atomic<bool> ready = false;
};

// A piece of music that starts again at its end. The audio thread takes its samples one by one.
class MusicLoop {
 public:
  struct Sample {
    int16_t left = 0, right = 0;
  };

  virtual ~MusicLoop() = default;
  virtual Sample Next() = 0;
  // The samples taken since it last started.
  virtual long Position() const = 0;
};

// Mixes all voices. The audio thread asks for samples; the game's thread starts and stops voices.
class Mixer {
 public:
  static constexpr int kRate = 44100;  // stereo samples a second

  // Returns a number for FadeOut. While a sound with `stage` plays, the music is ducked to a quarter.
  int Play(const SoundClip& clip, double pitch, bool stage);
  void FadeOut(int voice);

  // Loops a piece in place of the previous one. With a bar length, the change comes on the next bar line.
  void PlayMusic(std::unique_ptr<MusicLoop> piece, long bar = 0);
  void StopMusic();

  void Pause(bool paused);
  bool paused() const { return paused_; }
  // Mixes the next samples into `out`.
  void Render(int16_t* out, int count);

 private:
  struct Voice {
    const SoundClip* clip;  // of an effect
    int number;
    double pitch = 1;
    bool stage = false;
    std::unique_ptr<MusicLoop> music;
    double at = 0;
    long wait = 0;                // samples until it starts
    long left = -1;               // samples until it fades out; -1: never
    float level = 1, target = 1;  // `level` fades towards `target`
  };

  static bool Advance(Voice& voice);
  static void Add(Voice& voice, float level, float& left, float& right);

  std::mutex guard_;
  std::vector<Voice> voices_;
  int lastNumber_ = 0;
  float stageFree_ = 1;  // the music's gain, which falls while it is ducked
  std::atomic<bool> paused_ = false;
};
