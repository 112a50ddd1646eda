#pragma once
#include <cstdint>

// A feature that opens once the player has completed a campaign level, in any difficulty.
struct LevelGate {
  int32_t level;
  float toastSeconds = 1.5f;

  bool IsOpen() const;
  // Like IsOpen, but a closed gate shows a toast that names the level.
  bool Admits() const;
};
