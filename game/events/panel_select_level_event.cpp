#include "game/events/panel_select_level_event.h"

#include "engine/locale/texts.h"
#include "engine/object/messages.h"
#include "game/frame/countdown.h"
#include "game/locale/script_localization.h"
#include "game/map/popup_select_lv_campaign.h"
#include "game/net/event_name.h"
#include "game/popups/order.h"

COMPONENT(PanelSelectLevelEvent)

static constexpr float kToastSeconds = 1.6f;

void PanelSelectLevelEvent::OnEnabled() {
  ShowCountdown(false);
  Messages::Listen(EventName::SelectLevelEvent::SelectLvEventInfo, WhileEnabled(this),
                   &PanelSelectLevelEvent::OnChrismastInfo);
  Start(AskForTickets());
}

// ---- the tickets left

Routine PanelSelectLevelEvent::AskForTickets() {
  for (;; co_await NextLogin()) co_await Ask<SCSelectLvEventInfo>(CSSelectLvEventInfo{});
}

void PanelSelectLevelEvent::OnChrismastInfo(const SCSelectLvEventInfo& reply) {
  constexpr int64_t kLongestWait = 1'000'000'000'000;  // seconds; an Interval can't hold much more
  ci = reply;
  if (Refused(reply, {}, kToastSeconds) || !reply.info) return;
  int64_t refill = reply.info->refillRemain;
  countDownGainTicket.Stop();
  if (refill > 0) countDownGainTicket = Start(CountDownGainTicket(std::min(refill, kLongestWait)));
  ShowCountdown(refill != 0);
  lStart->SetText(Texts::UpperCase(ScriptLocalization::start()) + " x" + std::to_string(reply.info->ticket));
}

void PanelSelectLevelEvent::ShowCountdown(bool shown) {
  for (const Ref<Label>& label : {lGainTicket, lCountdown}) label->SetAlpha(shown ? 1 : 0);
}

// Stops at zero. The new ticket shows when the panel is opened again.
Routine PanelSelectLevelEvent::CountDownGainTicket(int64_t timeRemainingGainTicket) {
  auto now = [] { return Calendar::Now().Since1970() / 1000; };
  const int64_t targetGainTicket = now() + timeRemainingGainTicket;
  for (;;) {
    int64_t left = std::max<int64_t>(targetGainTicket - now(), 0);
    lCountdown->SetText("[be3439]" + ClockText(Interval::Seconds(double(left))) + "[-]");
    if (left == 0) co_return;
    co_await RealSeconds(1);
  }
}

// ---- spending one

void PanelSelectLevelEvent::Play() {
  if (IsWaitingForTicket()) return;
  if (hasTicket_) return UseTicket();
  if (!NetManager::IsOnline() || !ci || !ci->info)
    return ShowRefusal(ScriptLocalization::notifi_pvp_disconnect_server(), kToastSeconds);
  if (ci->info->ticket < 1) return ShowRefusal(ScriptLocalization::msg_not_enough_ticket(), kToastSeconds);
  takeTicket_ = Start(TakeTicket());
}

// A ticket that is taken after the wait starts the level too, at once or at the next press.
Routine PanelSelectLevelEvent::TakeTicket() {
  auto loading = ShowLoading();
  auto use = [](const auto&) {
    hasTicket_ = true;
    if (Scenes::FindFirst<PanelSelectLevelEvent>()) UseTicket();
  };
  co_await Order(CSSelectLvEventTicket{}, use, {}, kToastSeconds).Within(10);
}

void PanelSelectLevelEvent::UseTicket() { hasTicket_ = !PopupSelectLvCampaign::StartLevel("LevelSummer"); }
