#pragma once
#include "engine/time/calendar.h"
#include "engine/time/routine.h"
#include "engine/ui/label.h"

// What the screens of the live event share: the ways into it, and countdowns. Its dates are in EventDates.
class LiveEvent {
 public:
  // Both select the event mode: the first opens the event popup, the second the pre-level popup.
  static void Open();
  static void OpenPreLevel();

  // Until `end`, keeps the label showing the term's text with the time left in place of "%{time}".
  static Routine CountDownIn(Ref<Label> label, std::string term, DateTime end);
};
