#pragma once
#include "game/state/paid_records.h"
#include "game/state/server_clock.h"

// The membership. It also ends for a player who stays offline.
struct HomeInitData {
  static bool isRoyalPackSubscribed() { return ServerClock::Now() < PaidRecords::GetMembershipEnd(); }
};
