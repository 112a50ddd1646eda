#pragma once
#include "game/state/craft_entry.h"
#include "game/state/purse.h"

// An amount of gold, gems or energy.
struct CraftPrice {
  Purse::Currency currency = Purse::Gold;
  int32_t amount = 0;

  bool Affordable() const { return Purse::Total(currency) >= amount; }
  std::string Picture() const;
};

// What the hangar does differently for ships, wingmen and wings.
struct HangarKind {
  // The reasons under which analytics counts what is spent.
  const char *purchase, *upgrade, *evolve;
  // Terms of two refusals and two congratulations.
  const char *evolveFirst, *unlockFirst, *newItem, *newRank;
  // The campaign level from which store products are offered.
  int32_t soldFromLevel;
  // The price of reaching a level.
  CraftPrice (*priceOf)(int32_t level);
  void (*setTried)(int32_t type);
  int32_t (*tried)();

  static const HangarKind& Of(CraftEntry::Kind kind);
  static const HangarKind& Of(CraftEntry craft) { return Of(craft.kind()); }
};

// The damage at a level, with what the craft's rank adds: of a volley of a ship's main gun, or of one hit of a wingman
// or wing.
int32_t FirepowerOf(CraftEntry craft, int32_t level);
