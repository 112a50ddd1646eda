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

std::string LiveEvent::TimeText(Interval left) {
  int days = left.days();
  if (days == 0) return ClockText(left);
  return (days < 10 ? "0" : "") + std::to_string(days) + ":" + ClockText(left - Interval::Days(days));
}

Routine LiveEvent::CountDownIn(Ref<Label> label, std::string term, DateTime end) {
  return CountDown(end, [label, term](Interval left) {
    label->SetText(Filled(Texts::Get(term), "time", "[FFFF00FF]" + TimeText(left) + "[-]"));
  });
}
