#pragma once
#include "engine/data/fields.h"

// A dated event. Times left are in seconds.
struct EventInfo {
  int64_t id = 0;
  std::string code;
  int32_t ticket = 0;
  int32_t countRewarded = 0, totalReward = 0;  // equal once every reward is claimed
  int64_t startTimeRemain = 0, endTimeRemain = 0;
  FIELDS(id, code, ticket, countRewarded, totalReward, startTimeRemain, endTimeRemain)
};

// The event whose levels cost tickets, which refill over time.
struct SelectLvEventInfo : EventInfo {
  int32_t maxTicket = 0;
  int64_t gainDuration = 0;
  int64_t refillRemain = 0;  // until the next ticket; 0 when none is pending
  FIELDS_AND(EventInfo, maxTicket, gainDuration, refillRemain)
};
