#pragma once
#include "game/state/vuro_cache_game.h"

// The four daily missions of the event. They pay ice cream for ordinary play, each up to a daily limit.
struct EventMissions {
  using Mission = VuroCacheGame::SummerHolidayMission;

  // Credits a won level, a claimed quest chest or an opened lucky box. Does nothing outside the event's dates.
  static void Credit(Mission mission, int32_t times = 1);
};
