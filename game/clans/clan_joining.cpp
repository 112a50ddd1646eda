#include "game/clans/clan_joining.h"

#include <algorithm>

#include "engine/object/messages.h"
#include "game/clans/clan_finding.h"
#include "game/clans/my_clan.h"
#include "game/frame/sound_manager.h"
#include "game/locale/script_localization.h"
#include "game/net/clan_messages.h"
#include "game/net/event_name.h"
#include "game/net/social_messages.h"
#include "game/popups/popup_manager.h"
#include "game/social/player_card.h"
#include "game/state/cache_pvp.h"

COMPONENT(ClanRequests)
COMPONENT(InfiniteListPopulatorJoinClanRequest)
COMPONENT(ItemJoinClanRequest)
COMPONENT(ClanInvitations)
COMPONENT(InfiniteListPopulatorClanInvite)
COMPONENT(ItemClanInvite)

// ---- players who want to join

void ClanRequests::OnEnabled() {
  listPlayerJoinRequest.clear();
  ShowCount();
  Messages::Listen(EventName::Clan::LoadJoinRequest, WhileEnabled(this), &ClanRequests::OnLoadJoinRequest);
}

// What arrives during the chat is asked for again with the next look at the own clan's tab.
void ClanRequests::OnLoadJoinRequest(const SCClanMemberRequest& reply) {
  if (reply.status != reply.SUCCESS || Get<PopupClan>()->tab() == ClanTab::Chat) return;
  listPlayerJoinRequest = reply.players;
  ShowCount();
  if (panelRequest->active() && !decided_) ShowRequests();
}

void ClanRequests::ShowRequests() {
  lNoRequest->SetActive(listPlayerJoinRequest.empty());
  Messages::Send(EventName::Clan::LoadedJoinRequest, listPlayerJoinRequest);
}

void ClanRequests::ShowCount() {
  badgeRequest->SetActive(!listPlayerJoinRequest.empty());
  lRequests->SetText(std::to_string(listPlayerJoinRequest.size()));
}

void ClanRequests::bRequest() {
  SoundManager::PlayClickButton();
  decided_ = false;
  panelRequest->SetActive(true);
  ShowRequests();
}

void ClanRequests::bBackPanelJoinRequest() {
  panelRequest->SetActive(false);
  if (std::exchange(decided_, false)) Get<PopupClan>()->Reload();
}

void ClanRequests::ConfirmJoinRequest(const std::string& code) {
  auto found = std::ranges::find(listPlayerJoinRequest, code, &Mp::Pvp::Player::code);
  if (found != listPlayerJoinRequest.end()) listPlayerJoinRequest.erase(found);
  ShowCount();
  decided_ = panelRequest->active();
  if (!decided_) Get<PopupClan>()->Reload();  // the answer came after the panel had closed
}

void InfiniteListPopulatorJoinClanRequest::OnEnabled() {
  Messages::Listen(EventName::Clan::LoadedJoinRequest, WhileEnabled(this),
                   [this](const std::vector<Mp::Pvp::Player>& players) { InitTableView(players); });
}

void InfiniteListPopulatorJoinClanRequest::OnClick(const Mp::Pvp::Player& player) {
  PopupManager::Instance()->ShowProfilePopup(player);
}

Routine InfiniteListPopulatorJoinClanRequest::Decide(std::string code, int32_t action) {
  using Request = CSClanConfirmJoinRequest;
  auto decided = [list = Ref(this), code, action](const SCClanConfirmJoinRequest&) {
    if (list) list->SetState(code, action == Request::ACCEPT ? Accepted : Denied);
    if (Ref<PopupClan> popup = PopupClan::Instance()) popup->ConfirmJoinRequest(code);
  };
  SetState(code, Asked);
  if (co_await Order(Request{.action = action, .code = code}, decided, kSilent) != Decision::Yes)
    SetState(code, Undecided);
}

void ItemJoinClanRequest::SetData(const Mp::Pvp::Player& player) {
  using List = InfiniteListPopulatorJoinClanRequest;
  Get<PlayerCard>()->Show(player);
  int decision = state();
  buttonAccept->SetActive(decision == List::Undecided);
  buttonDeny->SetActive(decision == List::Undecided);
  fxLoading->SetActive(decision == List::Asked);
  lStatus->SetText(decision == List::Accepted ? ScriptLocalization::accepted()
                   : decision == List::Denied ? ScriptLocalization::denied()
                                              : "");
  lStatus->SetColour(Colour::Hex(decision == List::Denied ? 0x93a7cf : 0x4df0ac));
}

void ItemJoinClanRequest::PressButtonAccept() { Decide(CSClanConfirmJoinRequest::ACCEPT); }

void ItemJoinClanRequest::PressButtonDeny() { Decide(CSClanConfirmJoinRequest::REJECT); }

void ItemJoinClanRequest::Decide(int32_t action) {
  SoundManager::PlayClickButton();
  auto& requests = static_cast<InfiniteListPopulatorJoinClanRequest&>(list());
  PopupClan::Instance()->Start(requests.Decide(record().code, action));  // the panel may close before the answer
}

// ---- clans that have invited the player

void ClanInvitations::OnEnabled() {
  listClanInvite.clear();
  ShowInvitations();
  Messages::Listen(EventName::Clan::LoadClanInvite, WhileEnabled(this), &ClanInvitations::OnLoadClanInvite);
  Messages::Listen(EventName::Clan::MyClanRequest, WhileEnabled(this), &ClanInvitations::OnMyClanRequest);
  Messages::Listen(EventName::Clan::RejectClanInvitation, WhileEnabled(this), &ClanInvitations::OnRejected);
}

