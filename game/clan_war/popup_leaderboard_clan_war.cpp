#include "game/clan_war/popup_leaderboard_clan_war.h"

#include "engine/object/messages.h"
#include "game/frame/game_context.h"
#include "game/frame/sound_manager.h"
#include "game/locale/script_localization.h"
#include "game/net/event_name.h"
#include "game/popups/ask.h"
#include "game/popups/popup_manager.h"
#include "game/social/leaderboard_lists.h"
#include "game/state/cache_pvp.h"

COMPONENT(PopupLeaderboardClanWar)
COMPONENT(SendListenerManagerClanWar)
COMPONENT(InfiniteListLocalClanWar)
COMPONENT(InfiniteListWorldClanWar)
COMPONENT(InfiniteItemLocalClanWar)

using namespace EventName::LoadLeaderboard;

// ---- the popup. It always opens with the local tab.

void PopupManager::ShowLeaderboardClanWarPopup() {
  Show("leaderboard_clan_war");
  Messages::Send(LoadLocalRankClanWar);
}

void PopupLeaderboardClanWar::OnCreated() {
  Messages::Listen(LoadWorldRankClanWar, this, [this] { ShowTab(RankTab::World); });
  Messages::Listen(LoadLocalRankClanWar, this, [this] { ShowTab(RankTab::Local); });
}

void PopupLeaderboardClanWar::Choose(RankTab tab) {
  if (tab == tab_) return;
  SoundManager::PlayClickButton();
  Messages::Send(tab == RankTab::World ? LoadWorldRankClanWar : LoadLocalRankClanWar);
}

void PopupLeaderboardClanWar::ShowTab(RankTab tab) {
  tab_ = tab;
  const bool isWorld = tab == RankTab::World;
  sBtnWorld->SetPicture(isWorld ? SELECTED_SPRITE_NAME : UNSELECTED_SPRITE_NAME);
  sBtnLocal->SetPicture(isWorld ? UNSELECTED_SPRITE_NAME : SELECTED_SPRITE_NAME);
  scrollWorld->SetActive(isWorld);
  scrollLocal->SetActive(!isWorld);
}

void PopupLeaderboardClanWar::OnClickClosePopup() {
  SoundManager::PlayClickButton();
  if (panelClanInfo->object().active()) return panelClanInfo->Close();
  PopupManager::Instance()->HideLeaderboardClanWar();
}

bool PopupLeaderboardClanWar::OnBack() {
  OnClickClosePopup();
  return true;
}

// ---- answers

void SendListenerManagerClanWar::OnCreated() {
  Messages::Listen(LoadWorldRankClanWar, this, [this] { Load(RankTab::World); });
  Messages::Listen(LoadLocalRankClanWar, this, [this] { Load(RankTab::Local); });
  Messages::Listen(LoadedWorldRankClanWar, this, [this] { filled_.insert(RankTab::World); });
  Messages::Listen(LoadedLocalRankClanWar, this, [this] { filled_.insert(RankTab::Local); });
}

void SendListenerManagerClanWar::Load(RankTab tab) {
  StopRoutines();  // of the other tab
  ReloadClock& clock = PopupManager::Instance()->Clock(ReloadClocks::ClanWar, tab);
  if (filled_.contains(tab) && !clock.IsDue()) {
    const auto& shown = tab == RankTab::World ? LoadedCacheWorldRankClanWar : LoadedCacheLocalRankClanWar;
    return Messages::Send(shown, SCClanWarRanking());
  }
  clock.Reset();
  Start(AskServer(tab));
}

Routine SendListenerManagerClanWar::AskServer(RankTab tab) {
  const int32_t type = tab == RankTab::World ? CSClanWarRanking::WORLD : CSClanWarRanking::LOCAL;
  for (;; co_await NextLogin()) {
    auto mark = ShowLoading(loading);
    auto isMine = [type](const SCClanWarRanking& reply) { return reply.type == type || reply.status != reply.SUCCESS; };
    auto reply = co_await Ask<SCClanWarRanking>(CSClanWarRanking{.type = type}, isMine);
    if (!reply) continue;
    Refused(*reply);
    co_return;
  }
}

// ---- the lists

void InfiniteListLocalClanWar::OnCreated() {
  ListOf::OnCreated();
  Messages::Listen(LoadedLocalRankClanWar, this, [this](const SCClanWarRanking& reply) { InitTableView(reply.clans); });
  Messages::Listen(LoadedCacheLocalRankClanWar, this, [this] { RefreshTableView(); });
}

void InfiniteListWorldClanWar::OnCreated() {
  ListOf::OnCreated();
  Messages::Listen(LoadedWorldRankClanWar, this, [this](const SCClanWarRanking& reply) { InitTableView(reply.clans); });
  Messages::Listen(LoadedCacheWorldRankClanWar, this, [this] { RefreshTableView(); });
}

void InfiniteItemLocalClanWar::SetData(const ClanInfo& clan) {
  const ClanWarLevelInfo league = clan.clanWarLevelInfo.value_or(ClanWarLevelInfo());
  Get<ClanCard>()->Show(clan);
  ShowAsOwn(clan.id == CachePvp::clanId);
  ShowPlace(itemDataIndex + 1, *lId, *sBigFrame, *light);
  lTrophy->SetText(GameContext::FormatNumber(league.trophy));
  badge->Show(league.code, league.name);
}

void InfiniteItemLocalClanWar::HandleClick() {
  SoundManager::PlayClickButton();
  PopupManager::Instance()->FindPopup<PopupLeaderboardClanWar>("leaderboard_clan_war")->ShowClanInfo(record().id);
}
