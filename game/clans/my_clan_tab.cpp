#include "game/clans/my_clan_tab.h"

#include "engine/object/messages.h"
#include "engine/ui/grid.h"
#include "game/clans/clan_members.h"
#include "game/clans/member_actions.h"
#include "game/frame/countdown.h"
#include "game/frame/sound_manager.h"
#include "game/locale/script_localization.h"
#include "game/net/clan_messages.h"
#include "game/net/event_name.h"
#include "game/popups/popup_manager.h"
#include "game/state/cache_pvp.h"

COMPONENT(MyClanTab)
COMPONENT(InfiniteListMyClanPopulator)
COMPONENT(InfiniteItemMyClan)

// ---- the card

void MyClanTab::OnEnabled() {
  Messages::Listen(EventName::GloryChest::TournamentInfo, WhileEnabled(this), &MyClanTab::OnTournamentInfo);
  lStatusTime->SetText("00:00:00");
}

void MyClanTab::Show() {
  clanObject->Show(*CachePvp::clanInfo);
  for (const Ref<SceneObject>& button : {buttonRequest, buttonTeamMail, buttonInviteMember})
    button->SetActive(ClanMembers::IsLeader());
  for (const Ref<SceneObject>& arrow : arrows) arrow->SetActive(CachePvp::TypeMemberClan == CachePvp::CLAN_MASTER);
  ShowSettings(false);
  buttons->Get<Grid>()->Reposition();
  Messages::Send(EventName::Clan::LoadedMyClan, *CachePvp::clanInfo);
}

void MyClanTab::bSettingClan() {
  SoundManager::PlayClickButton();
  ShowSettings(!groupButtonClanObject->object().active());
}

// The members start below the settings.
void MyClanTab::ShowSettings(bool shown) {
  constexpr float kGap = 8;
  groupButtonClanObject->object().SetActive(shown);
  scrollMyClan->LeaveFree(shown ? groupButtonClanObject->height() + kGap : 0, 0);
  scrollMyClan->ScrollTo(0);
}

void MyClanTab::ButtonInvite() {
  SoundManager::PlayClickButton();
  PopupManager::Instance()->ShowTeamMailPopup();
}

void MyClanTab::ShowGloryChest() {
  SoundManager::PlayClickButton();
  if (CachePvp::TypeMemberClan != CachePvp::HAS_NO_CLAN) return PopupManager::Instance()->ShowGloryChestPopup();
  ShowRefusal(ScriptLocalization::msg_join_team_to_open());
}

void MyClanTab::OnTournamentInfo(const SCTournamentInfo& reply) {
  if (reply.status != reply.SUCCESS) return;
  countdown_.Stop();
  countdown_ = Start(CountDownTournament(reply.remainTime));
}

Routine MyClanTab::CountDownTournament(int64_t seconds) {
  co_await CountDownFor(seconds, [this](Interval left) { lStatusTime->SetText(ClockText(left)); });
  lStatusTime->SetText("00:00:00");
}

// ---- the members

namespace {

// What the player may do to a member of each role.
struct MemberRights {
  bool toMaster = false, toVice = false, toMember = false, kick = false;
  explicit operator bool() const { return kick; }
};

MemberRights RightsOver(const Mp::Pvp::Player& member) {
  int32_t own = CachePvp::TypeMemberClan, other = member.playerClan ? member.playerClan->type : 0;
  if (own == CachePvp::CLAN_MASTER && other == CachePvp::CLAN_MEMBER) return {true, true, false, true};
  if (own == CachePvp::CLAN_MASTER && other == CachePvp::CLAN_VICE_MASTER) return {true, false, true, true};
  if (own == CachePvp::CLAN_VICE_MASTER && other == CachePvp::CLAN_MEMBER) return {false, false, false, true};
  return {};
}

constexpr float kClosedRow = 107, kActions = 100;

}  // namespace

void InfiniteListMyClanPopulator::OnEnabled() {
  Messages::Listen(EventName::Clan::LoadedMyClan, WhileEnabled(this), &InfiniteListMyClanPopulator::OnLoadedMyClan);
}

void InfiniteListMyClanPopulator::OnLoadedMyClan(const ClanInfo& clan) {
  totalViceInClan = clan.viceMaster.size();
  InitTableView(ClanMembers::All(clan));
}

float InfiniteListMyClanPopulator::HeightOf(const Mp::Pvp::Player& member) const {
  return cellHeight + padding + (State(member.code) && RightsOver(member) ? kActions : 0);
}

void InfiniteListMyClanPopulator::OnClick(const Mp::Pvp::Player& member) {
  PopupManager::Instance()->ShowProfilePopup(member);
}

void InfiniteListMyClanPopulator::Confirm(const Mp::Pvp::Player& member, int32_t action) {
  SoundManager::PlayClickButton();
  CachePvp::memberPlayer = member;
  CachePvp::typeActionMemberClan = action;
  PopupClan::Instance()->ShowPopupConfirm();
}

void InfiniteListMyClanPopulator::SetToViceClan(const Mp::Pvp::Player& member) {
  constexpr size_t kMostViceMasters = 2;
  if (totalViceInClan >= kMostViceMasters) return PopupClan::Instance()->ShowSetMasterPopup(1);
  Confirm(member, MemberActions::ToVice);
}
void InfiniteListMyClanPopulator::SetToMemberClan(const Mp::Pvp::Player& member) {
  Confirm(member, MemberActions::ToMember);
}
void InfiniteListMyClanPopulator::SetToMasterClan(const Mp::Pvp::Player& member) {
  Confirm(member, MemberActions::ToMaster);
}
void InfiniteListMyClanPopulator::KickMemberClan(const Mp::Pvp::Player& member) {
  Confirm(member, MemberActions::Kick);
}

void InfiniteItemMyClan::SetData(const Mp::Pvp::Player& member) {
  ItemClanInfo::SetData(member);
  MemberRights rights = RightsOver(member);
  bool isOpened = rights && state();
  float height = kClosedRow + (isOpened ? kActions : 0);
  Get<UISprite>()->SetSize({Get<UISprite>()->width(), height});
  Get<UISprite>()->SetPivot({0.5f, 1 - kClosedRow / 2 / height});
  buttonReadmore->SetActive(rights && !isOpened);
  buttonReadless->SetActive(isOpened);
  actions->SetActive(isOpened);
  buttonUpToMaster->SetActive(rights.toMaster);
  buttonUpToVice->SetActive(rights.toVice);
  buttonDownToMember->SetActive(rights.toMember);
  buttonKick->SetActive(rights.kick);
  if (isOpened) actions->Get<Grid>()->Reposition();
}
