#include "game/social/clan_panel.h"

#include "game/clans/clan_members.h"
#include "game/frame/game_context.h"
#include "game/locale/script_localization.h"
#include "game/net/clan_messages.h"
#include "game/net/event_name.h"
#include "game/popups/order.h"
#include "game/popups/popup_manager.h"
#include "game/state/cache_game.h"
#include "game/state/cache_pvp.h"

COMPONENT(InfiniteListPopulatorClanInfo)
COMPONENT(ClanPanel)

void InfiniteListPopulatorClanInfo::OnEnabled() {
  Blank();
  Messages::Listen(EventName::Clan::LoadedClanInfo, WhileEnabled(this),
                   [this](const std::vector<Mp::Pvp::Player>& members) { InitTableView(members); });
}

void InfiniteListPopulatorClanInfo::OnClick(const Mp::Pvp::Player& member) {
  PopupManager::Instance()->ShowProfilePopupOnTop(member);
}

void ClanPanel::Load(int64_t clanId) {
  clan_.reset();
  object().SetActive(true);
  card->object().SetActive(false);
  buttonJoinClanInfo->SetActive(false);
  buttonJoinDeactiveClanInfo->SetActive(false);
  Start(AskFor(clanId));
}

Routine ClanPanel::AskFor(int64_t clanId) {
  auto isMine = [clanId](const SCClanInfo& reply) { return !reply.info || reply.info->id == clanId; };
  auto mark = ShowLoading(loading);
  auto reply = co_await Ask<SCClanInfo>(CSClanInfo{.id = clanId}, isMine);
  if (reply && !Refused(*reply) && reply->info)
    Show(*reply->info);
  else
    Close();
}

void ClanPanel::Show(const ClanInfo& clan) {
  object().SetActive(true);
  clan_ = clan;
  card->object().SetActive(true);
  card->Show(clan);
  SetAsked(std::ranges::count(CachePvp::listClanIdRequest, clan.id));
  ClanInfo listed = clan;
  std::ranges::reverse(listed.viceMaster);
  Messages::Send(EventName::Clan::LoadedClanInfo, ClanMembers::All(listed));
}

Routine ClanPanel::AskToJoin() {
  using Reply = SCClanJoinRequest;
  constexpr Refusal kRefusals[] = {{Reply::JOINED_CLAN, ScriptTerms::msg_you_had_in_clan},
                                   {Reply::JOIN_REQUEST_EXISTED, ScriptTerms::msg_you_had_requested},
                                   {Reply::CLAN_NOT_EXIST, ScriptTerms::msg_clan_not_exist},
                                   {Reply::CLAN_FULL_MEMBER, ScriptTerms::msg_clan_have_full_member},
                                   {Reply::NOT_ENOUGH_LEVEL, ScriptTerms::msg_not_enough_level},
                                   kNoOther};
  if (!clan_) co_return;
  int64_t id = clan_->id;
  auto asked = [panel = Ref(this), id](const Reply&) {
    std::vector<int64_t>& all = CachePvp::listClanIdRequest;
    if (!std::ranges::count(all, id)) all.push_back(id);
    if (panel && panel->clan_ && panel->clan_->id == id) panel->SetAsked(true);
  };
  SetAsked(true);
  Decision decision = co_await Order(CSClanJoinRequest{.id = id}, asked, kRefusals);
  if (decision != Decision::Yes && clan_ && clan_->id == id) SetAsked(false);
}

bool ClanPanel::CanJoin(const ClanInfo& clan) const {
  return offersToJoin && CachePvp::TypeMemberClan == CachePvp::HAS_NO_CLAN && !clan.IsFull() &&
         CacheGame::GetMaxLevel(GameContext::DIFFICULT_NOMAL) >= clan.requiredLevel;
}

void ClanPanel::SetAsked(bool asked) {
  bool canJoin = clan_ && CanJoin(*clan_);
  buttonJoinClanInfo->SetActive(canJoin && !asked);
  buttonJoinDeactiveClanInfo->SetActive(canJoin && asked);
}
