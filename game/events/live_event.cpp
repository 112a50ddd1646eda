#include "game/events/live_event.h"

#include "engine/locale/texts.h"
#include "game/frame/countdown.h"
#include "game/frame/game_context.h"
#include "game/locale/filled.h"
#include "game/popups/popup_manager_pelar.h"

void LiveEvent::Open() {
  GameContext::modeGamePlay = GameContext::ModeGamePlay::Events;
  PopupManagerPelar::Instance()->ShowEventPopup();
}

void LiveEvent::OpenPreLevel() {
  GameContext::modeGamePlay = GameContext::ModeGamePlay::Events;
  PopupManagerPelar::Instance()->ShowSelectLevelPopup();
}

Routine LiveEvent::CountDownIn(Ref<Label> label, std::string term, DateTime end) {
  return CountDown(end, [label, term](Interval left) {
    label->SetText(Filled(Texts::Get(term), "time", "[FFFF00FF]" + DaysClockText(left) + "[-]"));
  });
}
