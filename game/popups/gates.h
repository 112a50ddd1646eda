#pragma once
#include <cstdint>
#include <string>

#include "game/net/client_config.h"
#include "game/state/purse.h"

// The conditions that buttons of online features check. A closed gate tells the player why, so a handler only chains
// them in its order:
//
//   if (Gates::Online() && Gates::Version(&SCVersionConfig::canClan) && Gates::Named("clan")) Open();
struct Gates {
  // The device has a network, or reaches a server on itself.
  static bool Network();
  // The game is logged in to its server.
  static bool Online();
  // The server lets this version of the game open the feature.
  static bool Version(bool SCVersionConfig::*canOpen);
  // The level is completed in the Normal difficulty.
  static bool NormalLevel(int32_t level);
  // The player has so much gold. If not, some is offered for a video, once on each connection; later a toast refuses.
  static bool Gold(int32_t least, const std::string& refusal);
  // The player has as much as the price. If not, a popup offers to buy more.
  static bool CanPay(Purse::Currency currency, int32_t price);
  // The player has a name. If not, the registration opens and goes on to the target afterwards.
  static bool Named(const std::string& target);
};
