#pragma once
#include <string>

#include "game/state/craft.h"
#include "game/state/rank.h"

// The craft that a player flies in this level. A wingman or wing of type None is absent.
struct Loadout {
  template <class Type>
  struct Piece {
    Type type{};
    ::Rank rank = ::Rank::C;
    int level = 0;
  };

  Piece<AircraftTypeEnum> ship;  // its level applies to all five gun values
  Piece<WingmanTypeEnum> left, right;
  Piece<WingTypeEnum> wing;

  // The local player's craft: lent in the tutorial and in trials, fixed by tournaments and events, else the selected
  // one.
  static Loadout ForThisLevel();
  // The partner's craft, from the profile that they sent. Invalid values are replaced.
  static Loadout Of(const std::string& profile);
  // A backup ship, with its saved rank and level.
  static Piece<AircraftTypeEnum> Backup(AircraftTypeEnum type);
};
