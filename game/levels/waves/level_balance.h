#pragma once
#include <string>

#include "engine/data/fields.h"

// What tools/balance sets for one campaign or extra level, in content/levels/balance.json. Other levels have the
// defaults, which change nothing.
struct LevelBalance {
  float endure = 1;    // a factor on its enemies' hit points
  float shotPace = 1;  // a factor on the speed of their bullets
  int gold = 0;        // what its enemies drop in all, on average; at 0 each drops what its template says
  int ship = 1, rank = 1, shipLevel = 0;  // the ship that it is made for, which tests and tools fly
  FIELDS(endure, shotPace, gold, ship, rank, shipLevel)

  static LevelBalance Of(const std::string& level);
};
