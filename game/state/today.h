#pragma once
#include <cstdint>

#include "game/state/cache_pvp.h"

// The day for everything that comes once a day: the day of the month on the server's clock, or on the device's until
// the server has told its time. Only this number is saved, so the same date of a later month counts as the same day.
inline int32_t Today() { return CachePvp::dateTime().day(); }
inline bool IsNewDay(int32_t savedDay) { return savedDay != Today(); }
