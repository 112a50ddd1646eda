#pragma once
#include <string>
#include <vector>

#include "engine/data/fields.h"

// What tools/balance sets for one campaign or extra level, in content/levels/balance.json. Other levels have the
// defaults, which change nothing.
struct LevelBalance {
  struct Craft {
    int type = 1, rank = 1, level = 0;
    FIELDS(type, rank, level)
  };

  float endure = 1;      // a factor on its enemies' hit points
  float bossEndure = 1;  // the same for its boss
  float shotPace = 1;    // a factor on the speed of its enemies' bullets
  int gold = 0;          // what its enemies drop in all, on average; at 0 each drops what its template says
  // The craft that it is made for, which tests and tools fly.
  Craft ship;
  std::vector<Craft> wingmen;  // left, then right
  FIELDS(endure, bossEndure, shotPace, gold, ship, wingmen)

  static LevelBalance Of(const std::string& level);
};
