#pragma once
#include <optional>

#include "game/hangar/hangar_kind.h"

// What the next rank of a craft costs, and what the player has towards it.
struct Evolution {
  Rank rank;
  int32_t ownCards, generalCards, cards, gems;

  // None at the highest rank.
  static std::optional<Evolution> Of(CraftEntry craft);

  int32_t MissingCards() const;
  int32_t MissingGems() const;
  bool Affordable() const { return MissingCards() == 0 && MissingGems() == 0; }
};

// The rules of unlocking, upgrading and evolving, without any screen. Each operation reads the saved game when it is
// called, and either saves the payment together with what it buys or changes nothing and says why.
class Workshop {
 public:
  enum class Outcome {
    Done,
    NotOffered,  // owned already, not sold this way or not yet, or at the very top
    Locked,
    AtCap,  // the next level needs a higher rank
    NeedsCards,
    NeedsGold,
    NeedsGems,
    NeedsEnergy
  };

  // Both also equip the craft. Only its own cards unlock it.
  static Outcome UnlockWithCards(CraftEntry craft, WingmanPosType place);
  static Outcome Buy(CraftEntry craft, Purse::Currency currency, WingmanPosType place);
  static Outcome Upgrade(CraftEntry craft);
  // Spends the craft's own cards first, and general ones for the rest.
  static Outcome Evolve(CraftEntry craft);

  // Whether the player could pay for the next level, or the next rank, right now.
  static bool CanUpgrade(CraftEntry craft);
  static bool CanEvolve(CraftEntry craft);

  // The highest level that a rank allows. A craft that was sold with a level may be above it.
  static int32_t CapOf(Rank rank);
  // None at the cap of the highest rank.
  static std::optional<CraftPrice> NextLevelPrice(CraftEntry craft);
  // What a locked craft costs in gold or gems; none where it isn't sold for that, or not yet.
  static std::optional<CraftPrice> UnlockPrice(CraftEntry craft, Purse::Currency currency);
};
