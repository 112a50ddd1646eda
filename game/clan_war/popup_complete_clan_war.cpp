#include "game/clan_war/popup_complete_clan_war.h"

#include <algorithm>

#include "engine/object/messages.h"
#include "engine/time/time.h"
#include "game/clan_war/war_tables.h"
#include "game/frame/game_context.h"
#include "game/frame/sound_manager.h"
#include "game/locale/script_localization.h"
#include "game/net/event_name.h"
#include "game/net/pvp_util.h"
#include "game/popups/back_key.h"
#include "game/popups/loading_scene_manager.h"
#include "game/popups/order.h"
#include "game/state/cache_pvp.h"
#include "game/state/purse.h"
#include "game/state/save_together.h"

COMPONENT(PopupCompleteClanWar)

void PopupCompleteClanWar::OnCreated() {
  Time::SetScale(1);
  GameContext::isInGameCampaign = false;  // so that the server hears of the gold
  isBoss_ = GameContext::modeGamePlay == GameContext::ModeGamePlay::ClanWarBoss;
  if (isScene) object().Add<BackKey>()->otherwise = [this] { ButtonBack(); };
}

void PopupCompleteClanWar::OnEnabled() {
  const bool isWon = CachePvp::winCollection;
  SoundManager::StopMainBG();
  SoundManager::StopMain2BG();
  isWon ? SoundManager::PlayGameWinPopup() : SoundManager::SoundGameLose();
  ShowOutcome(isWon);
  if (isWon) RecordVictory();
  RefreshInfo();
  Messages::Listen(EventName::ClanWar::ClanWarGetInfo, WhileEnabled(this), [this] {
    if (IsAboutFight(WarDay())) RefreshInfo();
  });
  if (isBoss_) {
    GrantGoldOfBoss();
    Start(AskWhatIsLeft());
  } else if (isWon && CachePvp::levelChoose > 0) {  // 0: the account has changed since the start
    KeepRunning(ReportLevel({.level = CachePvp::levelChoose, .airCraft = CachePvp::airCraftChoose}, this));
  }
}

// The record of a later day of the war still has the boss of this one.
bool PopupCompleteClanWar::IsAboutFight(const WarDay& now) const {
  return now == day_ || (isBoss_ && now.week == day_.week && now.phase == day_.phase);
}

void PopupCompleteClanWar::ShowOutcome(bool isWon) {
  constexpr Colour kWon = Colour::Hex(0xffd25a), kLost = Colour::Hex(0xff8aa8);
  title->SetTerm(isWon ? ScriptTerms::complete : ScriptTerms::fail);
  title->SetColour(isWon ? kWon : kLost);
  frame->SetPicture(isWon ? "ui_popup" : "ui_popup_lost");
  victory->SetActive(isWon);
}

// Until the server's next record says the same.
void PopupCompleteClanWar::RecordVictory() {
  if (!CachePvp::clanwarInfo || !CachePvp::clanwarInfo->info) return;
  ClanWarInfo& war = *CachePvp::clanwarInfo->info;
  auto add = [](std::vector<int32_t>& list, int32_t value) {
    if (!std::ranges::count(list, value)) list.push_back(value);
  };
  add(war.airCraftUsed, CachePvp::airCraftChoose);
  if (!isBoss_) return add(war.levelCompleted, CachePvp::levelChoose);
  const size_t boss = size_t(day_.round) - 1;
  if (boss < std::min(war.listBossHps.size(), war.listBossDamage.size()))
    war.listBossDamage[boss] = war.listBossHps[boss];
}

void PopupCompleteClanWar::RefreshInfo() {
  panelCollection->SetActive(!isBoss_);
  panelWarDay->SetActive(isBoss_);
  isBoss_ ? ShowBoss() : ShowLevel();
  ships->ShowUsed();
  const bool isAnyUsed = ships->object().child(0)->active();
  usedTitle->SetActive(isAnyUsed);
  // Without ships to show, the button takes their place.
  back->SetLocalPosition({0, ships->object().localPosition().y - (isAnyUsed ? 130 : 0)});
  frame->SetSize({frame->width(), 92 - back->localPosition().y});
}

void PopupCompleteClanWar::ShowReward(const std::string& gold, int32_t medal, const std::string& rune, int32_t runes) {
  const std::string amounts[] = {gold, std::to_string(medal), std::to_string(runes)};
  for (size_t i = 0; i < std::size(amounts); ++i) {
    rewards[i]->SetActive(i < 2 || !isBoss_);
    rewardLabels[i]->SetText(amounts[i]);
  }
  if (const RuneRow* row = RuneRow::Of(rune)) runePicture->SetPicture(row->ItemPicture());
}

