#include "game/clan_war/war_log.h"

#include <numeric>

#include "engine/locale/texts.h"
#include "engine/object/messages.h"
#include "engine/time/calendar.h"
#include "game/clan_war/day_collection.h"
#include "game/clan_war/war_tables.h"
#include "game/frame/game_context.h"
#include "game/frame/sound_manager.h"
#include "game/locale/filled.h"
#include "game/locale/script_localization.h"
#include "game/net/event_name.h"
#include "game/popups/popup_manager.h"
#include "game/state/cache_pvp.h"

COMPONENT(PopupLogClanWar)
COMPONENT(InfiniteListLogClanWar)
COMPONENT(InfiniteItemLogClanWar)
COMPONENT(PopupRuleClanWar)

std::string WarLogLine(const ClanWarDayMemberLog& entry, bool isFull) {
  const std::string words = "[4dc4bd]", who = entry.clanId == CachePvp::clanId ? "[fff600]" : "[ffffff]";
  std::string time = isFull ? Label::Literal('[' + DateTime::From1970(entry.time).Text("HH:mm:ss") + "] ") : "";
  std::string clan = isFull ? Label::Literal('[' + entry.clanName + "] ") : "";
  std::string text =
      Filled(ScriptLocalization::msg_has_deal(), "value", "[-]" + GameContext::FormatNumber(entry.damage) + words);
  text = words + Filled(text, "name", time + "[-]" + who + clan + Label::Literal(entry.name) + "[-]" + words) + "[-]";
  const RuneRow* rune = isFull ? RuneRow::Of(entry.rune) : nullptr;
  if (rune) text += ' ' + ScriptLocalization::title_with() + " [00ccff]" + Texts::Get(rune->title) + "[-]";
  return text;
}

// ---- the live log

// The day's screen stops asking while the full log is open.
void PopupManager::HideLogClanWarPopup() {
  Hide("log_clan_war");
  if (Ref<DayCollection> day = DayCollection::Instance()) day->GetLiveInfo();
}

void PopupLogClanWar::OnEnabled() {
  using namespace EventName::ClanWar;
  day_ = {};
  std::string total = Filled(ScriptLocalization::label_total(), "numer", "");
  for (std::string_view end : {" ", ":", "：", " "}) {
    while (total.ends_with(end)) total.resize(total.size() - end.size());
  }
  lTotal->SetText(total);
  boss->Show(WarRecord::BossNow());
  for (const Ref<SceneObject>& team : teams) team->SetActive(false);
  Messages::Listen(ClanwarLiveInfo, WhileEnabled(this), &PopupLogClanWar::OnClanwarLiveInfo);
  Messages::Listen(ClanWarGetInfo, WhileEnabled(this), [this] {
    if (day_ != WarDay()) PopupManager::Instance()->HideLogClanWarPopup();
  });
  Start(PollLiveInfo(CSClanWarGetLiveInfo::FULL_LOG));
}

Routine PollLiveInfo(int32_t type) {
  constexpr double kPause = 5;
  for (;; co_await RealSeconds(kPause)) CSClanWarGetLiveInfo{.type = type}.Send();
}

void PopupLogClanWar::OnClanwarLiveInfo(const SCClanWarGetLiveInfo& news) {
  for (size_t i = 0; i < teams.size() && i < news.clanWarTeamInfos.size(); ++i) {
    const ClanWarTeamInfo& team = news.clanWarTeamInfos[i];
    SceneObject& row = *teams[i];
    row.SetActive(true);
    ShowWarClan(row, team.avatar, team.clanName, team.clanId == CachePvp::clanId);
    row.FindPart<Label>("glory")->SetText(GameContext::FormatNumber(team.glory));
    for (size_t round = 0; round < WarRecord::kRounds; ++round) {
      const int32_t points = round < team.points.size() ? team.points[round] : 0;
      row.FindPart<Label>("round" + std::to_string(round + 1))->SetText(std::to_string(points));
    }
    row.FindPart<Label>("total")->SetText(std::to_string(std::accumulate(team.points.begin(), team.points.end(), 0)));
  }
  boss->ShowLeft({.hitPoints = news.totalBossHp, .damage = news.totalBossDamage});
}

void PopupLogClanWar::ButtonBack() {
  SoundManager::PlayClickButton();
  PopupManager::Instance()->HideLogClanWarPopup();
}

void InfiniteListLogClanWar::OnEnabled() {
  InitTableView({});
  Messages::Listen(EventName::ClanWar::ClanwarLiveInfo, WhileEnabled(this), &InfiniteListLogClanWar::OnClanwarLiveInfo);
}

// A late answer to the day's screen has only the newest lines, so the older ones are taken anew, too.
void InfiniteListLogClanWar::OnClanwarLiveInfo(const SCClanWarGetLiveInfo& news) {
  if (news.logs.size() <= originalData.size()) return;
  if (originalData.empty()) return InitTableView(news.logs);
  PutInFront({news.logs.begin(), news.logs.end() - std::ptrdiff_t(originalData.size())});
  originalData = news.logs;
  Refill();
}

// ---- the rules

void PopupRuleClanWar::OnEnabled() {
  constexpr std::pair<const char*, const char*> kColours[] = {{"purple", "[b228f9]"}, {"blue", "[1d97ff]"},
                                                              {"red", "[cb3b3c]"},    {"yellow", "[efc623]"},
                                                              {"green", "[6cc22c]"},  {"orange", "[e06216]"}};
  auto coloured = [&](std::string text) {
    for (const auto& [name, colour] : kColours)
      text = Filled(Filled(text, std::string("end_") + name, "[-]"), name, colour);
    return text;
  };
  lCollection2->SetText(coloured(ScriptLocalization::msg_collection_day_2()));
  lWarDay3->SetText(coloured(ScriptLocalization::msg_war_day_3()));
  lWarDay4->SetText(coloured(ScriptLocalization::msg_war_day_4()));
}

void PopupRuleClanWar::ButtonBack() {
  SoundManager::PlayClickButton();
  PopupManager::Instance()->HideRuleClanWarPopup();
}
