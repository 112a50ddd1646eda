/*
 * Collects the gifts of the home screen and the map by tapping their buttons in a fixed order.
 * Saved state is only read, to learn which button to press and how often. The popups are closed
 * again, so that the next errand finds its own button.
 */
#include "tests/career/gifts.h"

#include "game/map/star_chest.h"
#include "game/rewards/login/login_calendars.h"
#include "game/rewards/quests/achievement.h"
#include "game/rewards/quests/daily_quests.h"
#include "game/state/vuro_cache_game.h"
#include "tests/career/phone.h"

void Gifts::ClaimCalendar(Phone& phone) {
  if (Phone::Shows("popup_daily_login")) {
    // The day's button carries the count: on day 3 it is "day3".
    phone.Press("day" + std::to_string(SevenDays::DaysCounted()));
    phone.Press("confirm");
    phone.Press("popup_daily_login/close");
  } else {
    phone.Press("sBtnClaim");
    phone.Press("rewardPanel/confirm");
    phone.Press("popup_thirty_days/close");
  }
}

void Gifts::SpinWheel(Phone& phone) {
  auto spin = [&](const char* button) {
    constexpr double kSpin = 7;  // seconds
    phone.Press(button);
    phone.SitOutAd();
    phone.Wait(kSpin);
  };
  phone.Press("wheelButton");
  spin("btnFreeSpinSprite");
  spin("btnVideoSpinSprite");
  // Counted after the free and the video spin, so tickets gained by those are spent as well.
  // Tickets won during this loop stay for another visit.
  for (int tickets = VuroCacheGame::GetSpinTickets(); tickets > 0; --tickets) spin("spin");
  phone.Press("popup_lucky_wheel/close");
}

void Gifts::WatchGiftVideo(Phone& phone) {
  phone.Press("videoGift");
  phone.Press("buttonWatchActive");
  phone.SitOutAd();
  phone.Press("claim/confirm");
  // The next check would come too early while the claim is still on the screen.
  phone.WaitFor("the gift to be put away", [] { return !Phone::Shows("claim"); });
  if (Phone::Shows("video_reward")) phone.Press("video_reward/close");
}

void Gifts::ClaimQuestsAndAchievements(Phone& phone) {
  // The glow is the sign that something waits; without it the popup stays shut.
  if (!Phone::Shows("btnQA/glowBtnQA")) return;
  phone.Press("btnQA");
  while (DailyQuests::HasClaimableChest()) {
    phone.Press("claimChest");
    phone.Press("confirm");
  }
  // The list shows the furthest achievement first, and is sorted anew with its tab.
  auto claimFirst = [&] {
    phone.Press("achievementsTab");
    phone.Press("btnReward_Obj");
  };
  phone.RepeatUntil("the last achievement", std::not_fn(Achievement::IsAnyClaimable), claimFirst);
  phone.Press("popup_qa/close");
}

void Gifts::OpenStarChests(Phone& phone, int world) {
  for (int index = 1; const char* button : {"chest1", "chest2", "chest3", "chestExtra"}) {
    // The index moves on before the check, so a chest that isn't ready doesn't shift the numbers
    // of those after it: "chestExtra" is always 4.
    StarChest chest{world, index++};
    if (!chest.IsReady(chest.CountStars())) continue;
    phone.Press(button);
    phone.Press("sBtnClaim");
    phone.Press("confirm");
    phone.Press("popup_star_chest/close");
  }
}
