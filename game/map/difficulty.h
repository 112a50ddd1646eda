#pragma once
#include <array>

#include "engine/data/colour.h"
#include "game/popups/level_gate.h"
#include "game/results/level_result.h"

// One of the campaign's three difficulties: when it opens, how the map draws it, and the player's progress in it.
struct Difficulty {
  const char* name;  // as saved keys and tables spell it
  LevelGate gate;
  const char* click;      // for analytics
  const char *tab, *pad;  // pictures of its button and of a completed level
  Colour line, cloud;

  static const std::array<Difficulty, 3>& All();
  // The one that is saved as chosen.
  static const Difficulty& Chosen();

  // One more than the levels completed: 106 after the last one.
  int32_t HighestOpen() const;
  PlayedLevel Level(int32_t number, GameContext::LevelCampaignMode kind = {}) const { return {number, name, kind}; }
  const char* StarPicture() const { return Level(1).StarPicture(); }
  // The stars earned on the levels of one kind, from `first` through `last`.
  int32_t CountStars(int32_t first, int32_t last, GameContext::LevelCampaignMode kind) const;
};
