#include <cmath>

#include "engine/device/billing_stand_in.h"
#include "engine/ui/prize_wheel.h"
#include "game/locale/script_localization.h"
#include "game/rewards/luck/popup_lucky_box.h"
#include "game/state/config_tables.h"
#include "game/state/get_card_in_box.h"
#include "game/state/vuro_cache_game.h"
#include "tests/game/rewards/rewards_play.h"
#include "tests/one_save.h"

namespace {

constexpr int kDraws = 10'000;

// Within four standard deviations of what the chance lets one expect.
void ExpectShare(int count, double chance) {
  EXPECT_NEAR(count, kDraws * chance, 4 * std::sqrt(kDraws * chance * (1 - chance)));
}

class LuckTest : public RewardsPlay {
 public:
  static Ref<PrizeWheel> wheel() { return Scenes::FindFirst<PrizeWheel>(); }
  static int Spins() { return CacheGame::GetNumberDailyQuestAchieved("LuckyWheelHard"); }
  static const LuckyWheelConfig& Slot(int index) { return LuckyWheelConfig::Get("Slot" + std::to_string(index + 1)); }
};

TEST_F(LuckTest, TheWheelMatchesItsWeightsAndLandsOnWhatItDrew) {
  Press("wheelButton");
  Ref<PrizeWheel> spun = wheel();
  spun->onResult = {};
  spun->onPeg = {};
  std::vector<int> counts(LuckyWheelConfig::GetDictionary().size());
  for (int spin = 0; spin < kDraws; ++spin) {
    int slot = spun->Spin();
    spun->Stop();
    ++counts[size_t(slot)];
    ASSERT_LT(std::abs(std::remainder(spun->object().localAngle() + spun->AngleOf(slot), 360)), 12);
  }
  double sum = 0;
  for (const auto& [name, row] : LuckyWheelConfig::GetDictionary()) sum += row.rate;
  for (int slot = 0; int count : counts) ExpectShare(count, Slot(slot++).rate / sum);
}

TEST_F(LuckTest, BoxesMatchTheirOdds) {
  for (LuckyBox box : {LuckyBox{Purse::Gold}, LuckyBox{Purse::Gem}}) {
    std::vector<LuckyBox::Prize> prizes = box.Open(kDraws, 0);
    for (const auto& [index, row] : box.Rows())
      ExpectShare(int(std::ranges::count(prizes, Reward(row.name, row.amount), &LuckyBox::Prize::reward)),
                  row.percent / 100);
    float first = box.Rows().at(1).total_percent;
    EXPECT_EQ(box.RowFor(first).index, 1);
    EXPECT_EQ(box.RowFor(first + 0.5f).index, 2);
    EXPECT_EQ(box.RowFor(101).index, 1);
  }

  std::map<int32_t, int> cards;
  for (int box = 0; box < kDraws; ++box) ++cards[GetCardInBox::GetCardInBoxByRate("", "BoxCard2", 1, false).key()];
  for (int32_t before = 0; const auto& [key, row] : RateCardBoxSheet::GetDictionary()) {
    Reward card = GetCardInBox::GetPlaneAddCard(row.Type, row.Index, 1, "", false);
    ExpectShare(cards[card.key()], (row.BoxCard2 - std::exchange(before, row.BoxCard2)) / 100.0);
  }
}

TEST_F(LuckTest, EachDayHasOneFreeSpinAndOneForAWholeVideo) {
  Press("wheelButton");
  Press("btnFreeSpinSprite");
  Press("spin");
  Press("btnVideoSpinSprite");
  EXPECT_TRUE(Reads(ScriptLocalization::notifi_luckywheel_wait_spin()));
  hand.Wait(7);
  Press("btnFreeSpinSprite");
  EXPECT_TRUE(Reads(ScriptLocalization::notifi_comeback_tomorrow()));
  for (bool watched : {false, true}) {
    EXPECT_EQ(Spins(), 1);
    Press("btnVideoSpinSprite");
    FinishVideo(watched);
    hand.Wait(7);
  }
  Press("btnVideoSpinSprite");
  EXPECT_EQ(Spins(), 2);
  for (int tap = 0; tap < 2; ++tap) {
    Press("spin");
    hand.Wait(tap ? 0 : 7);
  }
  EXPECT_TRUE(Reads(ScriptLocalization::notifi_luckywheel_need_more_ticket()));
  EXPECT_EQ(Spins(), 3);

  NextDay();
  VuroCacheGame::SetAlreadyPurchasePremiumPack(true);
  Press("btnVideoSpinSprite");
  EXPECT_EQ(Spins(), 1) << "without a video, and for the new day's quests";
}

TEST_F(LuckTest, ASpinKeepsItsPrizeHoweverItEnds) {
  VuroCacheGame::SetSpinTickets(4);
  std::function<void()> endings[] = {[&] { hand.Wait(6); }, [&] { Press("popup_lucky_wheel/close"); },
                                     [&] { GoHome(); }, [&] { CrashAndReturn(); }};
  for (auto& end : endings) {
    GoHome();
    Press("wheelButton");
    Stock before = Owned();
    InOneSave([&] { hand.Tap("spin"); });
    Stock won = Owned();
    EXPECT_NE(won, before);
    end();
    EXPECT_EQ(Owned(), won);
    EXPECT_TRUE(hand.WaitUntil([] { return Reads(GameContext::FormatNumber(CacheGame::GetTotalCoin())); }, 3));
  }
  EXPECT_EQ(VuroCacheGame::GetSpinTickets(), 0);
}

TEST_F(LuckTest, TheTicketPackAddsSixTickets) {
  GoOnline();
  BillingStandIn::Instance()->answer = BillingStandIn::Answer::Buy;
  hand.Wait(9);  // until the store is ready
  Press("wheelButton");
  Press("buyTickets");
  EXPECT_EQ(VuroCacheGame::GetSpinTickets(), 7);
  EXPECT_TRUE(Reads("7"));
}

TEST_F(LuckTest, BoxesArePaidAndGrantedTogetherAndOpenOneAtATime) {
  GoOnline();
  Press("btnLuckyBox");
  Press("goldBox/one");
  EXPECT_TRUE(scene()->IsActiveQuestOpenIAPPopup());
  scene()->HideQuestOpenIAPPopup();

  CacheGame::SetTotalCoinJorVO(1'000'000);
  Stock expected = Owned();
  expected[1] -= LuckyBox{Purse::Gold}.Price(10);
  InOneSave([&] { Press("goldBox/ten"); });
  Scenes::Find("popup_lucky_box")->Get<PopupLuckyBox>()->OnclickBtnBigGold();
  hand.Back();
  ASSERT_TRUE(hand.WaitUntil([] { return bool(Scenes::FindFirst<RewardCards>()); }, 3));
  EXPECT_FALSE(Scenes::Find("confirm")) << "it comes after the last card";
  hand.Wait(1.5);
  EXPECT_TRUE(Scenes::Find("confirm"));
  std::vector<Ref<ElementItemInfo>> cells = Scenes::FindFirst<RewardCards>()->cells();
  EXPECT_EQ(cells.size(), 10u);
  for (const Ref<ElementItemInfo>& cell : cells) expected[cell->reward().key()] += cell->reward().amount;
  EXPECT_EQ(server.Take("open_lucky_box_gold_x10").size(), 1u);
  CrashAndReturn();
  EXPECT_EQ(Owned(), expected);
}

TEST_F(LuckTest, TheCurrencyBarCatchesUpWhenThePopupClosesBeforeTheChestOpens) {
  CacheGame::SetTotalCoinJorVO(1'000'000);
  Press("btnLuckyBox");
  Press("goldBox/ten");
  ASSERT_GT(CacheGame::GetTotalCoin(), 1'000'000 - LuckyBox{Purse::Gold}.Price(10)) << "no gold among the prizes";
  scene()->HideLuckyBoxPopup();
  EXPECT_TRUE(hand.WaitUntil([] { return Reads(GameContext::FormatNumber(CacheGame::GetTotalCoin())); }, 3));
}

TEST_F(LuckTest, TheServerDecidesWhetherTheGoldBoxIsFree) {
  server.Answer("royalty_pack_open_chest");
  GoOnline();
  for (auto [data, free] : {std::pair{R"({"status": 1})", false},
                            {R"({"status": 0, "goldenChest": true})", false},
                            {R"({"status": 0, "goldenChest": false})", true}}) {
    GoHome();
    server.Answer("get_royalty_pack_info", std::string(R"({"type": 2, "data": )") + data + "}");
    Press("btnLuckyBox");
    Press("goldBox/one");
    EXPECT_EQ(server.Take("royalty_pack_open_chest").size(), free) << data;
    EXPECT_EQ(scene()->IsActiveQuestOpenIAPPopup(), !free) << data;
  }
  hand.Wait(3);
  Press("confirm");
  EXPECT_FALSE(Scenes::FindFirst<PopupLuckyBox>()->hasFreeGoldChest);
}

TEST_F(LuckTest, AFreeBoxThatTheServerHasBookedOpensOnceThoughTheLineBreaksTwice) {
  const char* kRecord = "get_royalty_pack_info";
  auto breakLine = [this] {
    server.Drop();
    hand.Wait(6);
    return Scenes::FindFirst<PanelReward>() != nullptr;
  };
  server.Answer(kRecord, R"({"type": 2, "data": {"goldenChest": false}})");
  GoOnline();
  Press("btnLuckyBox");
  Press("goldBox/one");
  server.Ignore(kRecord);
  EXPECT_FALSE(breakLine());
  server.Answer(kRecord, R"({"type": 2, "data": {"goldenChest": true}})");
  EXPECT_TRUE(breakLine());
  Press("confirm");
  EXPECT_FALSE(breakLine());
}

}  // namespace
