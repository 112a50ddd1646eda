#pragma once
#include <optional>
#include <string>
#include <vector>

#include "game/state/account_memory.h"
#include "game/state/tormek_mail.h"

// A list of rewards that the player has yet to confirm.
struct WaitingClaim {
  std::vector<ItemVolumeTormekMail> promotions;
  std::string why;
  // A season's reward, of matches or of matches two against two.
  bool rewardFromPVP = false, rewardFromPVP2v2 = false;

  bool IsOfSeason() const { return rewardFromPVP || rewardFromPVP2v2; }
  bool operator==(const WaitingClaim&) const = default;
  FIELDS(promotions, why)
};

// The lists that wait, first come first served. They are part of the saved game, but not of the profile that the server
// gets. Those of a season aren't saved, since the server offers them until they are claimed.
class WaitingClaims {
 public:
  static void Add(const WaitingClaim& claim);
  static void Remove(const WaitingClaim& claim);
  static std::optional<WaitingClaim> First();

 private:
  static inline std::vector<WaitingClaim> ofSeasons_;

  ACCOUNT_STATICS(ofSeasons_)
};
