#include "game/clans/popup_clan.h"

#include "engine/object/messages.h"
#include "game/clan_war/content_war.h"
#include "game/clans/clan_chat_tab.h"
#include "game/clans/clan_finding.h"
#include "game/clans/clan_founding.h"
#include "game/clans/clan_joining.h"
#include "game/clans/clan_members.h"
#include "game/clans/clan_settings.h"
#include "game/clans/member_actions.h"
#include "game/clans/my_clan_tab.h"
#include "game/frame/sound_manager.h"
#include "game/net/clan_messages.h"
#include "game/net/clan_war_messages.h"
#include "game/net/event_name.h"
#include "game/popups/ask.h"
#include "game/popups/gates.h"
#include "game/popups/popup_manager.h"
#include "game/state/cache_pvp.h"

COMPONENT(PopupClan)

Ref<PopupClan> PopupClan::Instance() { return PopupManager::Instance()->FindPopup<PopupClan>("clan"); }

void PopupClan::OnEnabled() {
  Messages::Listen(EventName::Clan::LoadMyClan, WhileEnabled(this), &PopupClan::OnLoadMyClan);
  Messages::Listen(EventName::ClanWar::ClanWarGetInfo, WhileEnabled(this), &PopupClan::ShowWarning);
  CloseAllPanels();
  Get<ClanFounding>()->Reset();
  Get<ClanFinding>()->Reset();
  tab_ = ClanTab::None;
  needReloadMyClan = true;
  Select(ClanTab::Chat);
  Reload();
}

void PopupClan::OnDisabled() {
  Get<ClanChatTab>()->LeaveChat();
  tab_ = ClanTab::None;
}

// ---- the player's clan

void PopupClan::Reload() {
  load_.Stop();
  load_ = Start(Load());
}

void PopupClan::StartAnew() {
  CloseAllPanels();
  Get<ClanFounding>()->Reset();
  Get<ClanFinding>()->Reset();  // the ranking changes, too
  Refresh();
  Reload();
}

Routine PopupClan::Load() {
  for (;; co_await NextLogin()) {
    auto loading = ShowLoading(fxLoading);
    co_await Ask<SCMyClan>(CSMyClan{});
  }
}

void PopupClan::OnLoadMyClan(const SCMyClan& reply) {
  const bool isShownLater = reply.info && tab_ != ClanTab::Chat;
  needReloadMyClan = tab_ != ClanTab::MyClan && !isShownLater;
  if (reply.info) {
    Get<ClanSettings>()->Take(&*reply.info);
    CSTournamentInfo{}.Send();
    if (ClanMembers::IsLeader()) CSClanMemberRequest{.clanId = reply.info->id}.Send();
  } else {
    CSMyClanRequest{}.Send();
    CSClanSuggestion{}.Send();
    CSMyClanInvitation{}.Send();
  }
  Refresh();
}

// ---- tabs

void PopupClan::bMyClan() { Select(ClanTab::MyClan); }
void PopupClan::bChat() {
  if (!Get<ClanSettings>()->AskToSave(ClanTab::Chat)) Select(ClanTab::Chat);
}
void PopupClan::bWorld() {
  if (!Get<ClanSettings>()->AskToSave(ClanTab::World)) Select(ClanTab::World);
}
void PopupClan::bWar() {
  if (Gates::Version(&SCVersionConfig::canClanWar)) Select(ClanTab::War);
}
void PopupClan::bWarActiveClanWar() {
  Select(ClanTab::War);
  panelContentWar->Get<ContentWar>()->ShowButtons(true);
}
void PopupClan::bBackClan() {
  if (Get<ClanSettings>()->AskToSave(ClanTab::None)) return;
  SoundManager::PlayClickButton();
  PopupManager::Instance()->HideClanPopup();
}

void PopupClan::Select(ClanTab tab) {
  if (tab == tab_) return;
  if (tab_ != ClanTab::None) SoundManager::PlayClickButton();
  if (tab_ == ClanTab::Chat) Get<ClanChatTab>()->LeaveChat();
  tab_ = tab;
  wasInClan_ = CachePvp::TypeMemberClan != CachePvp::HAS_NO_CLAN;
  Get<ClanFounding>()->bBackFinish();
  Refresh();
  if (tab == ClanTab::Chat) Get<ClanChatTab>()->EnterRoom();
  if (tab == ClanTab::World) Get<ClanFinding>()->ShowRanking();
  if (tab == ClanTab::MyClan && std::exchange(needReloadMyClan, false)) Reload();
}

