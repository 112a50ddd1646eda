#pragma once
#include <string>
#include <vector>

#include "engine/data/fields.h"
#include "game/enemies/base_enemy.h"
#include "game/levels/waves/wave_shapes.h"

// A level as people write it, a page of text. content/levels/README.md tells how.
struct Recipe {
  // So many enemies of a kind, how they come, and the way they fly.
  struct Group {
    std::string words;  // its whole line
    int count = 0;
    std::string enemy, path;
    const WaveShape* shape = nullptr;
    std::vector<PointAndAction> actions;

    float after = 0;          // seconds from the start of the wave
    float gap = 0, step = 1;  // seconds and units between neighbours, the shape's own unless the line says them
    Vec2 at;                  // aside from where the path begins
    std::string from = "left";
    std::string then;   // instead of leaving, it flies round after round along this path
    float speed = 0;    // units a second, where the enemy's own doesn't suit
    float pause = 3;    // seconds of its action "Pause"
    float endure = 1;   // times its hit points
    std::string drops;  // what the last one certainly leaves
    float drift = 0;    // of the sky from here on, where it changes
    FIELDS(after, gap, step, at, from, then, speed, pause, endure, drops, drift)
  };
  struct Wave {
    std::vector<Group> groups;
    float within = -1;   // seconds after which the next one comes, even if some of this one are left
    int difficulty = 0;  // of an endless level's waves
    FIELDS(within, difficulty)
  };
  // A stretch of an endless level: the difficulties of its waves, and how much their enemies endure.
  struct Stretch {
    std::string waves;
    float endure = 1;
    FIELDS(endure)
  };

  std::string sky = "world1";
  float pace = 1, endure = 1;      // times the enemies' speeds and hit points
  std::vector<std::string> parts;  // further templates of the scene
  std::vector<Wave> waves;
  std::vector<Stretch> stretches;
  FIELDS(sky, pace, endure)

  // A fault throws DataError with file and line.
  static Recipe Read(const std::string& file, const std::string& text);
  static Recipe Of(const std::string& level);
  static bool Exists(const std::string& level);

  // What it becomes: the data of a scene, and of its waves alone.
  Json Scene() const;
  Json::List Waves() const;
};
