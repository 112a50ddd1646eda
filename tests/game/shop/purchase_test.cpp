#include <filesystem>
#include <map>

#include "engine/data/store.h"
#include "engine/device/device.h"
#include "engine/device/files.h"
#include "game/ads/pelar_utils.h"
#include "game/net/login_messages.h"
#include "game/net/net_manager.h"
#include "game/shop/ios_restore_purchase.h"
#include "game/state/anti_cheat.h"
#include "game/state/home_init_data.h"
#include "game/state/paid_records.h"
#include "game/state/server_clock.h"
#include "game/state/state_change.h"
#include "tests/game/net/accounts.h"
#include "tests/game/shop/shopper.h"

namespace {

struct PurchaseTest : Shopper {};

TEST_F(PurchaseTest, StartsOnlyWhenTheStoreIsReadyAndNotTwiceInHalfASecond) {
  Device::Take();
  Open("Home");
  store().answer = Answer::Stall;
  Buy(Offers::Ordinary("inapp_2usd"));
  EXPECT_FALSE(popups().IsActivePopupLoadingPurchase());
  hand.Wait(8);
  purchases().BuyProduct("inapp_10usd", WherePurchase::shop, "");
  Buy(Offers::Ordinary("inapp_20usd"));
  EXPECT_EQ(Device::Take("purchase "), std::vector<std::string>{"purchase inapp_10usd"});

  EXPECT_TRUE(popups().IsActivePopupLoadingPurchase());
  hand.Wait(10);
  EXPECT_FALSE(popups().IsActivePopupLoadingPurchase());
  store().Decide(true);
  hand.Wait(0.5);
  EXPECT_EQ(GoldGained(), 12000);
}

TEST_F(PurchaseTest, TheSheetBuysOrCancels) {
  Enter();
  store().answer = Answer::Ask;
  Buy(Offers::Ordinary("inapp_gem_5usd"));
  EXPECT_EQ(TextOf("purchase_sheet/price"), "$4.99");
  Tap("purchase_sheet/cancel");
  EXPECT_FALSE(popups().IsActivePopupLoadingPurchase());
  EXPECT_EQ(GemsGained(), 0);
  EXPECT_EQ(CacheGame::GetUsedInapp(), 0);

  Buy(Offers::Ordinary("inapp_gem_5usd"));
  Tap("purchase_sheet/buy");
  hand.Wait(0.5);
  EXPECT_EQ(GemsGained(), 220);
  EXPECT_EQ(CacheGame::GetUsedInapp(), 1);
  EXPECT_EQ(TextOf("toast/words"), "You received +220 gem");
}

TEST_F(PurchaseTest, EachOrderKeepsItsOwnOfferAndARepeatGrantsNothing) {
  Enter();
  store().answer = Answer::Stall;
  Buy(Offers::CardOffer(10, 7));
  Buy(Offers::CardOffer(10, 3));
  Open("Level1");  // no page and no currency bar
  store().Decide(false);
  store().Decide(true);
  hand.Wait(0.5);
  store().Repeat();
  hand.Wait(0.5);
  EXPECT_EQ(VuroCacheGame::GetSpaceShipCards(AircraftTypeEnum::TwilightX), 0);
  EXPECT_EQ(VuroCacheGame::GetSpaceShipCards(AircraftTypeEnum::FuryOfAres), 60);
  EXPECT_EQ(GemsGained(), 500);
  EXPECT_EQ(CachePvp::myVipPoint(), 10);
}

// Copies what is on the disk at every step of a purchase, as a crash at that step would leave it, and starts from each.
TEST_F(PurchaseTest, IsGrantedExactlyOnceWhereverTheProgramEnds) {
  using Disk = std::map<std::string, std::optional<std::string>>;
  const std::vector<std::string> files = {Folders::Data() + "/store.json", Folders::Data() + "/store-transactions.json",
                                          Folders::Data() + "/ImportantMessage"};
  std::vector<Disk> steps;
  auto crashHere = [&] {
    Store::Save();
    Disk disk;
    for (const std::string& file : files) disk[file] = Files::Read(file);
    if (steps.empty() || steps.back() != disk) steps.push_back(disk);
  };

  Enter();
  store().answer = Answer::Stall;
  Offer combo = Offers::Ordinary("inapp_event_black_50usd");
  combo.doubled = true;  // tells the saved offer from the ordinary one
  Buy(combo);
  crashHere();
  StateChange::Told.Add(&purchases(), [&](auto&) { crashHere(); });
  purchases().OnPurchaseSuccessed.Add(&purchases(), [&](auto&) { crashHere(); });
  store().Decide(true);
  hand.WaitUntil([&] { return crashHere(), false; }, 0.5);
  Disk unconfirmed = steps.back();  // all is saved, and the confirmation never reached the store
  unconfirmed[files[1]] = steps[1][files[1]];
  steps.push_back(unconfirmed);

  ASSERT_GE(steps.size(), 4u);
  for (size_t step = 0; step < steps.size(); ++step) {
    SCOPED_TRACE(step);
    engine.Restart([&] {
      Store::Save();
      for (const auto& [file, text] : steps[step]) {
        text ? Files::Replace(file, *text) : std::filesystem::remove(file);
      }
      Store::Discard();
    });
    Enter();
    int paid = step > 0, reports = 0;
    server.On("buy_iap", [&](const Json&) { ++reports; });
    GoOnline();
    EXPECT_EQ(reports, paid);
    EXPECT_EQ(GoldGained(), 240000 * paid);
    EXPECT_EQ(GemsGained(), 1000 * paid);
    EXPECT_EQ(VuroCacheGame::GetSpaceShipCards(AircraftTypeEnum::StarBomb), 640 * paid);
    EXPECT_EQ(CachePvp::myVipPoint(), 50 * paid);
    EXPECT_EQ(store().Unconfirmed(), 0);
  }
}

TEST_F(PurchaseTest, OrdersAndGrantedIdsSurviveTheWipeOfTheSave) {
  Enter();
  Buy(Offers::Ordinary("royalty_membership_30_days"));
  purchases().Buy(Offers::Pack(Purse::Gold, 1, true));
  Restart(Crash, "Home");
  SavedKey::DeleteThoseOfAccount();
  WaitForStore();
  store().Repeat();
  hand.Wait(0.5);
  EXPECT_EQ(GoldGained(), 4000);  // the doubled pack, and not the membership's gold again
  EXPECT_TRUE(HomeInitData::isRoyalPackSubscribed());
}

TEST_F(PurchaseTest, GoodsOfAPlayerWithoutAnAccountFollowToTheOneThatTheServerOffers) {
  server.Ignore("validate_device_id");  // the server is slow to find the player's account
  Restart();
  Open("Home");
  WaitForStore();
  Buy(Offers::Pack(Purse::Gold, 1, true));
  Buy(Offers::Ordinary("royalty_membership_7_days"));
  for (int offers = 0; offers < 2; ++offers) {
    server.Push(SCValidateDeviceId{.token = "their token", .player = VeteranRecord()});
    hand.Wait(0.5);
    EXPECT_EQ(CachePvp::Code(), "200002");
    EXPECT_EQ(CacheGame::GetTotalCoin(), 7777 + 4000 + Offers::kMemberGold);
    EXPECT_EQ(CachePvp::myVipPoint(), 20 + 2 + 3);
    EXPECT_NEAR((PaidRecords::GetMembershipEnd() - ServerClock::Now()).totalDays(), 7, 0.01);
  }
  EXPECT_EQ(server.Take("buy_iap").size(), 2u);
}

TEST_F(PurchaseTest, GoodsOfANewAccountAreNotGrantedAgain) {
  Enter();
  Buy(Offers::Pack(Purse::Gold, 1, true));
  Restart();
  ASSERT_TRUE(hand.WaitUntil(NetManager::IsOnline, 12));
  ASSERT_TRUE(CachePvp::SetPlayerData(VeteranRecord(), ""));
  EXPECT_EQ(CacheGame::GetTotalCoin(), 7777);
}

TEST_F(PurchaseTest, GoodsOfALinkedAccountAreNotGrantedAgain) {
  server.Ignore("validate_device_id");
  Restart();
  Open("Home");
  WaitForStore();
  Buy(Offers::Pack(Purse::Gold, 1, true));
  server.Push(SCFacebookConnect{.player = Mp::Pvp::Player{.code = "100001"}});
  hand.Wait(0.1);
  ASSERT_EQ(CachePvp::Code(), "100001");
  ASSERT_TRUE(CachePvp::SetPlayerData(VeteranRecord(), ""));
  EXPECT_EQ(CacheGame::GetTotalCoin(), 7777);
}

TEST_F(PurchaseTest, IsNeitherReportedNorConfirmedBeforeItIsOnTheDisk) {
  const std::string obstacle = Folders::Data() + "/store.json.new/file";
  Enter();
  GoOnline();
  std::filesystem::create_directories(obstacle);
  Buy(Offers::Pack(Purse::Gold, 1, true));
  EXPECT_EQ(store().Unconfirmed(), 1);
  EXPECT_TRUE(server.Take("buy_iap").empty());
  std::filesystem::remove_all(Folders::Data() + "/store.json.new");
  store().Repeat();
  hand.Wait(0.5);
  EXPECT_EQ(store().Unconfirmed(), 0);
  EXPECT_EQ(server.Take("buy_iap").size(), 1u);
  EXPECT_EQ(GoldGained(), 4000);
}

TEST_F(PurchaseTest, GivesWhatThePlayerLacksWhenItIsPaid) {
  Enter();
  Offer starter = Offers::Ordinary("inapp_starterpack_v2");
  CraftEntry(AircraftTypeEnum::SkyWraith).Unlock();  // from a sale that was pushed over the pack's page
  Buy(starter);
  EXPECT_EQ(VuroCacheGame::GetSpaceShipGeneralCards(), 50);
  const CraftEntry wingman = WingmanTypeEnum::Lazer;
  for (int32_t cards : {0, 50}) {  // the second payment was approved late
    Buy(Offers::Craft(wingman));
    EXPECT_TRUE(wingman.IsUnlocked());
    EXPECT_EQ(VuroCacheGame::GetWingmanGeneralCards(), cards);
    EXPECT_EQ(wingman.IsEquipped(), cards == 0) << "the cards leave the chosen wingmen alone";
    wingman.Unequip();
  }
  for (int pack = 0; pack < 2; ++pack) Buy(Offers::Ordinary("inapp_premiumpack"));
  EXPECT_NEAR((VuroCacheGame::GetPremiumPackTimeExpiredTime() - Calendar::Now()).totalDays(), 14, 0.01);
}

TEST_F(PurchaseTest, OneThatCompletesInTheStartUpSceneIsGrantedAfterIt) {
  Enter();
  purchases().Buy(Offers::Pack(Purse::Gem, 1, true));
  server.isSilent = true;  // the start-up scene waits 10 s for it
  Restart(Crash);
  hand.Wait(9);
  ASSERT_EQ(Scenes::ActiveName(), "InitScene");
  EXPECT_EQ(GemsGained(), 0);
  hand.Wait(2);
  EXPECT_EQ(GemsGained(), 160);
}

TEST_F(PurchaseTest, AForgottenOfferGetsTheOrdinaryGoods) {
  Enter();
  purchases().Buy(Offers::PushedTickets());
  PaidRecords::SetLedger("");
  hand.Wait(0.5);
  EXPECT_EQ(VuroCacheGame::GetSpinTickets(), 1 + 6);
}

TEST_F(PurchaseTest, MembershipsAddUpSurviveARestartAndEnd) {
  const DateTime start(2030, 3, 1, 12);
  Calendar::Set(start);
  Enter();
  Buy(Offers::Ordinary("royalty_membership_7_days"));
  Buy(Offers::Ordinary("royalty_membership_90_days"));
  Restart(Crash, "Home");
  Calendar::Set(start + Interval::Days(96.9));
  EXPECT_TRUE(HomeInitData::isRoyalPackSubscribed());
  Calendar::Set(start + Interval::Days(97.1));
  EXPECT_FALSE(HomeInitData::isRoyalPackSubscribed());
}

// ---- whose a membership is

struct MembershipTest : Shopper {
  static void Take(const std::string& code) {
    Mp::Pvp::Player player = VeteranRecord();
    player.code = code;
    ASSERT_TRUE(CachePvp::SetPlayerData(player, ""));
  }
  static double DaysLeft() { return std::max((PaidRecords::GetMembershipEnd() - ServerClock::Now()).totalDays(), 0.0); }
  void TellServerTime(DateTime utc) {
    server.Push("update_device_id", R"({"timeServer": )" + std::to_string(utc.Since1970()) + "}");
    hand.Wait(0.1);
  }
  // Removes the game's data, but not what the store knows.
  void Reinstall(Exit exit = Quit) {
    CachePvp::ClearPlayerPref();
    Restart(exit, "Home");
    GoOnline();
    hand.Wait(0.1);
  }
};

TEST_F(MembershipTest, BelongsToTheAccountThatPaidAndReturnsToANewInstallation) {
  Enter();
  GoOnline();
  for (int months = 0; months < 2; ++months) Buy(Offers::Ordinary("royalty_membership_30_days"));
  EXPECT_NEAR(DaysLeft(), 60, 0.01);
  Take("200002");
  EXPECT_EQ(DaysLeft(), 0);
  Buy(Offers::Ordinary("royalty_membership_7_days"));
  Take("100001");
  EXPECT_NEAR(DaysLeft(), 60, 0.01);

  Reinstall();
  ASSERT_EQ(CachePvp::Code(), "100001");
  EXPECT_NEAR(DaysLeft(), 60, 0.01);
  PaidRecords::SetMembershipEnd(ServerClock::Now() + Interval::Days(100));
  Restart(Quit, "Home");
  hand.Wait(1);
  EXPECT_NEAR(DaysLeft(), 100, 0.01) << "a receipt never shortens it";
}

TEST_F(MembershipTest, APurchaseThatTheStoreDeliversAgainAfterAReinstallationAddsItsDaysOnce) {
  Enter();
  GoOnline();
  purchases().Buy(Offers::Ordinary("royalty_membership_30_days"));
  Reinstall(Crash);
  EXPECT_NEAR(DaysLeft(), 30, 0.01);
  WaitForStore();
  hand.Wait(0.5);
  EXPECT_EQ(store().Unconfirmed(), 0);
  EXPECT_EQ(GoldGained(), Offers::kMemberGold);
  EXPECT_NEAR(DaysLeft(), 30, 0.01);
}

TEST_F(MembershipTest, IsTheBuyersWhoeverPlaysWhenTheReceiptComes) {
  Enter();
  GoOnline();
  store().answer = Answer::Stall;
  Buy(Offers::Ordinary("royalty_membership_30_days"));
  server.Push(SCUpdatePlayer{.player = Mp::Pvp::Player{.code = "100009"}});  // the account has a new code
  hand.Wait(0.1);
  Take("200002");
  Buy(Offers::Ordinary("royalty_membership_7_days"));
  Take("300003");
  for (int receipts = 0; receipts < 2; ++receipts) store().Decide(true);
  hand.Wait(0.5);
  EXPECT_EQ(CacheGame::GetTotalCoin(), 7777 + 2 * Offers::kMemberGold);
  EXPECT_EQ(VuroCacheGame::GetIsRoyalPackSubscribedBefore(), 0);
  EXPECT_EQ(DaysLeft(), 0);
  Take("200002");
  EXPECT_NEAR(DaysLeft(), 7, 0.01);
  Take("100009");
  EXPECT_NEAR(DaysLeft(), 30, 0.01);
}

TEST_F(MembershipTest, LastsItsDaysHoweverTheDevicesClockIsSet) {
  const DateTime today(2030, 3, 1, 12);
  const Offer week = Offers::Ordinary("royalty_membership_7_days");
  auto setClockAhead = [&](double days) {
    Calendar::Set(today + Interval::Days(days));
    store().ahead = Interval::Days(-days);
  };
  Enter();
  setClockAhead(-30);
  Buy(week);
  for (double day : {6.9, 7.1}) {
    Calendar::Set(today + Interval::Days(day));
    EXPECT_EQ(HomeInitData::isRoyalPackSubscribed(), day < 7) << "offline";
  }

  GoOnline();
  for (double ahead : {-30, 3650}) {
    PaidRecords::SetMembershipEnd({});
    setClockAhead(ahead);
    const DateTime start = Calendar::Utc() + store().ahead;
    TellServerTime(start);
    Buy(week);
    for (double day : {6.9, 7.1}) {
      TellServerTime(start + Interval::Days(day));
      EXPECT_EQ(HomeInitData::isRoyalPackSubscribed(), day < 7) << ahead;
    }
  }
}

TEST_F(MembershipTest, TheTimeLeftOnTheScreenFollowsTheServersClock) {
  Enter();
  GoOnline();
  const DateTime start = Calendar::Utc();
  PaidRecords::SetMembershipEnd(start + Interval::Days(5));
  popups().ShowRoyaltyPopup();
  for (auto [day, text] : {std::pair(3.5, "Active for 01:11:59:"), {6, "(not shown)"}, {4.5, "Active for 11:59:"}}) {
    TellServerTime(start + Interval::Days(day));
    hand.Wait(1);
    EXPECT_TRUE(TextOf("timer/words").starts_with(text)) << TextOf("timer/words");
  }
}

TEST_F(MembershipTest, BeginsWhenTheProgramIsBackFromAPaymentThatItDidNotOutlive) {
  Enter();
  GoOnline();
  purchases().Buy(Offers::Ordinary("royalty_membership_7_days"));
  Calendar::Set(Calendar::Now() + Interval::Days(10));
  Restart(Crash, "Home");
  WaitForStore();
  hand.Wait(0.5);
  EXPECT_NEAR(DaysLeft(), 7, 0.01);
}

TEST_F(MembershipTest, OneWithoutANameGoesToTheSavedAccountOrElseToTheNext) {
  for (const char* saved : {"100007", ""}) {
    SCOPED_TRACE(saved);
    Store::DeleteAll();
    AntiCheat::SetString("membership_end", "2199-01-01 00:00:00");  // as older versions kept it
    CachePvp::Code(saved);
    EXPECT_GT(DaysLeft(), 0);
    Take("200002");
    EXPECT_EQ(DaysLeft() > 0, !*saved);
    Take("100007");
    EXPECT_EQ(DaysLeft() > 0, bool(*saved));
  }
}

TEST_F(PurchaseTest, ARestoreGivesOnlyWhatIsPermanent) {
  Enter();
  for (const char* product : {"inapp_vippack_sale_lv2", "aircraft_3_sale_50", "unlock_wing_2", "inapp_2usd"}) {
    Buy(Offers::Ordinary(product));
  }
  Store::DeleteAll();
  for (bool reachable : {false, true}) {
    store().reachable = reachable;
    IOSRestorePurchase::clickIOSRestorePurchase = true;
    store().RestorePurchases();
    hand.Wait(0.5);
    EXPECT_FALSE(IOSRestorePurchase::clickIOSRestorePurchase);
    EXPECT_EQ(IOSRestorePurchase::IsAlreadyRestorePurchase(), reachable);
  }
  EXPECT_TRUE(CacheGame::GetSpaceShipIsUnlocked(7) && CacheGame::GetWingManIsUnlocked(3) &&
              CacheGame::GetPurchasedVIPPack() && CacheGame::GetSpaceShipIsUnlocked(3) &&
              CacheGame::GetWingIsUnlocked(2));
  EXPECT_EQ(CacheGame::GetSpaceShipLevel(AircraftTypeEnum::FuryOfAres), 0);
  EXPECT_EQ(CacheGame::GetWingUserSelected(), 0);
  EXPECT_EQ(GoldGained(), 0);
  EXPECT_EQ(CachePvp::myVipPoint(), 0);
}

TEST_F(PurchaseTest, PricesFallBackToTheLastKnownText) {
  EXPECT_EQ(PelarUtils::GetIapLocalizedPrice("inapp_gold_5usd"), "Buy");
  hand.Wait(0.1);
  EXPECT_EQ(PelarUtils::GetIapLocalizedPrice("inapp_gold_5usd"), "$4.99");
  EXPECT_EQ(PelarUtils::GetLocalizedPriceText("inapp_gold_5usd"), "3.493");
  store().reachable = false;
  EXPECT_EQ(PelarUtils::GetIapLocalizedPrice("inapp_gold_5usd"), "$4.99");
  EXPECT_EQ(PelarUtils::GetLocalizedPrice("inapp_gold_5usd"), 0);
}

}  // namespace
