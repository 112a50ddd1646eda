#include "engine/device/ad_stand_in.h"
#include "game/locale/script_localization.h"
#include "game/net/client_config.h"
#include "game/net/shop_messages.h"
#include "game/popups/popup_manager.h"
#include "game/state/server_clock.h"
#include "tests/game/net/accounts.h"
#include "tests/game/shop/shopper.h"

namespace {

struct ShopPagesTest : Shopper {
  void OpenPage(TypePanelShowInShop page) { popups().ShowPanelInShop(page); }
  void OpenPack(TypePackShowInPopup3Pack pack) { popups().ShowPackInPopup(pack); }
  static Vec2 PlaceOf(const std::string& path) { return Shown(path)->position(); }
};

TEST_F(ShopPagesTest, TheQuestionAndTheBarLeadToTheRightPageWhichIsRemembered) {
  Enter();
  popups().ShowQuestOpenIAPPopup(ResourceType::Gem);
  Tap("popup_quest_open_iap/yes");
  EXPECT_FALSE(popups().IsActiveQuestOpenIAPPopup());
  EXPECT_TRUE(Shown("panelIAPGem") && !Shown("panelIAPGold"));
  Tap("popup_shop/back");
  OpenPage(TypePanelShowInShop::Upgrade);
  EXPECT_TRUE(Shown("panelIAPGem") && Shown("tabGems/chosen"));
  Tap("panel_coin_gem_top/gold");  // the bar stays in front of the shop
  EXPECT_TRUE(Shown("panelIAPGold") && !Shown("tabGems/chosen"));
}

TEST_F(ShopPagesTest, AFirstPurchaseIsDoubledOnce) {
  SCClientConfig config;
  config.turnOnPurchaseOneTime = 1;
  CachePvp::sCClientConfig(config);
  Enter();
  CachePvp::RestoreVipPoints(100000);
  OpenPage(TypePanelShowInShop::IapGold);
  EXPECT_EQ(TextOf("pack1/amount"), "4.000");
  Tap("pack1/buy");
  EXPECT_FALSE(Shown("pack1/saleObj") || Shown("pack1/titleOneTimeObj"));
  EXPECT_TRUE(Shown("pack2/saleObj"));
  Tap("pack1/buy");
  EXPECT_EQ(GoldGained(), 4000 + 2000);
}

TEST_F(ShopPagesTest, TheServerOrdersAndDoublesThePacks) {
  Enter();
  GoOnline();
  OpenPage(TypePanelShowInShop::IapGold);
  hand.Wait(0.1);
  const Vec2 first = PlaceOf("pack1"), second = PlaceOf("pack2"), third = PlaceOf("pack3");
  OpenPage(TypePanelShowInShop::IapGem);
  server.Push(SCShop{.ordersGold = {3, 9, 3, 1}, .promotionsGold = {1, 7}, .serverX2PurchaseGem = 1});
  Tap("tabGold");
  EXPECT_EQ((std::array{PlaceOf("pack3"), PlaceOf("pack1"), PlaceOf("pack2")}), (std::array{first, second, third}));

  CachePvp::RestoreVipPoints(100000);
  for (const char* button : {"pack1/buy", "pack1/buy", "pack2/buy", "tabGems", "pack2/buy"}) Tap(button);
  EXPECT_EQ(GoldGained(), 4000 + 4000 + 5500);
  EXPECT_EQ(GemsGained(), 440);
  std::vector<std::string> places;
  for (const Json& report : server.Take("buy_iap")) places.push_back(report["where"].Text());
  EXPECT_EQ(places, (std::vector<std::string>{"shop_sale", "shop_sale", "shop", "shop_sale"}));
}

TEST_F(ShopPagesTest, WhatIsSoldOnceLeavesItsPageUntilAnotherAccountPlays) {
  Enter();
  CachePvp::Code("100001");
  CachePvp::RestoreVipPoints(100000);
  OpenPage(TypePanelShowInShop::ComboEvent);
  hand.Wait(0.1);
  const Vec2 top = PlaceOf("megaComboObj");
  Tap("megaComboObj/buy");
  EXPECT_FALSE(Shown("megaComboObj"));
  hand.Wait(0.5);  // the toast's wording is fixed, so it must agree with the ship's name in the texts
  EXPECT_EQ(TextOf("toast/words"),
            "You received +560 " + CraftEntry(AircraftTypeEnum::StarBomb).Name() + " Card\n2.300 gem\n750.000 gold");
  EXPECT_NEAR(PlaceOf("standardComboObj").y, top.y, 0.001);

  popups().ShowPopupPushInfinityPack();
  OpenPage(TypePanelShowInShop::IapGold);
  popups().ShowPopupPushInfinityPack();  // two open pages sell it
  Tap("popup_push_sale_infinity_pack/buy");
  EXPECT_EQ(GoldGained(), 750000 + 10000);
  EXPECT_FALSE(Shown("objInfinityPack") || Shown("popup_push_sale_infinity_pack/buy"));

  ASSERT_TRUE(CachePvp::SetPlayerData(VeteranRecord(), ""));
  EXPECT_TRUE(Shown("objInfinityPack")) << "another account may buy it";
  OpenPage(TypePanelShowInShop::ComboEvent);
  hand.Wait(0.1);
  EXPECT_EQ(PlaceOf("megaComboObj"), top);
}

TEST_F(ShopPagesTest, PushedSalesThatNameNoProductOrHaveNoPriceDoNotStayOpen) {
  Enter();
  for (auto [type, pack] : {std::pair{"gold", 0}, {"gem", 7}, {"energy", 1}}) {
    popups().ShowPopupSaleGoldGem(type, pack);
    EXPECT_FALSE(popups().IsActivePopupSaleGoldGem());
  }
  for (int ship : {0, 4, 10, 11}) {
    popups().ShowPopupSaleAircraft(50, ship);
    EXPECT_FALSE(popups().IsActivePopupSaleAircraft());
  }
  for (int ship : {-1, 21}) {
    popups().ShowCardPackPopup();
    popups().SetDataCardPackPopup(10, ship);
    EXPECT_FALSE(popups().IsActiveCardPackPopup() || CacheGame::PopupCardPackIsSelling);
  }

  store().reachable = false;
  popups().ShowPopupSaleGoldGem("gold", 6);
  popups().ShowPopupPushTicketLuckyPack();
  OpenPack(TypePackShowInPopup3Pack::Config);
  hand.Wait(0.1);
  EXPECT_FALSE(popups().IsActivePopupSaleGoldGem() || popups().IsActivePopupPushTicketLuckyPack() ||
               popups().IsActive3PackPopup());
}

TEST_F(ShopPagesTest, OnePushedShipAfterAnotherCanBeBoughtAndKeepsAHigherLevel) {
  Enter();
  CachePvp::RestoreVipPoints(100000);
  CacheGame::SetSpaceShipLevel(AircraftTypeEnum::MacBird, 75);
  for (auto [percent, ship] : {std::pair{0, 3}, {25, 6}}) {
    popups().ShowPopupSaleAircraft(percent, ship);
    EXPECT_EQ(bool(Shown("percentSaleObj")), percent != 0);
    Tap("popup_push_sale_aircraft/buy");
    EXPECT_TRUE(CacheGame::GetSpaceShipIsUnlocked(ship));
    EXPECT_FALSE(Shown("percentSaleObj") || Shown("lPriceOrigi"));
  }
  EXPECT_EQ(CacheGame::GetSpaceShipLevel(AircraftTypeEnum::MacBird), 75);
}

TEST_F(ShopPagesTest, APushedShipCoversThePopupThatTheHangarLeadsBackTo) {
  CacheGame::SetMaxLevel("Normal", 6);
  Open("SelectLevel");
  WaitForStore();
  popups().ShowSelectLevelPopup();
  Tap("loadout/ships");
  ASSERT_TRUE(popups().IsActiveSelectAircraftPopup());
  popups().ShowPopupSaleAircraft(25, 6);
  Tap("popup_push_sale_aircraft/buy");
  EXPECT_TRUE(CacheGame::GetSpaceShipIsUnlocked(6));
}

TEST_F(ShopPagesTest, TheCardOfferCountsDownAndEnds) {
  Calendar::Set(DateTime(2030, 3, 1, 12));
  Enter();
  EXPECT_FALSE(Shown("btnCardPack"));
  popups().ShowCardPackPopup();
  popups().SetDataCardPackPopup(10, 7);
  Restart(Quit, "Home");
  Calendar::Set(VuroCacheGame::GetTimeFinishSaleCardPack() - Interval::Hours(26) - Interval::Seconds(184.99));
  Open("Home");
  EXPECT_EQ(TextOf("btnCardPack/words"), "26:03:04");
  hand.Wait(1);
  Tap("btnCardPack");
  EXPECT_EQ(TextOf("popup_card_pack/name"), "Lance card");
  Calendar::Set(Calendar::Now() + Interval::Days(2));
  hand.Wait(1.1);
  EXPECT_FALSE(Shown("btnCardPack") || popups().IsActiveCardPackPopup() || CacheGame::PopupCardPackIsSelling);
}

TEST_F(ShopPagesTest, ThePackButtonOpensTheFirstPackNotBought) {
  Enter();
  CachePvp::RestoreVipPoints(100000);
  CacheGame::SetNumberWatchAdsToGetPack(4);
  for (const char* page : {"starter", "vip", "premium"}) {
    Tap("btn3Pack");
    ASSERT_TRUE(Shown(page)) << page;
    Tap(page + std::string("/btnBuyPack"));
    EXPECT_FALSE(Shown("btnBuyPack") || Shown("panelWatchAdsBuyPack"));
    Tap("popup_3pack/close");
  }
  EXPECT_EQ(CacheGame::GetNumberWatchAdsToGetPack(), 0);

  const DateTime bought = Calendar::Utc();
  Calendar::Set(Calendar::Now() + Interval::Days(8));
  hand.Wait(2);
  Tap("btn3Pack");
  EXPECT_TRUE(Shown("premium/btnBuyPack") && !Shown("btnStarterPack") && !Shown("btnVipPack"));
  for (int day : {1, 8}) {
    ServerClock::Set((bought + Interval::Days(day)).Since1970());
    EXPECT_TRUE(VuroCacheGame::IsAlreadyPurchasePremiumPack());  // until its page is seen
    Tap("popup_3pack/close");
    Tap("btn3Pack");
    EXPECT_EQ(VuroCacheGame::IsAlreadyPurchasePremiumPack(), day < 7) << "the device's clock was wrong";
    EXPECT_EQ(bool(Shown("premium/btnBuyPack")), day > 7);
  }
}

TEST_F(ShopPagesTest, VideosEarnAWholePackWithoutTheCurrencyBarOrItsPage) {
  Enter();
  Open("Popups");
  CacheGame::SetNumberWatchAdsToGetPack(28);
  CacheGame::SetRemainWatchAdsToGetPackToday(2);
  OpenPack(TypePackShowInPopup3Pack::StarterPack);
  for (bool watched : {false, true, true}) {
    Tap("watch");
    if (CacheGame::GetNumberWatchAdsToGetPack() == 29) popups().Hide3PackPopup();
    AdStandIn::Instance()->Finish(watched);
    hand.Wait(0.5);
  }
  EXPECT_EQ(GoldGained(), 20000);
  EXPECT_EQ(GemsGained(), 800);
  EXPECT_TRUE(CacheGame::GetSpaceShipIsUnlocked(2));
  EXPECT_EQ(CacheGame::GetNumberWatchAdsToGetPack() + CachePvp::myVipPoint() + CacheGame::GetUsedInapp(), 0);

  hand.Wait(3);
  OpenPack(TypePackShowInPopup3Pack::VipPack);
  Tap("watch");
  EXPECT_EQ(TextOf("toast/words"), "No more videos today.");
}

// ---- the random card shop

struct RandomShopTest : Shopper {
  static constexpr const char* kShop = R"({"shop": {"resetPrice": 30, "timeToReset": 90000, "resetRemain": 1,
    "shopItems": [{"id": 11, "name": "Aircraft2Card", "quantity": 10, "price": 60, "extraAmount": 5, "sale": true},
                  {"id": 12, "name": "Aircraft3Card", "quantity": 10, "price": 70, "extraAmount": 5},
                  {"id": 13, "name": "FromALaterVersion", "quantity": 1, "price": 1},
                  {"id": 14, "name": "Gold", "quantity": 1, "price": 1, "soldOut": true},
                  {"id": 15, "name": "Gold", "quantity": 1, "price": 101}]}})";

  void SetUp() override {
    Calendar::Set(DateTime(2030, 3, 1));
    server.Answer("my_random_shop", kShop);
    Enter();
    popups().ShowShopPopup();
    Tap("tabCards");
    ASSERT_FALSE(Shown("panelIAPCardRandom")) << "it needs the server";
    GoOnline();
    Tap("tabCards");
  }
};

