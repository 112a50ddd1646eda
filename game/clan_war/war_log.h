#pragma once
#include "game/clan_war/war_widgets.h"
#include "game/lists/record_list.h"

// A fight as a line of text: "Ace dealt 1.200 damage". The full line also has the time, the clan and the rune.
std::string WarLogLine(const ClanWarDayMemberLog& entry, bool isFull);

// Asks for the news of the day every few seconds: a type of CSClanWarGetLiveInfo.
Routine PollLiveInfo(int32_t type);

// The live log of a war day: the scores of the three clans, the boss, and every fight.
class PopupLogClanWar : public Behaviour {
 public:
  void ButtonBack();

  void OnEnabled() override;

 private:
  void OnClanwarLiveInfo(const SCClanWarGetLiveInfo& news);

  WarDay day_;

  Ref<Label> lTotal;
  std::vector<Ref<SceneObject>> teams;
  Ref<BossBar> boss;

  FIELDS(lTotal, teams, boss)
  OPERATIONS(ButtonBack)
};

// The fights of the day, the newest first. New ones are told from old ones by their number alone.
class InfiniteListLogClanWar : public ListOf<ClanWarDayMemberLog> {
 public:
  void OnEnabled() override;
  std::string KeyOf(const ClanWarDayMemberLog& entry) const override { return entry.code + std::to_string(entry.time); }

 private:
  void OnClanwarLiveInfo(const SCClanWarGetLiveInfo& news);
};

class InfiniteItemLogClanWar : public RowOf<ClanWarDayMemberLog> {
 public:
  void SetData(const ClanWarDayMemberLog& entry) override { lLog->SetText(WarLogLine(entry, true)); }

 private:
  Ref<Label> lLog;

  FIELDS(lLog)
};

// Explains the war.
class PopupRuleClanWar : public Behaviour {
 public:
  void ButtonBack();

  void OnEnabled() override;

 private:
  Ref<Label> lCollection2, lWarDay3, lWarDay4;

  FIELDS(lCollection2, lWarDay3, lWarDay4)
  OPERATIONS(ButtonBack)
};
