#include "game/clan_war/day_collection.h"

#include <algorithm>

#include "engine/object/messages.h"
#include "game/clan_war/war_log.h"
#include "game/clan_war/war_tables.h"
#include "game/frame/countdown.h"
#include "game/frame/game_context.h"
#include "game/frame/sound_manager.h"
#include "game/locale/filled.h"
#include "game/locale/script_localization.h"
#include "game/net/event_name.h"
#include "game/popups/popup_manager.h"
#include "game/state/cache_pvp.h"

COMPONENT(DayCollection)

Ref<DayCollection> DayCollection::Instance() { return PopupManager::Instance()->FindPopup<DayCollection>("clan"); }

void DayCollection::OnEnabled() {
  const int32_t day = WarRecord::Day();
  bgWelcome->SetActive(false);
  warClanInfo->Close();
  if (!std::exchange(CachePvp::isWelcome, true)) ShowWelcomeDay(day);
  RefreshCurrentDay(day);
  ShowRank();
  ShowTimeLeft();
  Messages::Listen(EventName::ClanWar::ClanWarGetInfo, WhileEnabled(this), &DayCollection::ShowTimeLeft);
  const bool isWar = WarRecord::IsWarDay();
  for (const Ref<SceneObject>& part : {gChooseLevel, gReward}) part->SetActive(!isWar);
  gWar->SetActive(isWar);
  isWar ? ShowWar() : ShowCollection();
}

void DayCollection::OnDisabled() { CloseWelcome(); }

// ---- the head

static std::string NameOfDay(int32_t day) {
  std::string word = ScriptLocalization::day_dailyLogin();
  return Filled(word, "number_day", std::to_string(day));
}

static std::string KindOfDay(int32_t day) {
  return day > 2 ? ScriptLocalization::title_war_day() : ScriptLocalization::title_collection();
}

void DayCollection::ShowWelcomeDay(int32_t day) {
  bgWelcome->SetActive(true);
  lWelcomeDay->SetText(NameOfDay(day));
  lWelcomeAction->SetText(KindOfDay(day));
  lWelcomeWords->SetTerm(day > 2 ? ScriptTerms::msg_war_day_1 : ScriptTerms::msg_collection_day_1);
}

void DayCollection::RefreshCurrentDay(int32_t day) {
  constexpr Colour kNow = Colour::Hex(0x2a1500), kOther = Colour::Hex(0x93a7cf);
  for (int32_t i = 0; i < int32_t(listSpriteDay.size()); ++i) {
    const Ref<UISprite>& mark = listSpriteDay[size_t(i)];
    const int32_t each = i + 1;
    mark->SetPicture(each < day ? "ClanWar_yesterday" : each == day ? "ClanWar_today" : "ClanWar_nextsday");
    Ref<Label> words = mark->object().FindPart<Label>("words");
    words->SetText(NameOfDay(each));
    words->SetColour(each == day ? kNow : kOther);
    mark->object().FindBelow("accept")->SetActive(each < day);
  }
  lTitleCollection->SetText(NameOfDay(day) + ": " + KindOfDay(day));
}

void DayCollection::ShowRank() {
  const ClanWarInfo& war = CurrentClanWar();
  badge->Show(war.levelCode, war.levelName);
  lRank->SetText(LeagueRow::Name(war.levelCode, war.levelName));
  lScore->SetText(GameContext::FormatNumber(war.trophy));
  lParticipation->SetText(std::to_string(war.totalMember) + "/60");
}

void DayCollection::ShowTimeLeft() {
  dayEnds_ = EndOf(CurrentClanWar().timeToEndRound);
  dayEnd_.Stop();
  dayEnd_ = Start(CountDown(dayEnds_, [this](Interval left) {
    lEndIn->SetText(Filled(ScriptLocalization::end_in(), "time", ClockText(left)));
  }));
}

void DayCollection::SetCanFight(bool canFight) {
  buttonFightActive->SetActive(canFight);
  buttonFightDeactive->SetActive(!canFight);
}

// ---- collecting

void DayCollection::ShowCollection() { ShowLevel(WarRecord::LastLevel() + 1); }

void DayCollection::ShowLevel(int32_t level) {
  constexpr int32_t kRecommended = 60;  // for the first level; as much more for each further one
  level = std::clamp(level, 1, WarRecord::kLevels);
  const int32_t last = WarRecord::LastLevel();
  for (int32_t i = 0; i < int32_t(levels.size()); ++i) {
    const Ref<UISprite>& button = levels[size_t(i)];
    button->SetPicture(i + 1 == level ? "ui_cell_chosen" : i + 1 <= last ? "ui_cell_done" : "ui_cell_owned");
    button->object().FindBelow("done")->SetActive(i + 1 <= last);
  }
  CachePvp::levelChoose = level;
  SetCanFight(level == last + 1);
  lRecommendLevel->SetText(ScriptLocalization::title_recommend_aircraft() + ": [e2dc46]" +
                           std::to_string(kRecommended * level) + "[-]");
  ShowReward(level);
}

void DayCollection::ShowReward(int32_t level) {
  const CollectionDayReward* reward = WarRecord::RewardOf(level);
  gReward->SetActive(reward);
  if (!reward) return;
  listLabelReward[0]->SetText(std::to_string(reward->gold));
  listLabelReward[1]->SetText(std::to_string(reward->medal));
  listLabelReward[2]->SetText("1");
  if (const RuneRow* rune = RuneRow::Of(reward->rune)) listSpriteReward[2]->SetPicture(rune->ItemPicture());
  for (const Ref<SceneObject>& mark : listLockReward) mark->SetActive(WarRecord::IsCompleted(level));
}

