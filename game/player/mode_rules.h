#pragma once

// What the mode of play changes about the player's craft.
struct ModeRules {
  enum Start { kNextWave, kTellReady };  // what follows the ship's arrival

  bool isMatch = false;        // against others: everybody has three lives, and nothing raises lives or coins
  bool itemGunsFire = true;    // those that pick-ups lend
  Start start = kNextWave;

  static const ModeRules& Now();
};
