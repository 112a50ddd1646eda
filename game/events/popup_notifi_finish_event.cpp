#include "game/events/popup_notifi_finish_event.h"

#include "game/events/live_event.h"
#include "game/frame/sound_manager.h"
#include "game/locale/script_localization.h"
#include "game/popups/gates.h"
#include "game/popups/popup_manager_pelar.h"
#include "game/state/event_dates.h"

COMPONENT(PopupNotifiFinishEvent)

Routine PopupNotifiFinishEvent::CountDownEndTime() {
  return LiveEvent::CountDownIn(textNotifi, ScriptTerms::ms_notifi_finish_event, EventDates::Finish());
}

void PopupNotifiFinishEvent::StartButton() {
  SoundManager::PlayClickButton();
  if (!Gates::Online()) return;
  LiveEvent::Open();
  PopupManagerPelar::Instance()->HideNotifiFinishEventPopup();
}

void PopupNotifiFinishEvent::CancelButton() {
  SoundManager::PlayClickButton();
  PopupManagerPelar::Instance()->HideNotifiFinishEventPopup();
}
