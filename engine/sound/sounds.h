#pragma once
#include <string>

// Plays effects and music by name, mixed by the rules in content/sounds/sounds.json. Callers need not know what else is
// playing: effects that come too soon or too often are dropped. Without a sound device, as in tests, everything runs
// silently. Requests are recorded in Device as "sound coin_small", "music fight".
class Sounds {
 public:
  // The sounds are loaded in the background; the device closes with the engine.
  static void OpenDevice();

  static void Play(const std::string& effect);
  static void Stop(const std::string& effect);
  // How many instances of this effect are playing.
  static int Count(const std::string& effect);

  // Loops one piece at a time; asking for the current piece changes nothing. Pieces with the same bar length change
  // over on a bar line.
  static void PlayMusic(const std::string& piece);
  // Ends the music if this piece plays.
  static void StopMusic(const std::string& piece);
  static const std::string& Music();  // empty when there is none

 private:
  friend class Engine;
  // Silences everything. Effects that are asked for meanwhile are dropped.
  static void Pause(bool paused);
  static void Reset();
};
