#pragma once
#include "game/state/craft.h"
#include "game/state/rank.h"

// What the local player flies in this level: lent in the tutorial and in try-outs, set by the tournament and by events,
// else as chosen. A wingman or wing of no kind is none.
struct Loadout {
  template <class Type>
  struct Piece {
    Type type{};
    ::Rank rank = ::Rank::C;
    int level = 0;
  };

  Piece<AircraftTypeEnum> ship;  // its level counts for each of its five gun values
  Piece<WingmanTypeEnum> left, right;
  Piece<WingTypeEnum> wing;

  static Loadout ForThisLevel();
  // A ship that is called in for a lost one, as it was upgraded.
  static Piece<AircraftTypeEnum> Backup(AircraftTypeEnum type);
};
