#include "game/home/daily_reset.h"

#include "engine/data/random.h"
#include "game/ads/firebase_log_vexnor.h"
#include "game/locale/script_localization.h"
#include "game/state/cache_game.h"
#include "game/state/craft_entry.h"
#include "game/state/reward.h"
#include "game/state/save_together.h"
#include "game/state/today.h"
#include "game/state/tormek_mail.h"
#include "game/state/vip_bonus_value.h"
#include "game/state/vuro_cache_game.h"

namespace {

void ResetDailyCounters() {
  CacheGame::SetTotalShowX3Coin(0);
  CacheGame::SetNumUseHourlyRewardOneDay(0);
  CacheGame::SetNumShowStarterPackInLose(0);
  CacheGame::SetRemainWatchAdsToGetPackToday(5);
  CacheGame::SetNumGemGetToday(0);
  CacheGame::SetNumCardGetToday(0);
  CacheGame::SetNumUseVideoEndGameOneDay(0);
  CacheGame::SetIndexRandomVideoEndGameFirst(Random::Through(1, 5));
  CacheGame::SetNumItemEvent(0);
  CacheGame::SetTotalPlayEndless(10);
  for (CraftEntry ship : CraftEntry::All(Card::kAircraft))
    VuroCacheGame::SetAircraftUsedTimePerDay(AircraftTypeEnum(ship.type()), 0);
  for (int32_t mission = 1; mission <= 4; ++mission) VuroCacheGame::ResetEventMissionProgress(mission);
}

// Returns a line of text for each gift.
std::string GrantDailyGifts() {
  using Texts = ScriptLocalization;
  std::string notifi;
  if (CacheGame::GetBuyInfinityPack() == 1) {
    Purse::Add(Purse::Gold, 1000, FirebaseLogVexnor::IAPDaily_why, "inapp_gold_infinitypack_new");
    notifi = Texts::notifi_get_gold_infinity_pack() + " : + 1000 " + Texts::gold();
  }
  const struct {
    TormekMail::Key key;
    int32_t amount;
    std::string text;
  } vipGifts[] = {
      {TormekMail::ITEM_LIFE, VipBonusValue::itemLife, " : + 1 " + Texts::life()},
      {TormekMail::ITEM_POWER_UP, VipBonusValue::itemPowerUp, " : + 1 " + Texts::power_up()},
      {TormekMail::ITEM_LUCKY_WHEEL_TICKET, VipBonusValue::ticketLuckyWheel, " : +1 " + Texts::ticket()},
      {TormekMail::ITEM_ACTIVESKILL, VipBonusValue::itemSkill, " : +1 " + Texts::ActiveSkill()},
  };
  for (const auto& gift : vipGifts) {
    if (gift.amount <= 0) continue;
    Reward::OfKey(gift.key, gift.amount).Grant(FirebaseLogVexnor::IAPDaily_why);
    notifi += (notifi.empty() ? "" : "\n") + Texts::vip_daily_rewards() + gift.text;
  }
  return notifi;
}

}  // namespace

std::string DailyReset::RunIfDue() {
  std::string notifi;
  if (!IsNewDay(CacheGame::GetLastDayOpenGame())) return notifi;
  SaveTogether([&] {
    ResetDailyCounters();
    notifi = GrantDailyGifts();
    CacheGame::SetLastDayOpenGame(Today());
  });
  return notifi;
}