void PopupClan::Refresh() {
  int32_t role = CachePvp::TypeMemberClan;
  bool hasClan = role >= CachePvp::CLAN_MEMBER && CachePvp::clanInfo;
  const struct {
    ClanTab tab;
    Ref<UISprite>& button;
    Ref<SceneObject>& content;
    bool isShown;
  } tabs[] = {{ClanTab::MyClan, sBtnMyClan, clanObject, hasClan},
              {ClanTab::MyClan, sBtnMyClan, contentMyClan, role == CachePvp::HAS_NO_CLAN},
              {ClanTab::Chat, sBtnChat, chatObject, true},
              {ClanTab::World, sBtnWorld, worldObject, true},
              {ClanTab::War, sBtnWar, panelContentWar, true}};
  for (const auto& each : tabs) {
    each.button->SetPicture(each.tab == tab_ ? SELECTED_SPRITE_NAME : UNSELECTED_SPRITE_NAME);
    each.content->SetActive(each.tab == tab_ && each.isShown);
  }
  ShowWarning();
  if (clanObject->active()) Get<MyClanTab>()->Show();
  if (contentMyClan->active()) Get<ClanFounding>()->ShowNeeds();
  bool inClan = role != CachePvp::HAS_NO_CLAN;
  if (std::exchange(wasInClan_, inClan) == inClan) return;
  if (tab_ == ClanTab::Chat) Get<ClanChatTab>()->EnterRoom();
  if (tab_ == ClanTab::War) panelContentWar->SetActive(false), panelContentWar->SetActive(true);  // it asks anew
  if (tab_ == ClanTab::MyClan) CloseAllPanels();  // they were about joining a clan, or about the one that is gone
}

// Reminds the leaders of the next war.
void PopupClan::ShowWarning() { iconWarning->SetActive(ClanMembers::IsLeader() && CurrentClanWar().timeToNextWar > 0); }

// ---- what others ask for

void PopupClan::ShowClanInfo(const ClanInfo& clan, bool fromInvite) {
  Get<ClanFinding>()->ShowClanInfo(clan, fromInvite);
}
void PopupClan::ShowPopupConfirm() { Get<MemberActions>()->ShowPopupConfirm(); }
void PopupClan::ShowSetMasterPopup(int32_t type) { Get<MemberActions>()->ShowSetMasterPopup(type); }
void PopupClan::ConfirmJoinRequest(const std::string& code) { Get<ClanRequests>()->ConfirmJoinRequest(code); }

// ---- panels

void PopupClan::CloseAllPanels() {
  for (const Ref<SceneObject>& panel : {bgChooseAvatar, popupHaveToSetMaster, popupConfirm, confirmSaveChange,
                                        panelRequest, panelClanInfo, panelClanInvite, panelInvite})
    panel->SetActive(false);
  Get<ClanFounding>()->bBackFinish();
}

// One press closes the innermost thing that is open. The question about the settings means that they are dropped.
bool PopupClan::OnBack() {
  const std::pair<Ref<SceneObject>&, void (*)(PopupClan&)> panels[] = {
      {bgChooseAvatar, [](PopupClan& popup) { popup.Get<ClanFounding>()->bAcceptAvatarClan(); }},
      {popupHaveToSetMaster, [](PopupClan& popup) { popup.Get<MemberActions>()->bCloseSetMasterPopup(); }},
      {popupConfirm, [](PopupClan& popup) { popup.Get<MemberActions>()->bNoConfirm(); }},
      {confirmSaveChange, [](PopupClan& popup) { popup.Get<ClanSettings>()->DontSaveConfirmSaveChange(); }},
      {panelRequest, [](PopupClan& popup) { popup.Get<ClanRequests>()->bBackPanelJoinRequest(); }},
      {panelClanInfo, [](PopupClan& popup) { popup.Get<ClanFinding>()->bBackClanInfo(); }},
      {panelClanInvite, [](PopupClan& popup) { popup.Get<ClanInvitations>()->bBackClanInvite(); }},
      {panelInvite, [](PopupClan& popup) { popup.Get<ClanInvitations>()->bCancelInviteMember(); }},
      {createClan, [](PopupClan& popup) { popup.Get<ClanFounding>()->bBackFinish(); }}};
  for (const auto& [panel, close] : panels) {
    if (panel->activeInTree()) return close(*this), true;
  }
  if (tab_ == ClanTab::War && panelContentWar->Get<ContentWar>()->CloseInnermost()) return true;
  bBackClan();
  return true;
}
