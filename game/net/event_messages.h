#pragma once
#include "game/net/message.h"
#include "game/net/records/events.h"

// The event whose levels cost tickets. Replies are posted on the event bus whatever their status, under
// EventName::SelectLevelEvent. Their status codes are not in the lists: the server may send keys of these names, which
// are ignored.

struct CSSelectLvEvent : CSMessage {
  CLIENT_MESSAGE("summer_holiday_event")
};
struct SCSelectLvEvent : SCMessage {
  std::optional<EventInfo> info;
  SERVER_MESSAGE("summer_holiday_event", info)
};

struct CSSelectLvEventInfo : CSMessage {
  CLIENT_MESSAGE("summer_holiday_event_detail")
};
struct SCSelectLvEventInfo : SCMessage {
  static constexpr int32_t EVENT_IS_NOT_GOING_ON = 34;
  std::optional<SelectLvEventInfo> info;
  SERVER_MESSAGE("summer_holiday_event_detail", info)
};

// Spends a ticket.
struct CSSelectLvEventTicket : CSMessage {
  CLIENT_ORDER("summer_holiday_event_ticket", SCSelectLvEventTicket)
};
struct SCSelectLvEventTicket : SCMessage {
  static constexpr int32_t TICKET_IS_EMPTY = 30, EVENT_IS_NOT_GOING_ON = 34;
  int32_t ticket = 0;
  SERVER_MESSAGE("summer_holiday_event_ticket", ticket)
};
