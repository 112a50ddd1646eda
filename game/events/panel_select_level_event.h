#pragma once
#include "engine/ui/label.h"
#include "game/net/event_messages.h"
#include "game/state/account_memory.h"

// The event's part of the pre-level popup. It asks the server for the player's tickets each time it is shown, counts
// down to the next one, and starts the event level when the server has taken a ticket.
class PanelSelectLevelEvent : public Behaviour {
 public:
  // The last answer about the tickets, even if that was an error.
  const std::optional<SCSelectLvEventInfo>& Ci() const { return ci; }

  // Asks the server to take a ticket, or says why it can't. The level starts when the ticket is taken.
  void Play();
  // The popup stays open meanwhile.
  bool IsWaitingForTicket() const { return takeTicket_.running(); }

  void OnEnabled() override;

 private:
  Routine AskForTickets();
  void OnChrismastInfo(const SCSelectLvEventInfo& reply);
  void ShowCountdown(bool shown);
  Routine CountDownGainTicket(int64_t timeRemainingGainTicket);
  Routine TakeTicket();
  static void UseTicket();

  Ref<Label> lCountdown, lGainTicket, lStart;
  std::optional<SCSelectLvEventInfo> ci;
  RoutineHandle countDownGainTicket, takeTicket_;

  static inline bool hasTicket_ = false;  // the server has taken a ticket, and no level has started with it yet

  ACCOUNT_STATICS(hasTicket_)
  FIELDS(lCountdown, lGainTicket, lStart)
};
