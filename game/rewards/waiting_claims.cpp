#include "game/rewards/waiting_claims.h"

#include <algorithm>

#include "engine/device/log.h"
#include "game/state/anti_cheat.h"
#include "game/state/saved_key.h"

namespace {

const SavedKey kWaitingClaimsKey(Owner::Account, "waiting_claims");

std::vector<WaitingClaim> ReadClaims() {
  try {
    std::string text = AntiCheat::GetString(kWaitingClaimsKey, "");
    return text.empty() ? std::vector<WaitingClaim>() : FromJson<std::vector<WaitingClaim>>(Json::Parse(text));
  } catch (const DataError& error) {
    Log::Error(std::string("the rewards that wait for the player are damaged: ") + error.what());
    return {};
  }
}

void WriteClaims(const std::vector<WaitingClaim>& claims) {
  AntiCheat::SetString(kWaitingClaimsKey, claims.empty() ? "" : WriteJson(claims).Dump());
}

void EraseFirst(std::vector<WaitingClaim>& claims, const WaitingClaim& claim) {
  auto found = std::ranges::find(claims, claim);
  if (found != claims.end()) claims.erase(found);
}

}  // namespace

void WaitingClaims::Add(const WaitingClaim& claim) {
  if (claim.IsOfSeason()) {
    EraseFirst(ofSeasons_, claim);  // the server repeats its offer
    return ofSeasons_.push_back(claim);
  }
  std::vector<WaitingClaim> saved = ReadClaims();
  saved.push_back(claim);
  WriteClaims(saved);
}

void WaitingClaims::Remove(const WaitingClaim& claim) {
  if (claim.IsOfSeason()) return EraseFirst(ofSeasons_, claim);
  std::vector<WaitingClaim> saved = ReadClaims();
  EraseFirst(saved, claim);
  WriteClaims(saved);
}

std::optional<WaitingClaim> WaitingClaims::First() {
  for (const std::vector<WaitingClaim>& claims : {ReadClaims(), ofSeasons_}) {
    if (!claims.empty()) return claims.front();
  }
  return {};
}
