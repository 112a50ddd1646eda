#pragma once
#include <atomic>
#include <cstdint>
#include <mutex>
#include <vector>

// A decoded sound: pairs of samples, left and right. It may still be on its way from the disk.
struct SoundClip {
  const int16_t* samples = nullptr;
  long length = 0;
  std::atomic<bool> ready = false;
};

// Adds up all that is heard. The sound device's thread asks for the next piece, the game starts and ends voices.
class Mixer {
 public:
  static constexpr int kRate = 44100;  // pairs of samples a second

  // Returns a number for FadeOut. While a sound has the stage, the music sinks to a quarter.
  int Play(const SoundClip& clip, double pitch, bool stage);
  void FadeOut(int voice);

  // Plays a piece round and round in place of the one before; with a bar length the change comes on the next bar line.
  void PlayMusic(const SoundClip& clip, long bar = 0);
  void StopMusic();

  void Pause(bool paused);
  // Adds the next samples to what is there.
  void Render(int16_t* out, int count);

 private:
  struct Voice {
    const SoundClip* clip;
    int number;
    double pitch = 1;
    bool stage = false, music = false;
    double at = 0;
    long wait = 0;                // until it is heard
    long left = -1;               // until it fades out; -1: never
    float level = 1, target = 1;  // fades move the one towards the other
  };

  static bool Advance(Voice& voice);
  static void Add(const Voice& voice, float level, float& left, float& right);

  std::mutex guard_;
  std::vector<Voice> voices_;
  int lastNumber_ = 0;
  float stageFree_ = 1;  // falls while a sound has the stage
  bool paused_ = false;
};
