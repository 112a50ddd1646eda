#include "game/rewards/login/login_calendars.h"

#include <algorithm>
#include <cmath>

#include "game/ads/firebase_log_vexnor.h"
#include "game/frame/extension_methods.h"
#include "game/popups/popup_manager_pelar.h"
#include "game/rewards/login/popup_thirty_days_login.h"
#include "game/state/cache_game.h"
#include "game/state/config_tables.h"
#include "game/state/save_together.h"
#include "game/state/sheets.h"
#include "game/state/today.h"
#include "game/state/vip_bonus_value.h"
#include "game/state/vuro_cache_game.h"

namespace {

constexpr const char* kLoginReason = FirebaseLogVexnor::DailyLogin_why;

int32_t CountOfDays(SevenDays::Status status) {
  int32_t count = 0;
  for (int32_t day = 1; day <= SevenDays::kDays; ++day) count += SevenDays::StatusOf(day) == status;
  return count;
}

void CheckClaimedAllGift() {
  if (CountOfDays(SevenDays::Claimed) == SevenDays::kDays) CacheGame::SetClaimedAllGiftDailyLogin(1);
}

bool CanCountToday() { return IsNewDay(CacheGame::GetLastDayLogin()) && SevenDays::DaysCounted() <= SevenDays::kDays; }

}  // namespace

void SevenDays::SetNewDataLogin() {
  if (!CanCountToday()) return;
  int32_t day = DaysCounted() + 1;
  CacheGame::SetLastDayLogin(Today());
  CacheGame::SetTotalDayLogin(day);
  CacheGame::SetStatusClaimDailyLogin(day, Claimable);
}

int32_t SevenDays::DaysCounted() { return CacheGame::GetTotalDayLogin(); }
bool SevenDays::IsFinished() { return CacheGame::GetClaimedAllGiftDailyLogin() == 1; }

SevenDays::Status SevenDays::StatusOf(int32_t day) {
  return Status(std::clamp<int32_t>(CacheGame::GetStatusClaimDailyLogin(day), Waiting, Claimed));
}

Reward SevenDays::GiftOf(int32_t day) {
  const DailyLoginConfig& row = DailyLoginConfig::Get("Day" + std::to_string(day));
  return Reward(row.typeGiftList, int32_t(row.numGiftList));
}

Reward SevenDays::Claim(int32_t day) {
  Reward given;
  if (StatusOf(day) != Claimable) return given;
  SaveTogether([&] {
    CacheGame::SetStatusClaimDailyLogin(day, Claimed);
    CheckClaimedAllGift();
    given = GiftOf(day).Grant(kLoginReason);
  });
  return given;
}

bool ThirtyDays::IsTheSameDay() { return !IsNewDay(VuroCacheGame::GetLastDayOf30Days()); }
bool ThirtyDays::IsValuable(int32_t day) { return DailyLogin30Sheet::Get(day).valuable == 1; }

int32_t ThirtyDays::NextDay() {
  int32_t day = std::max(1, VuroCacheGame::GetRewardIndexOf30Days());
  return day > kDays && !IsTheSameDay() ? 1 : day;
}

Reward ThirtyDays::GiftOf(int32_t day) {
  constexpr double kRoundingError = 1e-6;  // as floats, 25 x 1.2 is a little more than 30
  const DailyLogin30Sheet& row = DailyLogin30Sheet::Get(day);
  return Reward(row.name, int32_t(std::ceil(row.amount * (VipBonusValue::thirtyDaysBonus - kRoundingError))));
}

Reward ThirtyDays::CollectReward() {
  Reward given;
  if (IsTheSameDay()) return given;
  int32_t day = NextDay();
  Reward gift = GiftOf(day);
  SaveTogether([&] {
    VuroCacheGame::SetRewardIndexOf30Days(day + 1);
    VuroCacheGame::SetLastDayOf30Days();
    given = gift.Grant(kLoginReason, Reward::Shown::Later, gift.currency() == Purse::Gold ? "" : "unknown");
  });
  if (given.currency() == Purse::Gem) FirebaseLogVexnor::LogGemIn(given.amount, kLoginReason, "");
  return given;
}

void LoginCalendars::Open() {
  Ref<PopupManagerPelar> popups = PopupManagerPelar::Instance();
  SevenDays::IsFinished() ? popups->ShowThirtyDaysPopup() : popups->ShowDailyLoginPopup();
}

void LoginCalendars::OpenIfDue() {
  if (SevenDays::IsFinished()) return PopupThirtyDaysLogin::CheckToAutoShowPopup();
  if (!CacheGame::KnowsHome()) return;
  SevenDays::SetNewDataLogin();
  int32_t today = SevenDays::DaysCounted();
  if (!GameContext::showPopupDailyLogin || today > SevenDays::kDays) return;
  if (SevenDays::StatusOf(today) != SevenDays::Claimable) return;
  ExtensionMethods::Delay(*PopupManagerPelar::Instance(), 0.2f, [] {
    if (PopupManagerPelar::Instance()->IsActiveSelectLevelPopup()) return;
    GameContext::showPopupDailyLogin = false;
    Open();
  });
}

bool LoginCalendars::HasGift() {
  if (SevenDays::IsFinished()) return !ThirtyDays::IsTheSameDay();
  return CanCountToday() || CountOfDays(SevenDays::Claimable) > 0;
}
