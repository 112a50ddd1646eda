#pragma once
#include <string>

#include "engine/object/event.h"
#include "game/state/save_together.h"

// A change of the saved game. The network code and analytics listen to these events, so the stores depend on neither.
struct StateChange {
  // The operation that made the change, such as "SetTotalGem" or "SetWingCards:WingOfJustice"; the server's copy of the
  // player is then out of date. Or one of the two constants below, which change no progress.
  std::string what;
  static constexpr const char* kTampered = "tampered";  // `where` is the key of a value that was edited by hand
  static constexpr const char* kLanguage = "language";  // the player chose another language

  std::string why, where;  // the reason, and the place in the game

  // The name under which analytics counts the difference: "GemOut". Empty when it is too small to count.
  std::string counted;
  std::string card;  // the craft whose cards changed

  Json before, now;

  static inline Event<const StateChange&> Told;
  // Raises Told, once the transaction that made the change is saved.
  void Tell() const {
    AfterSaving([change = *this] { Told(change); });
  }

  // "GoldIn" or "GoldOut" for "Gold", or empty if the change is below the threshold.
  static std::string Counted(const std::string& what, int64_t gain, int64_t smallestGain, int64_t smallestLoss) {
    if (gain >= smallestGain) return what + "In";
    return gain <= -smallestLoss ? what + "Out" : "";
  }

  STATICS(Told)
};
