#pragma once
#include "engine/ui/label.h"
#include "game/net/event_messages.h"

// The event's part of the pre-level popup. It asks the server for the player's tickets each time it is shown, counts
// down to the next one, and starts the event level when the server has taken a ticket.
class PanelSelectLevelEvent : public Behaviour {
 public:
  // The last answer about the tickets, even if that was an error.
  const std::optional<SCSelectLvEventInfo>& Ci() const { return ci; }

  // Asks the server to take a ticket, or says why it can't.
  void Play();
  // While this holds the popup must stay open, or the ticket would be spent without a level.
  bool IsWaitingForTicket() const { return waiting->active(); }

  void OnEnabled() override;
  void OnDisabled() override { StopWaiting(); }

 private:
  void OnChrismastInfo(const SCSelectLvEventInfo& reply);
  void OnChrismastTicket(const SCSelectLvEventTicket& reply);
  void ShowCountdown(bool shown);
  Routine CountDownGainTicket(int64_t timeRemainingGainTicket);
  Routine WaitForTicket();
  void StopWaiting();
  void GiveUp();

  Ref<Label> lCountdown, lGainTicket, lStart;
  Ref<SceneObject> waiting;  // covers the screen while a ticket request is out
  std::optional<SCSelectLvEventInfo> ci;
  RoutineHandle countDownGainTicket, timeout_;

  FIELDS(lCountdown, lGainTicket, lStart, waiting)
};
