#include "game/rewards/quests/daily_quests.h"

#include <set>

#include "engine/data/random.h"
#include "game/ads/firebase_log_vexnor.h"
#include "game/events/event_missions.h"
#include "game/locale/script_localization.h"
#include "game/popups/level_gate.h"
#include "game/state/cache_game.h"
#include "game/state/cache_pvp.h"
#include "game/state/cache_remote_config.h"
#include "game/state/config_tables.h"
#include "game/state/get_card_in_box.h"
#include "game/state/save_together.h"
#include "game/state/today.h"
#include "game/state/vip_bonus_value.h"
#include "game/state/vuro_cache_game.h"

namespace {

using QuestKind = GameContext::TypeItemDailyQuest;

enum class QuestPool { Easy, Hard, None };

struct QuestRow {
  QuestKind kind;
  QuestPool pool;
  const char *icon, *term;

  std::string name() const { return EnumText(kind); }
  const DailyQuestConfig& config() const { return DailyQuestConfig::Get(name()); }
};

// Kinds in no pool are never drawn, since nothing counts the use of power-ups. They can still come with a saved game
// from the server.
constexpr auto kQuestRows = [] {
  using enum GameContext::TypeItemDailyQuest;
  using enum QuestPool;
  using Terms = ScriptTerms;
  return std::to_array<QuestRow>({
      {GetGoldEasy, Easy, "item_CoinGold", Terms::title_daily_quest_collect_gold},
      {GetGoldHard, Hard, "item_Coins3", Terms::title_daily_quest_collect_gold},
      {UseTimeSphereEasy, Easy, "item_ActiveSkill", Terms::title_daily_quest_use_activeskill},
      {UseTimeSphereHard, Hard, "item_ActiveSkill", Terms::title_daily_quest_use_activeskill},
      {KillBossEasy, Easy, "foe_tyrant", Terms::title_daily_quest_defeat_bosses},
      {KillBossHard, Hard, "foe_tyrant", Terms::title_daily_quest_defeat_bosses},
      {PassLevelEasy, Easy, "star_normal", Terms::title_daily_quest_complete_any_map},
      {PassLevelHard, Hard, "star_normal", Terms::title_daily_quest_complete_any_map},
      {KillEnemyEasy, Easy, "foe_mite", Terms::title_daily_quest_kill_enemies},
      {KillEnemyHard, Hard, "foe_mite", Terms::title_daily_quest_kill_enemies},
      {PlayEndlessEasy, Easy, "item_InfinityPack", Terms::title_daily_quest_play_endless},
      {PlayEndlessHard, Hard, "item_InfinityPack", Terms::title_daily_quest_play_endless},
      {LuckyWheelEasy, Easy, "item_Ticket", Terms::title_daily_quest_lucky_wheel},
      {LuckyWheelHard, Hard, "item_Ticket", Terms::title_daily_quest_lucky_wheel},
      {RateGame, Easy, "star_hard", Terms::title_daily_quest_rate_game},
      {UsePowerUpEasy, None, "item_PowerUp", Terms::title_daily_quest_use_power_up},
      {UsePowerUpHard, None, "item_PowerUp", Terms::title_daily_quest_use_power_up},
      {PlayPvpEasy, Easy, "medal_silver", Terms::title_daily_quest_play_pvp},
      {PlayPvpHard, Hard, "medal_silver", Terms::title_daily_quest_play_pvp},
      {WinPvpEasy, Easy, "medal_gold", Terms::title_daily_quest_win_pvp},
      {WinPvpHard, Hard, "medal_gold", Terms::title_daily_quest_win_pvp},
      {ShareFacebook, Easy, "portrait_sky", Terms::title_daily_quest_share_fb},
  });
}();

// Matches and the endless mode open with a level of the campaign. Only experienced players are asked to rate or share
// the game.
bool MayBeDrawn(QuestKind kind) {
  using enum QuestKind;
  if (kind == PlayEndlessEasy || kind == PlayEndlessHard)
    return LevelGate{GameContext::LEVEL_UNLOCK_ENDLESS_MODE}.IsOpen();
  if (kind == PlayPvpEasy || kind == PlayPvpHard || kind == WinPvpEasy || kind == WinPvpHard)
    return CachePvp::CanPlayPvp() == 1 &&
           CacheGame::GetMaxLevel(GameContext::DIFFICULT_NOMAL) > CachePvp::RequireLevelPlayPvp();
  if (kind != QuestKind::RateGame && kind != QuestKind::ShareFacebook) return true;
  if (CacheGame::GetMaxLevel3Difficult() < 14 || CacheRemoteConfig::GetUseRateInQuest() != 1) return false;
  if (kind == QuestKind::RateGame) return !VuroCacheGame::IsAlreadyRate();
  return Calendar::Now() - VuroCacheGame::GetFacebookShareDate() >= Interval::Days(1);
}

// Draws at most one quest of each group. A pool that is too small gives what it has.
void DrawQuests(QuestPool pool, int count, std::set<uint32_t>& groups) {
  auto rows = kQuestRows;
  Random::Shuffle(rows);
  for (const QuestRow& row : rows) {
    if (row.pool != pool || !MayBeDrawn(row.kind) || !groups.insert(row.config().levelQuest).second) continue;
    CacheGame::SetItemDailyQuestChooseShow(row.name(), 1);
    if (--count == 0) return;
  }
}

void RandomItemShowDaily() {
  std::set<uint32_t> groups;
  DrawQuests(QuestPool::Hard, 2, groups);
  DrawQuests(QuestPool::Easy, 3, groups);
}

void StartQuestDay() {
  CacheGame::SetDateOpenDailyQuest(Today());
  for (const QuestRow& row : kQuestRows) {
    CacheGame::SetItemDailyQuestChooseShow(row.name(), 0);
    CacheGame::SetCompleteItemDailyQuest(row.name(), 0);
    CacheGame::SetNumberDailyQuestAchieved(row.name(), 0);
  }
  for (int32_t chest = 1; chest <= DailyQuests::kQuests; ++chest)
    CacheGame::SetTypeShowGiftBoxDailyQuest(chest, DailyQuests::Locked);
  RandomItemShowDaily();
}

DailyQuest CheckQuest(const QuestRow& row) {
  DailyQuest quest{
      {row.icon, row.term, CacheGame::GetNumberDailyQuestAchieved(row.name()), int32_t(row.config().valueQuest)},
      row.kind};
  if (quest.Ratio() >= 1) CacheGame::SetCompleteItemDailyQuest(row.name(), 1);
  quest.done = CacheGame::GetCompleteItemDailyQuest(row.name()) == 1;
  return quest;
}

Reward GrantQuestGift(Reward gift) {
  constexpr const char* kWhy = FirebaseLogVexnor::DailyQuest_why;
  int32_t factor = VipBonusValue::rewardsDailyTask + 1;
  if (gift.IsCardBox()) return GetCardInBox::GetCardInBoxByRate(kWhy, gift.name(), factor, true);
  gift.amount *= factor;
  return gift.Grant(kWhy);
}

}  // namespace

