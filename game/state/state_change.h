#pragma once
#include <string>

#include "engine/object/event.h"

// What the saved game tells about itself. The network side and analytics listen; the stores know neither of them.
struct StateChange {
  // The operation that changed something, such as "SetTotalGem" or "SetWingCards:WingOfJustice": the server's copy of
  // the player is out of date now. Or one of these two, which concern no progress.
  std::string what;
  static constexpr const char* kTampered = "tampered";  // `where` is the key of a value that was edited by hand
  static constexpr const char* kLanguage = "language";  // the player chose another one

  std::string why, where;  // the reason, and the place in the game

  // The name under which analytics counts the difference: "GemOut". Empty when it is too small to count.
  std::string counted;
  std::string card;  // whose cards have changed

  Json before, now;

  static inline Event<const StateChange&> Told;

  // "GoldIn" or "GoldOut" for Gold, if so much is worth counting.
  static std::string Counted(const std::string& what, int64_t gain, int64_t smallestGain, int64_t smallestLoss) {
    if (gain >= smallestGain) return what + "In";
    return gain <= -smallestLoss ? what + "Out" : "";
  }

  STATICS(Told)
};
