#pragma once
#include <string>

// All that is heard: effects and music by their names, mixed by the rules in content/sounds/sounds.json. Whoever plays
// a sound need not know what else sounds: what comes too soon or too often is thinned out. Without a sound device, as
// in tests, all goes on in silence. What was asked is noted as "sound coin_small", "music fight".
class Sounds {
 public:
  // The sounds are loaded in the background; the device closes with the engine.
  static void OpenDevice();

  static void Play(const std::string& effect);
  static void Stop(const std::string& effect);
  // How many of this effect are heard now.
  static int Count(const std::string& effect);

  // One piece plays at a time, round and round; asking again for it changes nothing. Pieces of the same measure follow
  // each other on a bar line.
  static void PlayMusic(const std::string& piece);
  // Ends the music if this piece plays.
  static void StopMusic(const std::string& piece);
  static const std::string& Music();  // empty when there is none

 private:
  friend class Engine;
  static void Pause(bool paused);
  static void Reset();
};
