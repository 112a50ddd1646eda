#include "engine/object/messages.h"
#include "game/net/event_name.h"
#include "game/net/net_manager.h"
#include "game/net/shop_messages.h"
#include "game/popups/order.h"
#include "game/popups/popup_manager.h"
#include "tests/game/shop/shopper.h"
#include "tools/stand_in.h"

namespace {

// The shop against the stand-in server, over the real wire.
struct ShopServerTest : Play {
  void SetUp() override {
    Calendar::Set(DateTime(2030, 3, 1, 9));
    CacheGame::SetMaxLevel("Normal", 6);
    Launch();
  }
  void Launch() {
    Restart();
    ASSERT_TRUE(hand.WaitUntil([] { return Scenes::ActiveName() == "Home" && NetManager::IsOnline(); }, 15));
    hand.Wait(9);
  }
  void Tap(const std::string& target) {
    hand.Tap(target);
    hand.Wait(0.5);
  }
  RoyaltyPackData AskForRoyalPack() {
    RoyaltyPackData answer;
    int listener = Messages::Listen(EventName::RoyaltyPack::GetRoyaltyPackInfo, &Shopper::popups(),
                                    [&](const SCGetRoyaltyPackInfo& reply) { answer = reply.data.value(); });
    CSGetRoyaltyPackInfo{}.Send();
    hand.Wait(0.2);
    Messages::StopListening(listener);
    return answer;
  }

  StandIn server;
};

TEST_F(ShopServerTest, TheCardMarketSellsEachItemOnceAndRestocksThreeTimes) {
  Purse::Add(Purse::Gem, 1000, "", "");
  Shopper::popups().ShowPanelInShop(TypePanelShowInShop::CardRandom);
  hand.Wait(0.5);
  for (int times = 0; times < 3; ++times) Tap("canReset");
  EXPECT_TRUE(Shopper::Shown("cannotReset"));
  const int price = std::stoi(Shopper::TextOf("card2/enableBtnBuy/words"));
  Tap("card2/enableBtnBuy");
  EXPECT_EQ(Shopper::GemsGained(), 1000 - 10 - 20 - 40 - price);
  EXPECT_TRUE(Shopper::popups().IsActiveItemRewardPopup());

  for (bool nextDraw : {false, true}) {
    Calendar::Set(Calendar::Now() + Interval::Hours(5));
    Launch();
    Shopper::popups().ShowPanelInShop(TypePanelShowInShop::CardRandom);
    hand.Wait(0.5);
    EXPECT_EQ(bool(Shopper::Shown("card2/enableBtnBuy")), nextDraw);
    EXPECT_EQ(bool(Shopper::Shown("canReset")), nextDraw);
  }
}

TEST_F(ShopServerTest, AMemberHoldsTheRoyalPackWithOneFreeBoxADayAndLaterDaysBringOffers) {
  EXPECT_EQ(AskForRoyalPack().status, RoyaltyPackData::EXPIRE);
  EXPECT_FALSE(PopupManager::Instance()->IsNotifyPopupActive());
  Shopper::store().answer = BillingStandIn::Answer::Buy;
  Shopper::purchases().Buy(Offers::Ordinary("royalty_membership_7_days"));
  hand.Wait(1);
  Order(CSRoyaltyPackOpenChest{}).Send();
  EXPECT_TRUE(AskForRoyalPack().goldenChest);

  for (auto [days, held] : {std::pair{1, true}, {7, false}}) {
    Calendar::Set(Calendar::Now() + Interval::Days(days));
    Launch();
    EXPECT_EQ(VuroCacheGame::IsAlreadyBuyRoyalPack(), held);
    EXPECT_FALSE(AskForRoyalPack().goldenChest);
    EXPECT_TRUE(PopupManager::Instance()->IsNotifyPopupActive());
  }
}

}  // namespace
