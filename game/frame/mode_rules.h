#pragma once

// What the mode of play changes in a level.
struct ModeRules {
  bool isMatch = false;      // against others: the server starts the waves, and nothing raises lives or coins
  bool isPair = false;       // such a match of two against two: the partner's craft flies along
  bool itemGunsFire = true;  // those that pick-ups lend

  static const ModeRules& Now();
};
