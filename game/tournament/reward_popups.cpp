#include "game/tournament/reward_popups.h"

#include "engine/object/messages.h"
#include "engine/object/template.h"
#include "game/frame/extension_methods.h"
#include "game/frame/game_context.h"
#include "game/frame/sound_manager.h"
#include "game/locale/filled.h"
#include "game/locale/script_localization.h"
#include "game/net/event_name.h"
#include "game/net/tournament_messages.h"
#include "game/popups/popup_manager.h"
#include "game/popups/toast.h"

COMPONENT(PopupBonusReward)
COMPONENT(ItemBonusReward)
COMPONENT(PopupBuyTicket)

// ---- the grid of rewards

void PopupManager::ShowBonusRewardPopup(int32_t bonus) { Open<PopupBonusReward>("bonus_reward")->SetData(bonus); }

void PopupBonusReward::OnEnabled() {
  namespace Bus = EventName::Tournament;
  Messages::Listen(Bus::MegaTournamentInfo, WhileEnabled(this), &PopupBonusReward::RefreshInfo);
  Messages::Listen(Bus::MegaTournamentClaim, WhileEnabled(this), &PopupBonusReward::RefreshInfo);
  Messages::Listen(Bus::MegaTournamentUnlockBonus, WhileEnabled(this), &PopupBonusReward::RefreshInfo);
  RefreshInfo();
}

void PopupBonusReward::SetData(int32_t bonus) {
  m_bonus = bonus != 0;
  RefreshInfo();
}

void PopupBonusReward::RefreshInfo() {
  const MegaTournamentInfo* info = Tournament::Info();
  lTitle->SetText(m_bonus ? ScriptLocalization::title_bonus_reward() : ScriptLocalization::title_free_reward());
  gBonus->SetActive(m_bonus);
  gFree->SetActive(!m_bonus);
  unlockButton->SetActive(info && !info->unlocked);
  unlocked->SetActive(info && info->unlocked);
  if (info) lPrice->SetText(GameContext::FormatNumber(info->unlockBonusGem));
  lCurrentWin->SetText(ScriptLocalization::current_win() + ": " + std::to_string(info ? info->win : 0));
  losses->Show();
  if (info) ShowGrid();
}

void PopupBonusReward::ShowGrid() {
  constexpr float kColumns[] = {-250, -82.5f, 82.5f, 250}, kTop = 200, kRow = 170;
  int shown = 0;
  for (size_t id = 0; id < Tournament::Track().size(); ++id) {
    if (shown == cells->childCount()) Instantiate("tournament/grid_cell", cells);
    Ref<SceneObject> cell = cells->child(shown);
    if (!cell->Get<ItemBonusReward>()->SetData(id, m_bonus)) continue;
    cell->SetLocalPosition({kColumns[shown % 4], kTop - kRow * float(shown / 4)});
    ++shown;
  }
  for (; shown < cells->childCount(); ++shown) cells->child(shown)->SetActive(false);
}

void PopupBonusReward::UnlockBonus() {
  SoundManager::PlayClickButton();
  TournamentOrders::UnlockBonus();
}

void PopupBonusReward::OnClose() {
  SoundManager::PlayClickButton();
  PopupManager::Instance()->HideBonusRewardPopup();
}

bool ItemBonusReward::SetData(size_t id, bool bonus) {
  const std::optional<TrackReward> reward = TrackReward::Of(Tournament::Track().at(id), bonus);
  Get<TrackCell>()->Show(reward, true);
  if (reward) lStatus->SetText(std::to_string(reward->win) + " " + ScriptLocalization::win());
  return bool(reward);
}

// ---- tickets

void PopupBuyTicket::OnEnabled() {
  Messages::Listen(EventName::Tournament::MegaTournamentInfo, WhileEnabled(this),
                   &PopupBuyTicket::OnMegaTournamentInfo);
  ShowPacks();
}

void PopupBuyTicket::ShowPacks() {
  const std::vector<Ticket>& sales = Tournament::Sales();
  for (size_t i = 0; i < packs.size(); ++i) {
    packs[i].row->SetActive(i < sales.size() || !Tournament::Info());
    if (i >= sales.size()) continue;
    packs[i].title->SetText(Filled(ScriptLocalization::msg_buy_ticket(), "ticket", std::to_string(sales[i].ticket)));
    packs[i].price->SetText(std::to_string(sales[i].gem));
  }
}

void PopupBuyTicket::OnMegaTournamentInfo(const SCMegaTournamentInfo& reply) {
  ShowPacks();
  if (reply.status != reply.SUCCESS || !reply.ticketBought) return;
  ShowSuccess(ScriptLocalization::msg_buy_ticket_success());
  ExtensionMethods::Delay(*this, 0.1f, [] { PopupManager::Instance()->HideBuyTicketPopup(); });
}

void PopupBuyTicket::Buy(size_t pack) {
  SoundManager::PlayClickButton();
  if (pack >= Tournament::Sales().size()) return ShowRefusal(ScriptLocalization::msg_please_wait_from_server());
  TournamentOrders::Buy(Tournament::Sales()[pack]);
}

void PopupBuyTicket::bBack() {
  SoundManager::PlayClickButton();
  PopupManager::Instance()->HideBuyTicketPopup();
}
