#pragma once
#include "engine/time/calendar.h"
#include "game/clan_war/war_clan_panel.h"
#include "game/clan_war/war_widgets.h"

// The screen of a day while the clan fights. On the first two days the player collects runes in three levels; on the
// other three, three clans wear down a boss. It is built anew each time it is shown, and then follows the live news.
class DayCollection : public Behaviour {
 public:
  // Missing before the clan screen was first shown.
  static Ref<DayCollection> Instance();

  void ShowLevel(int32_t level);  // of collecting, from 1
  void ShowRound(int32_t round);
  void ButtonLeftLevelDetail() { ShowRound(currentRound - 1); }
  void ButtonRightLevelDetail() { ShowRound(currentRound + 1); }
  void ButtonAmory();
  void ButtonFight();
  void ButtonShowLog();
  void ShowClan(int32_t place);  // of the three, from 0
  void CloseWelcome() { bgWelcome->SetActive(false); }

  // Asks for the live news every few seconds, until the screen closes or the full log opens.
  void GetLiveInfo();
  // Closes the welcome or the card of a clan. Returns false if neither is open.
  bool CloseInnermost();

  void OnEnabled() override;
  void OnDisabled() override;

 private:
  void ShowWelcomeDay(int32_t day);
  void RefreshCurrentDay(int32_t day);
  void ShowRank();
  void ShowCollection();
  void ShowWar();
  void ShowReward(int32_t level);
  void ShowTeams();
  void ShowLog(const std::vector<ClanWarDayMemberLog>& logs);
  void SetCanFight(bool canFight);
  void OnLiveInfo(const SCClanWarGetLiveInfo& news);
  void ShowTimeLeft();

  int32_t currentRound = 1;
  RoutineHandle poll_, dayEnd_, roundStart_;
  DateTime dayEnds_;
  WarRecord::Boss bossNow_;  // follows the live news, which the record doesn't

  // The strip of days, the welcome, and the clan's league.
  std::vector<Ref<UISprite>> listSpriteDay;
  Ref<SceneObject> bgWelcome;
  Ref<Label> lWelcomeDay, lWelcomeAction, lWelcomeWords, lTitleCollection, lEndIn, lRank, lScore, lParticipation;
  Ref<LeagueBadge> badge;
  // Collecting.
  Ref<SceneObject> gChooseLevel, gReward;
  std::vector<Ref<UISprite>> levels, listSpriteReward;
  std::vector<Ref<Label>> listLabelReward;
  std::vector<Ref<SceneObject>> listLockReward;
  Ref<Label> lRecommendLevel;
  // The war.
  Ref<SceneObject> gWar, gButtonLeft, gButtonRight, gRankTeam, gNextRound;
  Ref<Label> lLevelDetail, lRoundStartValue;
  Ref<BossBar> boss;
  std::vector<Ref<SceneObject>> teams;
  std::vector<Ref<Label>> listLogLabel;
  Ref<SceneObject> lCompleteLevel;  // in place of the log's lines

  Ref<SceneObject> buttonFightActive, buttonFightDeactive;
  Ref<WarClanPanel> warClanInfo;

  FIELDS(listSpriteDay, bgWelcome, lWelcomeDay, lWelcomeAction, lWelcomeWords, lTitleCollection, lEndIn, lRank, lScore,
         lParticipation, badge, gChooseLevel, gReward, levels, listSpriteReward, listLabelReward, listLockReward,
         lRecommendLevel, gWar, gButtonLeft, gButtonRight, gRankTeam, gNextRound, lLevelDetail, lRoundStartValue, boss,
         teams, listLogLabel, lCompleteLevel, buttonFightActive, buttonFightDeactive, warClanInfo)
  OPERATIONS(ShowLevel, ButtonLeftLevelDetail, ButtonRightLevelDetail, ButtonAmory, ButtonFight, ButtonShowLog,
             ShowClan, CloseWelcome)
};
