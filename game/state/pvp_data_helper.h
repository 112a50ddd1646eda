#pragma once
#include <string>

#include "engine/object/statics.h"

// What the players of a match agree on before it starts.
class PvPDataHelper {
 public:
  // The plan of its waves, as text.
  static void SetDataForPvP(std::string plan) { data = std::move(plan); }
  static const std::string& GetDataForPvP() { return data; }

 private:
  static inline std::string data;

  STATICS(data)
};
