#include "game/clan_war/popup_history_clan_war.h"

#include "engine/object/messages.h"
#include "engine/time/calendar.h"
#include "game/frame/game_context.h"
#include "game/frame/sound_manager.h"
#include "game/net/event_name.h"
#include "game/popups/popup_manager.h"
#include "game/state/cache_pvp.h"

COMPONENT(PopupHistoryClanWar)

void PopupHistoryClanWar::OnEnabled() {
  history.clear();
  lNoRecord->SetActive(false);
  warClanInfo->Close();
  for (const Ref<SceneObject>& row : listLog) row->SetActive(false);
  Messages::Listen(EventName::ClanWar::ClanwarHistory, WhileEnabled(this), &PopupHistoryClanWar::OnClanwarHistory);
  Start(Load());
}

Routine PopupHistoryClanWar::Load() {
  for (;; co_await NextLogin()) {
    auto mark = ShowLoading(loading);
    co_await Ask<SCClanWarHistory>(CSClanWarHistory{});
    lNoRecord->SetActive(history.empty());
  }
}

void PopupHistoryClanWar::OnClanwarHistory(const SCClanWarHistory& reply) {
  history = reply.history;
  lNoRecord->SetActive(history.empty());
  for (size_t i = 0; i < listLog.size(); ++i) {
    listLog[i]->SetActive(i < history.size());
    if (i < history.size()) ShowWeek(*listLog[i], history[i]);
  }
}

void PopupHistoryClanWar::ShowWeek(SceneObject& row, const ClanWarHistoryInfo& week) {
  row.FindPart<Label>("date")->SetText(DateTime::From1970(week.time).Text("dd/MM/yyyy"));
  row.FindPart<LeagueBadge>("badge")->Show(week.levelCode, week.levelName);
  row.FindPart<Label>("trophies")
      ->SetText(GameContext::FormatNumber(week.levelTrophy) + (week.trophyReward < 0 ? " [ff7d9a](" : " [4df0ac](+") +
                std::to_string(week.trophyReward) + ")[-]");
  const ClanInfo own = CachePvp::clanInfo ? *CachePvp::clanInfo : ClanInfo();
  row.FindPart<UISprite>("ownAvatar")->SetPicture(ClanCard::EmblemOf(own.avatar));
  row.FindPart<Label>("ownName")->SetText(Label::Literal(own.name));
  const Ref<SceneObject> slots = row.FindBelow("clans");
  for (int i = 0; i < slots->childCount(); ++i) {
    SceneObject& slot = *slots->child(i);
    slot.SetActive(size_t(i) < week.teams.size());
    if (size_t(i) >= week.teams.size()) continue;
    const ClanWarWeekHistoryItem& clan = week.teams[size_t(i)];
    ShowWarClan(slot, clan.avatar, clan.name, clan.clanId == week.clanId);
    slot.FindPart<Label>("score")->SetText(GameContext::FormatNumber(clan.score));
    slot.FindPart<Label>("members")->SetText(std::to_string(clan.totalMember));
  }
}

void PopupHistoryClanWar::ShowClan(int32_t slot) {
  const size_t row = size_t(slot) / 3, place = size_t(slot) % 3;
  if (slot < 0 || row >= history.size() || place >= history[row].teams.size()) return;
  SoundManager::PlayClickButton();
  const ClanWarHistoryInfo& week = history[row];
  const ClanWarWeekHistoryItem& clan = week.teams[place];
  warClanInfo->Load({.clanId = clan.clanId,
                     .seasonId = week.seasonId,
                     .weekId = week.weekId,
                     .weekIndex = week.weekIndex,
                     .weekFightId = week.weekFightId,
                     .teamId = clan.teamId});
}

void PopupHistoryClanWar::ButtonBack() {
  SoundManager::PlayClickButton();
  if (warClanInfo->object().active()) return warClanInfo->Close();
  PopupManager::Instance()->HideHistoryClanWarPopup();
}

bool PopupHistoryClanWar::OnBack() {
  ButtonBack();
  return true;
}
