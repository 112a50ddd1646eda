#include "engine/object/messages.h"
#include "game/net/event_name.h"
#include "game/popups/popup_item_reward.h"
#include "game/state/tormek_mail.h"
#include "tests/game/rewards/rewards_play.h"

namespace {

class RewardPopupsTest : public RewardsPlay {
 public:
  static std::string TextOf(const char* popup, const char* label) {
    return Scenes::Find(popup)->FindPart<Label>(label)->text();
  }
  void Confirm() {
    hand.Wait(0.5);
    hand.Tap("claim/confirm");
  }
};

TEST_F(RewardPopupsTest, ACardShowsNameAndAmountAndOneBackPressClosesOneThing) {
  PopupItemReward::Show({Reward("Aircraft6Card", 1500), Reward("Gem", 3)});
  hand.Wait(1);
  EXPECT_EQ(TextOf("popup_show_item_reward", "lQuantity"), "1.500");
  EXPECT_EQ(TextOf("popup_show_item_reward", "lName"), Reward("Aircraft6Card").Title());
  hand.Tap("popup_show_item_reward/reward");
  EXPECT_EQ(TextOf("popup_item_info", "lQuantity"), "[A6A6A6]Amount: [FFFFFF]1500[-][-]");

  hand.Back();
  hand.Wait(0.5);
  EXPECT_FALSE(scene()->IsActiveItemInfoPopup());
  EXPECT_TRUE(scene()->IsActiveItemRewardPopup());
  hand.Back();
  hand.Wait(0.5);
  EXPECT_FALSE(scene()->IsActiveItemRewardPopup() || scene()->IsActiveExitGamePopup());
}

TEST_F(RewardPopupsTest, AClaimSumsEqualKeysButNotCraftAndGrantsOnce) {
  std::vector<std::pair<int32_t, int32_t>> told;
  Messages::Listen(EventName::OnRewardSuccessed, run(), [&](int32_t key, int32_t n) { told.emplace_back(key, n); });
  run()->ShowClaimPopup({{1, 100}, {2, 5}, {6, 1}, {1, 50}, {6, 2}, {6, 3}, {33, 1}, {99, 1}}, "PopupMail");
  hand.Back();
  EXPECT_EQ(CacheGame::GetTotalCoin(), 1000);
  Confirm();
  hand.Wait(3.5);
  EXPECT_EQ(told, (decltype(told){{1, 150}, {2, 5}, {6, 1}, {6, 2}, {6, 3}, {33, 1}, {99, 1}}));
  EXPECT_EQ(CacheGame::GetTotalCoin(), 1150);
  EXPECT_TRUE(CacheGame::GetSpaceShipIsUnlocked(2) && CacheGame::GetSpaceShipIsUnlocked(3));
  EXPECT_FALSE(CacheGame::GetSpaceShipIsUnlocked(4));
  EXPECT_FALSE(GameContext::isInGameCampaign || run()->IsClaimPopupActive());
}

TEST_F(RewardPopupsTest, ClaimsWaitTheirTurnAlsoAcrossScenes) {
  run()->ShowClaimPopup({{1, 1}}, "first");
  run()->ShowClaimPopup(std::vector<ItemVolumeTormekMail>(30, {1, 10}), "more than there are cells");
  Confirm();
  EXPECT_EQ(CacheGame::GetTotalCoin(), 1001);
  hand.Wait(5);
  Confirm();
  EXPECT_EQ(CacheGame::GetTotalCoin(), 1301);

  run()->ShowClaimPopup({{1, 4000}}, "while the last one leaves");
  hand.Wait(5);
  EXPECT_TRUE(run()->IsClaimPopupActive());
  Open("SelectLevel");
  Confirm();
  EXPECT_EQ(CacheGame::GetTotalCoin(), 5301);
}

}  // namespace
