#pragma once
#include <cstdint>

// The player's progress in the campaign.
struct CacheGame {
  static int32_t GetCurrentLevel() { return currentLevel; }
  static void SetCurrentLevel(int32_t level) { currentLevel = level; }

 private:
  static inline int32_t currentLevel = 1;
};