std::vector<DailyQuest> DailyQuests::Refresh() {
  if (IsNewDay(CacheGame::GetDateOpenDailyQuest())) StartQuestDay();
  std::vector<DailyQuest> quests;
  for (const QuestRow& row : kQuestRows) {
    if (CacheGame::GetItemDailyQuestChooseShow(row.name()) == 1) quests.push_back(CheckQuest(row));
  }
  for (int32_t chest = 1; chest <= std::ranges::count_if(quests, &Goal::done); ++chest) {
    if (StatusOf(chest) != Claimed) CacheGame::SetTypeShowGiftBoxDailyQuest(chest, Claimable);
  }
  SortByProgress(quests);
  return quests;
}

DailyQuests::ChestStatus DailyQuests::StatusOf(int32_t chest) {
  int32_t saved = CacheGame::GetTypeShowGiftBoxDailyQuest(chest);
  return saved == Claimable || saved == Claimed ? ChestStatus(saved) : Locked;
}

bool DailyQuests::HasClaimableChest() {
  return std::ranges::any_of(kChests, [](int32_t chest) { return StatusOf(chest) == Claimable; });
}

std::vector<Reward> DailyQuests::GiftsOf(int32_t chest) {
  const DailyQuestGiftConfig& row = DailyQuestGiftConfig::Get("Level" + std::to_string(chest) + "World" +
                                                              std::to_string(CacheGame::GetCurrentWorld()));
  std::vector<Reward> gifts;
  for (size_t i = 0; i < std::min(row.typeGiftList.size(), row.numGiftList.size()); ++i)
    gifts.emplace_back(row.typeGiftList[i], int32_t(row.numGiftList[i]));
  return gifts;
}

std::vector<Reward> DailyQuests::Claim(int32_t chest) {
  std::vector<Reward> given;
  if (StatusOf(chest) != Claimable) return given;
  SaveTogether([&] {
    CacheGame::SetTypeShowGiftBoxDailyQuest(chest, Claimed);
    for (const Reward& gift : GiftsOf(chest)) given.push_back(GrantQuestGift(gift));
    EventMissions::Credit(EventMissions::Mission::DailyQuest);
  });
  return given;
}
