#pragma once
#include "game/events/event_resource.h"
#include "game/locale/script_localization.h"
#include "game/popups/reward_cards.h"
#include "game/state/cache_remote_config.h"
#include "tests/game/rewards/rewards_play.h"
#include "tests/game/shop/shopper.h"

// A play at noon on 1 March, during an event that ends on 10 March and a promotion that ends on 5 March.
class EventPlay : public RewardsPlay {
 public:
  static constexpr EventResource kCircuits{EventItemType::Circuit_7_2019}, kIceCream{EventItemType::IceCream_4_2019};

  EventPlay() {
    CacheRemoteConfig::GetDayStartEvent("2/25/2027");
    CacheRemoteConfig::GetDayFinishEvent("3/10/2027");
    CacheRemoteConfig::GetDayFinishPromoteEvent("3/5/2027");
  }

  void Visit(const std::string& workbench) {
    Open(workbench);
    hand.Wait(0.5);
  }
  static void Collect(int32_t circuits) { VuroCacheGame::AddRemoveEventResources(kCircuits.name(), circuits, true); }
  static std::string TextOf(const std::string& path) { return Shopper::TextOf(path); }
  static bool IsShown(const std::string& path) { return bool(Shopper::Shown(path)); }

  // Closes the reward popup, and returns what it showed.
  std::vector<Reward> TakeShownRewards() {
    std::vector<Reward> shown;
    if (!scene()->IsActiveItemRewardPopup()) return shown;
    for (auto& cell : scene()->FindPopup<RewardCards>("POPUP_SHOW_ITEM_REWARD")->cells())
      shown.push_back(cell->reward());
    scene()->HideItemRewardPopup();
    hand.Wait(0.1);
    return shown;
  }

  // The tap must show this toast and give nothing.
  void ExpectRefusal(const std::string& button, const std::string& reason) {
    hand.WaitUntil([&] { return !Reads(reason); }, 3);
    const Stock before = Owned();
    const int32_t iceCream = kIceCream.Balance();
    Press(button);
    EXPECT_TRUE(Reads(reason)) << button << ": " << reason;
    EXPECT_EQ(Owned(), before) << button;
    EXPECT_EQ(kIceCream.Balance(), iceCream) << button;
  }
};
