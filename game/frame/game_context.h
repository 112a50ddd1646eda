#pragma once

// What the whole game shares: the mode of play, fixed counts and names, and small helpers.
struct GameContext {
  // Whether the active scene is one of the tutorial's levels.
  static bool inSceneTutorial();
};
