#pragma once
#include <string>

#include "engine/object/event.h"

// What the saved game tells about itself. The network side and analytics listen; the stores know neither of them.
struct StateChange {
  // The operation that changed something: "SetTotalGem", "SetWingCards:WingOfJustice", or one of the two below. Unless
  // it is one of them, the server's copy of the player is out of date now.
  std::string what;
  Json before, now;
  std::string why, where;  // the reason, and the place in the game
  // The name under which analytics counts the difference, such as "GemOut", and whose cards they are. Empty when it is
  // too small to count.
  std::string counted, card;

  // A value doesn't match its checksum: `where` is its key, `now` the text of the value.
  static constexpr const char* kTampered = "tampered";
  // The player chose another language.
  static constexpr const char* kLanguage = "language";

  static inline Event<const StateChange&> Told;
};
