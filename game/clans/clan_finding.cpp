#include "game/clans/clan_finding.h"

#include "engine/object/messages.h"
#include "game/clans/clan_joining.h"
#include "game/frame/sound_manager.h"
#include "game/locale/script_localization.h"
#include "game/net/clan_messages.h"
#include "game/net/event_name.h"
#include "game/popups/ask.h"
#include "game/state/cache_pvp.h"

COMPONENT(ClanFinding)
COMPONENT(InfiniteListWorldClanPopulator)
COMPONENT(InfiniteListClanSuggest)
COMPONENT(InfiniteItemWorldClan)

void ClanFinding::OnEnabled() {
  Messages::Listen(EventName::Clan::LoadedSearchClan, WhileEnabled(this),
                   [this](const std::vector<ClanInfo>& clans) { lNoClanTopWorld->SetActive(clans.empty()); });
}

void ClanFinding::Reset() {
  needReloadWorldClan = true;
  ranking_.Stop();
  listClanTopWorld.clear();
  buttonSearch->SetValue("");
  lResearch->SetText("");
  lNoClanTopWorld->SetActive(false);
}

// ---- the world

void ClanFinding::ShowRanking() {
  if (lNoClanTopWorld->active() && !listClanTopWorld.empty()) ShowLoadedRanking();
  if (!listClanTopWorld.empty()) scrollWorld->ScrollTo(0);
  if (!std::exchange(needReloadWorldClan, false)) return;
  ranking_.Stop();
  ranking_ = Start(LoadRanking());
}

Routine ClanFinding::LoadRanking() {
  for (;; co_await NextLogin()) {
    std::optional<SCClanListTopWorld> reply;
    {
      auto loading = ShowLoading(fxLoadingWorld);
      reply = co_await Ask<SCClanListTopWorld>(CSClanTopWorld{});
    }
    needReloadWorldClan = !reply || reply->status != reply->SUCCESS;  // then the next look at the tab asks again
    if (!reply) continue;
    if (needReloadWorldClan) co_return;
    listClanTopWorld = reply->clans;
    co_return ShowLoadedRanking();
  }
}

void ClanFinding::ShowLoadedRanking() {
  lResearch->SetText("");
  Messages::Send(EventName::Clan::LoadedSearchClan, listClanTopWorld);
}

// The answer reaches the list by itself.
Routine ClanFinding::Search(std::string name) {
  if (ranking_.running()) needReloadWorldClan = true;
  ranking_.Stop();
  lResearch->SetText(ScriptLocalization::search_for() + ": " + Label::Literal(name));
  auto loading = ShowLoading(fxLoadingWorld);
  co_await Ask<SCClanSearch>(CSClanSearch{.name = name});
}

void InfiniteListWorldClanPopulator::OnCreated() {
  ListOf::OnCreated();
  Messages::Listen(EventName::Clan::LoadedSearchClan, this,
                   [this](const std::vector<ClanInfo>& clans) { InitTableView(clans); });
}

void InfiniteListClanSuggest::OnCreated() {
  ListOf::OnCreated();
  Messages::Listen(EventName::Clan::LoadedSuggestClanForList, this,
                   [this](const std::vector<ClanInfo>& clans) { InitTableView(clans); });
}

void InfiniteItemWorldClan::SetData(const ClanInfo& clan) {
  Get<ClanCard>()->Show(clan);
  ShowAsOwn(clan.id == CachePvp::clanId);
  lId->SetText(std::to_string(itemDataIndex + 1));
}

void InfiniteItemWorldClan::bJoin() {
  SoundManager::PlayClickButton();
  PopupClan::Instance()->ShowClanInfo(record(), false);
}

// ---- one clan

void ClanFinding::ShowClanInfo(const ClanInfo& clan, bool fromInvite) {
  fromInvite_ = fromInvite;
  panelClanInfo->Show(clan);
  buttonDenyInvite->SetActive(fromInvite);
  members_.Stop();
  members_ = Start(LoadMembers(clan.id));
}

Routine ClanFinding::LoadMembers(int64_t clan) {
  auto isMine = [clan](const SCClanMember& reply) { return reply.clanId == clan || reply.status != reply.SUCCESS; };
  std::optional<SCClanMember> reply;
  {
    auto loading = ShowLoading(panelClanInfo->object().FindBelow("loading"));
    reply = co_await Ask<SCClanMember>(CSClanMember{.clanId = clan}, isMine);
  }
  if (reply && reply->status == reply->SUCCESS) Messages::Send(EventName::Clan::LoadedClanInfo, reply->members);
}

void ClanFinding::bJoinClan() {
  if (!panelClanInfo->clan()) return;
  SoundManager::PlayClickButton();
  Start(fromInvite_ ? Get<ClanInvitations>()->Accept(panelClanInfo->clan()->id) : panelClanInfo->AskToJoin());
}

void ClanFinding::bDenyClan() {
  if (!panelClanInfo->clan()) return;
  Start(Get<ClanInvitations>()->Reject(panelClanInfo->clan()->id));
  panelClanInfo->Close();
}
