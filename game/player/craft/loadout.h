#pragma once
#include <string>

#include "game/state/craft.h"
#include "game/state/rank.h"

// What a player flies in this level. A wingman or wing of no kind is none.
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

  // The own craft: lent in the tutorial and in try-outs, set by tournaments and events, else as chosen.
  static Loadout ForThisLevel();
  // A partner's, from the progress that he sent. What makes no sense there is put right.
  static Loadout Of(const std::string& profile);
  // A ship called in for a lost one, as it was upgraded.
  static Piece<AircraftTypeEnum> Backup(AircraftTypeEnum type);
};