void ClanInvitations::OnMyClanRequest(const SCMyClanRequest& reply) {
  if (reply.status != reply.SUCCESS) return;
  CachePvp::listClanIdRequest.clear();
  for (const ClanInfo& clan : reply.clans) CachePvp::listClanIdRequest.push_back(clan.id);
}

void ClanInvitations::OnLoadClanInvite(const SCMyClanInvitation& reply) {
  if (reply.status != reply.SUCCESS) return;
  listClanInvite = reply.clans;
  ShowInvitations();
}

void ClanInvitations::ShowInvitations() {
  buttonInviteClan->SetActive(!listClanInvite.empty());
  lInvitations->SetText(std::to_string(listClanInvite.size()));
  if (panelClanInvite->active()) Messages::Send(EventName::Clan::LoadedClanInvite, listClanInvite);
}

void ClanInvitations::bInviteClan() {
  SoundManager::PlayClickButton();
  panelClanInvite->SetActive(true);
  Messages::Send(EventName::Clan::LoadedClanInvite, listClanInvite);
}

Routine ClanInvitations::Accept(int64_t clan) {
  auto loading = ShowLoading();
  if (co_await MyClan::AcceptInvitation(clan) == Decision::No)
    scrollInvite->SetState(std::to_string(clan), ItemClanInvite::kRefused);
}

// The answer reaches the list by itself.
Routine ClanInvitations::Reject(int64_t clan) {
  auto loading = ShowLoading();
  co_await Order(CSClanInvitationReject{.clanId = clan}, {}, kSilent);
}

// A profile above this popup can reject one, too.
void ClanInvitations::OnRejected(const SCClanInvitationReject& reply) {
  if (reply.status != reply.SUCCESS) return;
  std::erase_if(listClanInvite, [&](const ClanInfo& each) { return each.id == reply.clanId; });
  ShowInvitations();
  if (listClanInvite.empty()) bBackClanInvite();
}

void InfiniteListPopulatorClanInvite::OnEnabled() {
  Messages::Listen(EventName::Clan::LoadedClanInvite, WhileEnabled(this),
                   [this](const std::vector<ClanInfo>& clans) { InitTableView(clans); });
}

void ItemClanInvite::SetData(const ClanInfo& clan) { Get<ClanCard>()->Show(clan, state() == kRefused); }

void ItemClanInvite::bAccept() {
  SoundManager::PlayClickButton();
  Ref<ClanInvitations> invitations = PopupClan::Instance()->Get<ClanInvitations>();
  invitations->Start(invitations->Accept(record().id));
}

void ItemClanInvite::bDeny() {
  SoundManager::PlayClickButton();
  Ref<ClanInvitations> invitations = PopupClan::Instance()->Get<ClanInvitations>();
  invitations->Start(invitations->Reject(record().id));
}

void ItemClanInvite::bView() { PopupClan::Instance()->ShowClanInfo(record(), true); }

// ---- inviting a player by code

void ClanInvitations::bInvite() {
  SoundManager::PlayClickButton();
  panelInvite->SetActive(true);
  inputFindMember->SetValue("");
  ShowFound(nullptr);
}

void ClanInvitations::ShowFound(const Mp::Pvp::Player* player) {
  playerFound = player ? std::optional(*player) : std::nullopt;
  itemInviteMember->object().SetActive(player);
  if (player) itemInviteMember->SetData(*player);
  buttonFindInviteMember->SetActive(!player);
  buttonSendInviteMember->SetActive(player);
  buttonSendInviteMemberDeactive->SetActive(false);
}

void ClanInvitations::bFindMemberInvite() {
  SoundManager::PlayClickButton();
  if (inputFindMember->value().empty()) return ShowRefusal(ScriptLocalization::msg_code_invalid());
  Start(Find(inputFindMember->value()));
}

Routine ClanInvitations::Find(std::string code) {
  std::optional<SCPlayerInfo> reply;
  {
    auto loading = ShowLoading();
    reply = co_await Ask<SCPlayerInfo>(CSPlayerInfo{.code = code});
  }
  if (!reply) co_return;
  if (reply->status != reply->SUCCESS)
    ShowRefusal(ScriptLocalization::error());
  else if (!reply->player)
    ShowRefusal(ScriptLocalization::msg_player_not_exist());
  else
    ShowFound(&*reply->player);
}

void ClanInvitations::bSendMemberInvite() {
  SoundManager::PlayClickButton();
  if (playerFound) Start(Invite(playerFound->code));
}

Routine ClanInvitations::Invite(std::string code) {
  using Reply = SCClanInvitation;
  constexpr Refusal kRefusals[] = {{Reply::NOT_IN_CLAN, ScriptTerms::msg_you_had_in_clan},
                                   {Reply::IS_MEMBER, ScriptTerms::msg_player_was_member_your_clan},
                                   {Reply::MEMBER_HAS_CLAN, ScriptTerms::msg_player_joined_other_clan},
                                   {Reply::MEMBER_NOT_EXIST, ScriptTerms::msg_player_not_exist},
                                   {Reply::FULL_MEMBER, ScriptTerms::msg_clan_have_full_member},
                                   {Reply::UNAUTHORITY, ScriptTerms::msg_permission_error},
                                   kNoOther};
  auto invited = [](const Reply&) { ShowSuccess(ScriptLocalization::success()); };
  buttonSendInviteMember->SetActive(false);
  buttonSendInviteMemberDeactive->SetActive(true);
  if (co_await Order(CSClanInvitation{.member = code}, invited, kRefusals) == Decision::None)
    ShowFound(playerFound ? &*playerFound : nullptr);  // so that it can be tried again
}
