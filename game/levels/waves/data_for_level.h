#pragma once
#include <string>
#include <vector>

#include "engine/data/fields.h"

// One wave of a plan: a group of wave templates, and which of them.
struct MiniDataForLevel {
  int difficulty = 0, index = 0;
  FIELDS(difficulty, index)
};

// The plan of a level built from a wave cache. It travels as JSON text.
struct DataForLevel {
  std::vector<MiniDataForLevel> miniDatas;

  std::string ToString() const;
  // Throws DataError when the text is not a valid plan.
  static DataForLevel CreateFromData(const std::string& data);

  FIELDS(miniDatas)
};
