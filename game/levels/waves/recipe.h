#pragma once
#include <string>
#include <vector>

#include "engine/data/fields.h"
#include "game/enemies/base_enemy.h"
#include "game/levels/waves/level_balance.h"
#include "game/levels/waves/wave_shapes.h"

// A parsed level file. content/levels/README.md describes the format.
struct Recipe {
  // A number of enemies of one kind, with their formation and their path.
  struct Group {
    std::string words;  // the source line
    int count = 0;
    std::string enemy, path;
    std::string flight;  // of scripted enemies, where the line names one in place of a path
    const WaveShape* shape = nullptr;
    std::vector<PointAndAction> actions;
    bool isBoss = false;  // keeps its own hit points and speed, whatever the level says

    float after = 0;          // seconds from the start of the wave
    float gap = 0, step = 0;  // seconds and units between neighbours; by default the formation's
    Vec2 at;                  // offset from the path's start
    std::string from = "left";
    std::string then;   // a path that the enemies loop along instead of leaving
    std::string into;   // the formation that they take there; by default the one they came in
    float speed = 0;    // units a second; 0 keeps the enemy's own speed
    float pause = 3;    // seconds of its action "Pause"
    float endure = 1;   // a factor on its hit points
    std::string drops;  // an item that one of them always drops
    float drift = 0;    // the background's scroll speed from here on; 0 keeps it
    FIELDS(after, gap, step, at, from, then, into, speed, pause, endure, drops, drift)

    // How many come from one side.
    int line() const { return shape->bothSides ? (count + 1) / 2 : count; }
    // Whether the formation turns about its middle: each enemy then flies the circle that leads through its place.
    bool turns() const { return then == "paths/wheel"; }
    // Where enemy i of the `ofLine` from one side flies along `then`, as an offset from that path.
    Vec2 PlaceToStay(int i, int ofLine) const;
  };
  struct Wave {
    std::vector<Group> groups;
    float within = -1;   // seconds after which the next wave starts, even if enemies are left
    float lasts = -1;    // the same for matches, in which it doesn't start sooner either
    int difficulty = 0;  // the difficulty key, for endless levels
    FIELDS(within, lasts, difficulty)

    // Seconds for which it waits for its enemies; -1 for as long as they live.
    float longest() const { return lasts > 0 ? lasts : within; }
  };
  // A section of an endless level: the difficulties of its waves, and a factor on their enemies' hit points.
  struct Stretch {
    std::string waves;
    float endure = 1;
    FIELDS(endure)
  };

  std::string sky = "world1";
  float pace = 1, endure = 1;  // factors on the enemies' speeds and hit points
  float gold = 1;              // a factor on the gold of its balance
  float eventItems = 0;        // the per cent of enemies that drop an event item; 0 keeps their own chance
  float luck = 1;              // at 0 enemies drop only the items that their lines name
  LevelBalance balance;
  std::vector<std::string> parts;  // further templates of the scene
  std::vector<Wave> waves;
  std::vector<Stretch> stretches;
  FIELDS(sky, pace, endure, gold, eventItems, luck)

  // An error throws DataError with file and line.
  static Recipe Read(const std::string& file, const std::string& text);
  static Recipe Of(const std::string& level);
  // A name may come from the server, so one that is a path to another file is no level.
  static bool Exists(const std::string& level);

  // Generates the data of the level's scene, and that of its waves alone.
  Json Scene() const;
  Json::List Waves() const;
  // The data of a wave cache: the waves by difficulty, and the stretches.
  Json Cache() const;
};
