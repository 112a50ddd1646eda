#pragma once
#include <algorithm>

#include "game/state/paid_records.h"

// The membership. It runs by the device's clock, so that it also ends for a player who stays offline.
struct HomeInitData {
  static bool isRoyalPackSubscribed() { return Calendar::Now() < PaidRecords::GetMembershipEnd(); }

  // Adds the days to a running membership, or starts one now.
  static void ExtendMembership(int days) {
    PaidRecords::SetMembershipEnd(std::max(Calendar::Now(), PaidRecords::GetMembershipEnd()) + Interval::Days(days));
  }
};