// ---- the war

void DayCollection::ShowWar() {
  bossNow_ = WarRecord::BossNow();
  ShowRound(CurrentClanWar().round);
  SetCanFight(bossNow_.CanBeFought());
  ShowLog({});
  Messages::Listen(EventName::ClanWar::ClanwarLiveInfo, WhileEnabled(this), &DayCollection::OnLiveInfo);
  if (!PopupManager::Instance()->IsLogClanWarPopupActive()) GetLiveInfo();
}

void DayCollection::ShowRound(int32_t round) {
  currentRound = std::clamp(round, 1, WarRecord::kRounds);
  lLevelDetail->SetText(ScriptLocalization::title_round() + ' ' + std::to_string(currentRound));
  gButtonLeft->SetActive(currentRound > 1);
  gButtonRight->SetActive(currentRound < WarRecord::kRounds);
  const ClanWarInfo& war = CurrentClanWar();
  const bool isComing = currentRound > war.round;
  gRankTeam->SetActive(!isComing);
  gNextRound->SetActive(isComing);
  const WarRecord::Boss each = currentRound == war.round ? bossNow_ : WarRecord::BossOf(currentRound);
  isComing ? boss->ShowComing(each) : boss->Show(each);
  boss->SetPast(currentRound < war.round);
  ShowTeams();
  roundStart_.Stop();
  if (!isComing) return;
  // Each later round is a day long.
  roundStart_ = Start(CountDown(dayEnds_ + Interval::Days(currentRound - 1 - war.round),
                                [this](Interval left) { lRoundStartValue->SetText(ClockText(left)); }));
}

void DayCollection::ShowTeams() {
  const std::vector<ClanWarTeamInfo>& infos = CurrentClanWar().clanWarTeamInfos;
  int64_t most = 1;
  for (const ClanWarTeamInfo& team : infos) most = std::max(most, WarRecord::DamageOf(team, currentRound));
  for (size_t i = 0; i < teams.size(); ++i) {
    SceneObject& card = *teams[i];
    card.SetActive(i < infos.size());
    if (i >= infos.size()) continue;
    const ClanWarTeamInfo& team = infos[i];
    ShowWarClan(card, team.avatar, team.clanName, team.clanId == CachePvp::clanId);
    const int64_t damage = WarRecord::DamageOf(team, currentRound);
    card.FindPart<Label>("damage")->SetText(std::to_string(damage));
    card.FindPart<UISprite>("share")->SetFill(float(double(damage) / double(most)));
    std::string points;
    for (int32_t point : team.points) points += (points.empty() ? "" : "/") + std::to_string(point);
    card.FindPart<Label>("points")->SetText(points);
  }
}

void DayCollection::ShowClan(int32_t place) {
  const ClanWarInfo& war = CurrentClanWar();
  if (place < 0 || size_t(place) >= war.clanWarTeamInfos.size()) return;
  SoundManager::PlayClickButton();
  warClanInfo->Load({.clanId = war.clanWarTeamInfos[size_t(place)].clanId,
                     .seasonId = war.seasonId,
                     .weekId = war.weekId,
                     .weekIndex = war.weekIndex,
                     .weekFightId = war.weekFightId});
}

// ---- live news

void DayCollection::GetLiveInfo() {
  poll_.Stop();
  if (object().activeInTree() && WarRecord::IsWarDay()) poll_ = Start(PollLiveInfo(CSClanWarGetLiveInfo::SHORT_LOG));
}

// A long log is one that the full log has asked for.
void DayCollection::ShowLog(const std::vector<ClanWarDayMemberLog>& logs) {
  const size_t lines = logs.size() <= listLogLabel.size() ? logs.size() : 0;
  for (size_t i = 0; i < listLogLabel.size(); ++i) {
    listLogLabel[i]->object().SetActive(i < lines);
    if (i < lines) listLogLabel[i]->SetText(WarLogLine(logs[i], false));
  }
  lCompleteLevel->SetActive(lines == 0);
}

void DayCollection::OnLiveInfo(const SCClanWarGetLiveInfo& news) {
  bossNow_.hitPoints = news.totalBossHp;
  bossNow_.damage = news.totalBossDamage;
  ShowLog(news.logs);
  ShowTeams();
  SetCanFight(bossNow_.CanBeFought());
  if (currentRound == CurrentClanWar().round) boss->ShowLeft(bossNow_);
}

// ---- buttons

void DayCollection::ButtonAmory() {
  SoundManager::PlayShowPopup();
  PopupManager::Instance()->ShowArmoryPopup();
}

void DayCollection::ButtonFight() {
  SoundManager::PlayShowPopup();
  PopupManager::Instance()->ShowSelectLevelClanWarPopup();
}

void DayCollection::ButtonShowLog() {
  SoundManager::PlayShowPopup();
  poll_.Stop();
  PopupManager::Instance()->ShowLogClanWarPopup();
}

bool DayCollection::CloseInnermost() {
  if (!object().activeInTree()) return false;
  for (const Ref<SceneObject>& part : {bgWelcome, Ref<SceneObject>(&warClanInfo->object())}) {
    if (part->active()) return part->SetActive(false), true;
  }
  return false;
}