TEST_F(RandomShopTest, SendsOneOrderAtATimeAndSettlesItAfterThePageHasClosed) {
  EXPECT_TRUE(Shown("card5") && !Shown("card6"));
  for (const char* button : {"card1/enableBtnBuy", "card2/enableBtnBuy", "canReset"}) Tap(button);
  EXPECT_EQ(server.Take("random_shop_buy_item").size() + server.Take("random_shop_reset").size(), 1u);
  Open("SelectLevel");
  for (int32_t item : {12, 11, 11}) server.Push(SCRandomShopBuyItem{.itemId = item});
  hand.Wait(0.1);
  EXPECT_EQ(GemsGained(), -60);
  EXPECT_EQ(VuroCacheGame::GetSpaceShipCards(AircraftTypeEnum::SkyWraith), 15);
}

TEST_F(RandomShopTest, RefusesUnknownSoldOutAndTooDearItemsWithoutAsking) {
  for (const char* button : {"card3/enableBtnBuy", "card4/disableBtnBuy", "card5/enableBtnBuy"}) Tap(button);
  EXPECT_TRUE(server.Take("random_shop_buy_item").empty());
  EXPECT_TRUE(popups().IsActiveQuestOpenIAPPopup());
}

TEST_F(RandomShopTest, ARefusalOrADisconnectFreesTheButtonsAndCostsNothing) {
  Tap("canReset");
  server.Push("random_shop_reset", R"({"status": 3})");
  Tap("card2/enableBtnBuy");
  EXPECT_EQ(server.Take("random_shop_buy_item").size(), 1u);
  server.Drop();
  hand.Wait(3);
  EXPECT_EQ(GemsGained(), 0);

  server.Answer("random_shop_reset", R"({"shop": {"resetPrice": 50, "timeToReset": 5, "resetRemain": 0}})");
  Tap("canReset");
  EXPECT_EQ(GemsGained(), -30);
  EXPECT_TRUE(Shown("cannotReset") && !Shown("card1"));
  server.TakeEvents();
  hand.Wait(6);
  EXPECT_EQ(server.Take("my_random_shop").size(), 1u) << "the next selection is due";
  EXPECT_TRUE(Shown("card1") && !Shown("fxLoading"));
}

TEST_F(RandomShopTest, GivesUpOnASilentServerAndAsksAgainAfterTheNextLogin) {
  const std::string lost = ScriptLocalization::notifi_pvp_disconnect_server();
  server.On("my_random_shop", {});
  Tap("tabGems");
  Tap("tabCards");
  EXPECT_TRUE(Shown("fxLoading") && !Shown("card1"));
  ASSERT_TRUE(hand.WaitUntil([&] { return TextOf("toast/words") == lost; }, 15));
  EXPECT_FALSE(Shown("fxLoading"));

  server.Answer("my_random_shop", kShop);
  server.Drop();
  EXPECT_TRUE(hand.WaitUntil([] { return bool(Shown("card1")); }, 6));
}

}  // namespace
