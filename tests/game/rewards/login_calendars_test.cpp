#include "game/rewards/login/login_calendars.h"

#include "game/locale/script_localization.h"
#include "game/rewards/login/popup_thirty_days_login.h"
#include "game/state/config_tables.h"
#include "game/state/sheets.h"
#include "game/state/vip_bonus_value.h"
#include "game/state/vuro_cache_game.h"
#include "tests/game/rewards/rewards_play.h"

namespace {

class LoginCalendarsTest : public RewardsPlay {
 protected:
  // Without a gift its button is folded away.
  void OpenCalendar() {
    if (!Scenes::Find("dailyLoginBtn")) Press("columnToggle");
    Press("dailyLoginBtn");
  }
};

TEST_F(LoginCalendarsTest, FortyDaysPayWhatTheTablesSayThoughEachClaimEndsInACrash) {
  Stock expected = Owned();
  for (int day = 1; day <= 40; ++day, NextDay()) {
    SCOPED_TRACE(day);
    std::string button = day <= 7 ? "day" + std::to_string(day) : "sBtnClaim";
    if (day <= 7) {
      const DailyLoginConfig& row = DailyLoginConfig::Get("Day" + std::to_string(day));
      expected[Reward(row.typeGiftList).key()] += int(row.numGiftList);
    } else {
      const DailyLogin30Sheet& row = DailyLogin30Sheet::Get((day - 8) % 30 + 1);
      expected[Reward(row.name).key()] += row.amount;
    }
    OpenCalendar();
    hand.Tap(button);
    CrashAndReturn();
    ASSERT_EQ(Owned(), expected);
    if (day == 7) continue;  // the thirty days are open from now on

    OpenCalendar();
    Press(button);
    ASSERT_EQ(Owned(), expected);
    hand.Back();
    hand.Wait(0.5);
  }
}

TEST_F(LoginCalendarsTest, SevenDaysAreClaimedInAnyOrderAndStopCounting) {
  OpenCalendar();
  Press("day2");
  EXPECT_TRUE(Reads(ScriptLocalization::notifi_need_more_loginday()));
  Calendar::Set(DateTime(2027, 4, 1));
  SevenDays::SetNewDataLogin();
  EXPECT_EQ(SevenDays::DaysCounted(), 1) << "the same date of the next month";

  for (int day = 0; day < 12; ++day, NextDay()) SevenDays::SetNewDataLogin();
  EXPECT_EQ(SevenDays::DaysCounted(), 8);
  for (int day : {5, 7, 1, 2, 6, 4}) EXPECT_TRUE(SevenDays::Claim(day));
  EXPECT_FALSE(SevenDays::IsFinished());
  Press("day3");
  Press("confirm");
  Press("popup_daily_login/close");
  EXPECT_TRUE(SevenDays::IsFinished());
  EXPECT_FALSE(Scenes::Find("dailyLoginBtn"));
}

TEST_F(LoginCalendarsTest, EachOpensByItselfOnceARun) {
  for (bool finished : {false, true}) {
    CacheGame::SetClaimedAllGiftDailyLogin(finished);
    GameContext::showPopupDailyLogin = true;
    PopupThirtyDaysLogin::isShowed = false;
    for (bool expected : {true, false}) {
      GoHome();
      EXPECT_EQ(finished ? scene()->IsActiveThirtyDaysPopup() : scene()->IsActiveDailyLoginPopup(), expected);
    }
  }
}

TEST_F(LoginCalendarsTest, TheVipBonusIsRoundedUp) {
  for (auto [bonus, day, amount] : {std::tuple{1.5f, 5, 8}, {1.2f, 10, 30}, {1.f, 29, 12000}}) {
    VipBonusValue::thirtyDaysBonus = bonus;
    EXPECT_EQ(ThirtyDays::GiftOf(day).amount, amount) << bonus;
  }
}

}  // namespace
