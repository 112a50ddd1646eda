#pragma once
#include <cstdint>

// What the server says to the damage reported from a clan war's boss.
struct SCClanWarTakeDamage {
  enum Status : int32_t {
    SEASON_ENDED = 2,
    ERROR_CLAN_NOT_JOINED,
    WEEK_NOT_GOING_ON,
    PHASE_END,
    ERROR_MEMBER_NOT_JOINED,
    ERROR_MEMBER_LEAVE_OR_KICK_BY_MASTER,
    BOSS_DIED,
    ERROR_SEASON_NOT_GOING_ON,
    TIMEOUT
  };
  int32_t status = 0;
  int64_t damageRemain = 0;  // what the boss has left
  int32_t gold = 0, medal = 0, damageAmount = 0;
};
