#include "game/events/panel_select_level_event.h"

#include "engine/locale/texts.h"
#include "engine/object/messages.h"
#include "game/frame/countdown.h"
#include "game/locale/script_localization.h"
#include "game/map/popup_select_lv_campaign.h"
#include "game/net/event_name.h"
#include "game/net/net_manager.h"
#include "game/shop/refusal.h"

COMPONENT(PanelSelectLevelEvent)

static void RefuseTicket(const std::string& reason) { ShowRefusal(reason, 1.6f); }

void PanelSelectLevelEvent::OnEnabled() {
  using namespace EventName;
  ShowCountdown(false);
  Messages::Listen(SelectLevelEvent::SelectLvEventTicket, WhileEnabled(this),
                   &PanelSelectLevelEvent::OnChrismastTicket);
  Messages::Listen(SelectLevelEvent::SelectLvEventInfo, WhileEnabled(this), &PanelSelectLevelEvent::OnChrismastInfo);
  Messages::Listen(ChangeProperties::DisconnectFromServer, WhileEnabled(this), &PanelSelectLevelEvent::GiveUp);
  CSSelectLvEventInfo{}.Send();
}

// ---- the tickets left

void PanelSelectLevelEvent::OnChrismastInfo(const SCSelectLvEventInfo& reply) {
  constexpr int64_t kLongestWait = 1'000'000'000'000;  // seconds; an Interval can't hold much more
  ci = reply;
  if (reply.status != SCMessage::SUCCESS) return RefuseTicket(reply.message);
  if (!reply.info) return;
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
  if (!NetManager::IsOnline() || !ci || !ci->info)
    return RefuseTicket(ScriptLocalization::notifi_pvp_disconnect_server());
  if (ci->info->ticket < 1) return RefuseTicket(ScriptLocalization::msg_not_enough_ticket());
  timeout_ = Start(WaitForTicket());
  CSSelectLvEventTicket{}.Send();
}

Routine PanelSelectLevelEvent::WaitForTicket() {
  waiting->SetActive(true);
  co_await RealSeconds(10);
  GiveUp();
}

void PanelSelectLevelEvent::StopWaiting() {
  if (waiting) waiting->SetActive(false);
  timeout_.Stop();
}

void PanelSelectLevelEvent::GiveUp() {
  if (!IsWaitingForTicket()) return;
  RefuseTicket(ScriptLocalization::notifi_pvp_disconnect_server());
  StopWaiting();
}

// A ticket that is granted after the wait has timed out still starts the level, since it was paid for.
void PanelSelectLevelEvent::OnChrismastTicket(const SCSelectLvEventTicket& reply) {
  StopWaiting();
  if (reply.status != SCMessage::SUCCESS) return RefuseTicket(reply.message);
  PopupSelectLvCampaign::StartLevel("LevelSummer");
}
