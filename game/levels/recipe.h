#pragma once
#include <string>
#include <vector>

#include "engine/data/fields.h"
#include "game/frame/base_enemy.h"

// A level as people write it, a page of text: content/levels/README.md tells how. It becomes the data of a scene, so
// that "Level1" opens like any other.
class Recipe {
 public:
  // Throws DataError with file and line.
  explicit Recipe(const std::string& level);

  static bool Exists(const std::string& level);

  Json Scene() const;
  // Objects with a WaveManager, in order.
  Json::List Waves() const;

 private:
  // So many enemies of a kind, how they come, and the way they fly.
  struct Group {
    int line = 0;
    std::string words;
    int count = 0;
    std::string enemy, shape, path;
    std::vector<PointAndAction> actions;

    float after = 0;          // seconds from the start of the wave
    float gap = -1, step = 0;  // seconds and units between neighbours, where the shape's own don't suit
    Vec2 at;                  // aside from where the path begins
    std::string from = "left";
    float speed = 0;    // units a second, where the enemy's own doesn't suit
    float pause = 3;    // seconds of its action "Pause"
    float endure = 1;   // times its hit points
    std::string drops;  // what the last one certainly leaves
    float sky = 0;      // how fast the sky drifts by from here on
    FIELDS(after, gap, step, at, from, speed, pause, endure, drops, sky)
  };
  struct Wave {
    int line = 0;
    std::vector<Group> groups;

    float within = -1;   // seconds after which the next one comes, even if some of this one are left
    int difficulty = 0;  // of an endless level's waves
    FIELDS(within, difficulty)
  };
  // A stretch of an endless level: the difficulties of its waves, and how much the enemies endure there.
  struct Stretch {
    std::string waves;
    float endure = 1;
  };

  void ReadLine(int line, const std::vector<std::string>& words);
  void ReadGroup(int line, const std::vector<std::string>& words);
  void ReadSetting(const std::vector<std::string>& words);

  Json::Object MakeWave(size_t n) const;
  void AddTurns(const Wave& wave, const Group& group, Json::List& turns) const;
  Json Turn(const Wave& wave, const Group& group, int count, bool mirrored) const;
  Json Enemy(const Group& group, bool drops) const;
  Json Cache() const;

  std::string file_;
  std::string sky_ = "world1";
  float pace_ = 1, endure_ = 1;  // times the enemies' speeds and hit points
  std::vector<std::string> parts_;  // further templates of the scene
  std::vector<Wave> waves_;
  std::vector<Stretch> stretches_;
};
