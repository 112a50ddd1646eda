#pragma once

// What the mode of play changes in a level.
struct ModeRules {
  bool isMatch = false;      // an online match: the server starts the waves, and nothing adds lives or coin bonuses
  bool isPair = false;       // a two-against-two match: the partner's craft flies too
  bool itemGunsFire = true;  // whether the guns that pick-ups grant can fire

  static const ModeRules& Now();
};