// ---- a collection level

void PopupCompleteClanWar::ShowLevel() {
  lDetail->SetTerm(ScriptTerms::title_level_detail);
  for (size_t i = 0; i < ticks.size(); ++i) ticks[i]->SetActive(WarRecord::IsCompleted(int32_t(i) + 1));
  const int32_t completed = int32_t(CurrentClanWar().levelCompleted.size());
  const CollectionDayReward* reward = WarRecord::RewardOf(std::max(completed, 1));
  // A lost level shows what the last won one has brought.
  earned->SetAlpha(CachePvp::winCollection ? 1 : 0.4f);
  earned->object().SetActive(reward);
  if (reward) ShowReward(std::to_string(reward->gold), reward->medal, reward->rune, reward->runeAmount);
}

// The report waits for the line, also when the player has left this screen. It is repeated only if the line broke
// before the server had answered, so that a level is never paid twice. The answer may come with the next connection.
Routine PopupCompleteClanWar::ReportLevel(CSClanWarLevelComplete report, Ref<PopupCompleteClanWar> screen) {
  using Reply = SCClanWarLevelComplete;
  constexpr double kForever = std::numeric_limits<double>::infinity();
  constexpr Refusal kRefusals[] = {{Reply::SEASON_ENDED, ScriptTerms::msg_error_season_not_going},
                                   {Reply::CLAN_NOT_JOINED_WEEK, ScriptTerms::msg_error_clan_not_joined},
                                   {Reply::WEEK_NOT_GOING_ON, ScriptTerms::msg_error_week_not_going_on},
                                   {Reply::PHASE_ENDED, ScriptTerms::msg_error_phase_end},
                                   {Reply::MEMBER_NOT_JOINED_OR_KICKED, ScriptTerms::msg_error_member_leave_or_kick},
                                   kNoOther};
  auto pay = [screen](const Reply& reply) {
    constexpr const char* kWhy = "complete clanwar";
    SaveTogether([&] { Purse::Add(Purse::Gold, std::max(reply.gold, 0), kWhy, kWhy); }, ServerUpdates::Dropped);
    PvpUtil::SendUpdatePlayer("complete clan war", "complete clan war");
    if (screen) screen->ShowReward(GameContext::FormatNumber(reply.gold), reply.medal, reply.rune, 1);
  };
  auto isAnswered = std::make_shared<bool>(false);  // maybe while this waits for the log-in
  auto isMine = [isAnswered](const Reply&) { return *isAnswered = true; };
  while (!*isAnswered &&
         co_await Order(report, pay, kRefusals, kShortToast).If(isMine).Within(kForever) == Decision::None) {
    // The report of another level still waits for its answer, or the line is lost.
    if (!co_await Answer<Reply>().Within(kForever).OrTell("")) co_await NextLogin();
  }
}

// ---- a boss

void PopupCompleteClanWar::ShowBoss() {
  lDetail->SetText(ScriptLocalization::title_round() + ' ' + std::to_string(day_.round));
  const int32_t damage = CachePvp::damageAmount;
  // The rune adds a tenth.
  const int32_t base = int32_t(int64_t(damage) * 10 / 11);
  lScore->SetText(CachePvp::isUseRuneClanWar
                      ? std::to_string(base) + "[55ff00]+" + std::to_string(damage - base) + "[-]"
                      : GameContext::FormatNumber(damage));
  boss->Show(WarRecord::BossOf(day_.round));
  const auto& fight = CachePvp::clanWarStartKillBoss;
  const bool isPaid = fight && fight->reward;
  earned->object().SetActive(isPaid);
  if (isPaid) ShowReward(std::to_string(fight->reward->gold), fight->reward->medal, "", 0);
}

// The line may have broken during the fight.
Routine PopupCompleteClanWar::AskWhatIsLeft() {
  for (;; co_await NextLogin()) {
    if (NetManager::IsOnline()) CSClanWarInfo{}.Send();
  }
}

// Also for a lost fight.
void PopupCompleteClanWar::GrantGoldOfBoss() {
  constexpr const char* kWhy = "complete boss";
  const auto& fight = CachePvp::clanWarStartKillBoss;
  if (fight && fight->reward) Purse::Add(Purse::Gold, std::max(fight->reward->gold, 0), kWhy, kWhy);
}

void PopupCompleteClanWar::ButtonBack() {
  SoundManager::PlayClickButton();
  LoadingSceneManager::Instance()->LoadSceneHomeUI("Home");
}
