#include "engine/ui/scroll_view.h"
#include "game/events/event_boxes.h"
#include "game/events/event_exchanges.h"
#include "game/events/level_bonuses.h"
#include "game/events/live_event.h"
#include "game/events/popup_accumulated.h"
#include "game/levels/waves/level_manager.h"
#include "game/rewards/luck/lucky_box.h"
#include "game/rewards/quests/daily_quests.h"
#include "game/state/craft_entry.h"
#include "game/state/event_dates.h"
#include "tests/game/events/event_play.h"

namespace {

using Rewards = std::vector<Reward>;

class EventScreensTest : public EventPlay {
 public:
  void OpenLadder() {
    scene()->HideEventPopup();
    LiveEvent::Open();
    hand.Wait(0.5);
  }
  static float Scrolled() { return Shopper::Shown("popup_halloween/scrollView")->Get<ScrollView>()->dragAmount().y; }
  static void MarkClaimed(int32_t upTo) {
    for (int32_t step = 1; step <= upTo; ++step)
      VuroCacheGame::SetAlreadyClaimAccumulatedOfEvent(kCircuits.name(), step);
  }
};

// ---- the ladder

TEST_F(EventScreensTest, AStepIsClaimedOnceByTheAccumulatedTotalAndSurvivesACrash) {
  const auto& first = EventAccumulatedSheet::Get(1);
  Collect(first.requirement);
  kCircuits.Add(-first.requirement);
  OpenLadder();
  kCircuits.Add(5000);
  EXPECT_EQ(TextOf("lAccumulatedresources"), std::to_string(first.requirement));
  ExpectRefusal("step2/sBtnClaim", ScriptLocalization::notifi_not_enough_resources());

  const Reward gift(first.name, first.amount);
  Stock expected = Owned();
  expected[gift.key()] += gift.amount;
  Press("step1/sBtnClaim");
  EXPECT_EQ(TakeShownRewards(), Rewards{gift});
  EXPECT_EQ(TextOf("step1/sBtnClaim/words"), ScriptLocalization::claimed());
  ExpectRefusal("step1/sBtnClaim", ScriptLocalization::notifi_claimed_reward());

  CrashAndReturn();
  EXPECT_EQ(Owned(), expected);
  EXPECT_EQ(kCircuits.Balance(), 5000);
  EXPECT_TRUE(VuroCacheGame::IsAlreadyClaimAccumulatedOfEvent(kCircuits.name(), 1));
}

TEST_F(EventScreensTest, TheLadderOpensAtTheFirstUnclaimedStep) {
  OpenLadder();
  EXPECT_EQ(Scrolled(), 0);
  MarkClaimed(11);
  Press("rulesTab");
  OpenLadder();
  const float window = Shopper::Shown("popup_halloween/scrollBar")->position().y;
  EXPECT_NEAR(Shopper::Shown("step12")->position().y - window, 2.06, 0.02);
  MarkClaimed(29);
  OpenLadder();
  EXPECT_NEAR(Scrolled(), 1, 0.001);
  MarkClaimed(30);
  OpenLadder();
  EXPECT_EQ(Scrolled(), 0);

  // A ladder shorter than its window.
  Ref<SceneObject> rows = Shopper::Shown("popup_halloween/listElementsTrans");
  while (rows->childCount() > 2) rows->child(2)->Destroy();
  rows->child(1)->Get<ElementAccumulated>()->CreateItem("Gem", 0, 10, "unclaimed", 2);
  OpenLadder();
  EXPECT_EQ(Scrolled(), 0);
  EXPECT_TRUE(std::isfinite(rows->position().y));
  EXPECT_FALSE(IsShown("step2/lRewardAmount"));

  Press("popup_halloween/close");
  EXPECT_EQ(GameContext::modeGamePlay, GameContext::ModeGamePlay::None);
}

TEST_F(EventScreensTest, EachOfferGrantsOnceWhatItShowsEvenWhenThePopupHasClosed) {
  BillingStandIn::Instance()->answer = BillingStandIn::Answer::Buy;
  hand.Wait(9);
  OpenLadder();
  Press("popup_halloween/add");
  int32_t total = 0;
  for (auto [offer, dollars] :
       {std::pair{"offer1", 1}, {"offer2", 5}, {"offer3", 10}, {"offer4", 20}, {"offer5", 50}}) {
    const std::string name = offer;
    int32_t amount = Offers::Ordinary("inapp_event_" + std::to_string(dollars) + "_usd").Amount(Good::EventItems);
    EXPECT_EQ(TextOf(name + "/lItemAmount"), "+" + std::to_string(amount));
    EXPECT_EQ(TextOf(name + "/lVip"), std::to_string(dollars));
    run()->HideCongratulationVip();
    Press(name + "/buy");
    total += amount;
    EXPECT_EQ(TextOf("lTotalItem"), std::to_string(total));
  }
  run()->HideCongratulationVip();
  hand.Tap("offer1/buy");
  scene()->HideBuyEventItemPopup();
  hand.Wait(1);
  EXPECT_EQ(kCircuits.Balance(), total + 10);
  EXPECT_EQ(TextOf("lAccumulatedresources"), std::to_string(total + 10));
}

TEST_F(EventScreensTest, TheShopsEventPageCountsDownAndGoesWithTheEvent) {
  scene()->ShowPanelInShop(TypePanelShowInShop::Upgrade);
  hand.Wait(0.5);
  Press("btnIAPEventObj");
  EXPECT_TRUE(TextOf("panelIAPEvent/timer/words").starts_with("08:11:59:5"));
  scene()->HideShopPopup();
  Calendar::Set(DateTime(2027, 3, 10));
  scene()->ShowPanelInShop(TypePanelShowInShop::Upgrade);
  EXPECT_FALSE(IsShown("btnIAPEventObj") || IsShown("panelIAPEvent"));
  EXPECT_TRUE(IsShown("panelIAPGold"));
}

// ---- missions, boxes and exchanges

TEST_F(EventScreensTest, BoxesAndQuestsCreditTheirMissionsUpToTheLimitWhileTheEventRuns) {
  LuckyBox{Purse::Gold}.Open(2, 0);
  LuckyBox{Purse::Gem}.Open(11, 0);
  LuckyBox{Purse::Gold}.Open(1, 1'000'000'000);
  CacheGame::SetTypeShowGiftBoxDailyQuest(1, DailyQuests::Claimable);
  DailyQuests::Claim(1);
  Visit("EventMissions");
  EXPECT_EQ(TextOf("mission1/lProgress"), "Up to 400(0)");
  EXPECT_EQ(TextOf("mission2/lProgress"), "Up to 200(50)");
  EXPECT_EQ(TextOf("mission3/lProgress"), "Up to 600(40)");
  EXPECT_EQ(TextOf("mission4/lProgress"), "Up to 600(600)");
  EXPECT_EQ(Shopper::Shown("mission2/progressBar")->localScale().x, 0.25f);
  EXPECT_EQ(TextOf("lTotalresources"), "Total: 690");

  Calendar::Set(DateTime(2027, 3, 10));
  LuckyBox{Purse::Gold}.Open(1, 0);
  EXPECT_EQ(kIceCream.Balance(), 690);
}

TEST_F(EventScreensTest, AWonCampaignLevelCreditsItsMissionAndPaysNoWaveBonus) {
  GameContext::modeGamePlay = GameContext::ModeGamePlay::Campaign;
  Open("Level1");
  hand.Wait(6);
  EXPECT_FALSE(IsShown("waveBonus"));
  EXPECT_EQ(kCircuits.Balance(), 0);
  LevelManagerCore::Instance()->OnGameStateChange(GameStateType::Victory);
  hand.Wait(6);
  EXPECT_EQ(kIceCream.Balance(), 40);
}

TEST_F(EventScreensTest, ABoxCostsItsPriceAndGivesRewardsFromItsList) {
  Visit("EventMissions");
  Press("boxesTab");
  for (int32_t number : {1, 2, 3}) {
    const std::string box = "box" + std::to_string(number);
    Press(box + "/contents");
    Rewards listed;
    for (auto& cell : Shopper::Shown("boxContents")->GetAll<ElementItemInfo>()) listed.push_back(cell->reward());
    EXPECT_EQ(listed.size(), EventBox{number}.Rows().size());
    Press("boxContents/close");

    kIceCream.Add(std::stoi(TextOf(box + "/trade/words")) - 1);
    ExpectRefusal(box + "/trade", ScriptLocalization::notifi_not_enough_resources());
    kIceCream.Add(1);
    Stock expected = Owned();
    Press(box + "/trade");
    const Rewards shown = TakeShownRewards();
    EXPECT_EQ(int32_t(shown.size()), number + 2);
    for (const Reward& reward : shown) {
      EXPECT_EQ(std::ranges::count(listed, reward), 1) << reward.name();
      expected[reward.key()] += reward.amount;
    }
    EXPECT_EQ(Owned(), expected);
    EXPECT_EQ(TextOf("lTotalresources"), "Total: 0");
  }
  EXPECT_EQ(EventBox{1}.RowFor(100).index, EventBox{1}.Rows().rbegin()->first);
  EXPECT_EQ(EventBox{1}.RowFor(100.5f).index, 1);
}

TEST_F(EventScreensTest, AnExchangeRowIsUsedUpForGood) {
  kIceCream.Add(1600);
  Visit("EventExchanges");
  for (int use = 0; use < 3; ++use) {
    Press("exchange2/trade");
    EXPECT_EQ(TakeShownRewards(), Rewards{Reward("Gem", 50)});
  }
  ExpectRefusal("exchange1/trade", ScriptLocalization::notifi_not_enough_resources());
  Restart(Crash, "EventExchanges");
  hand.Wait(0.5);
  EXPECT_EQ(kIceCream.Balance(), 100);
  kIceCream.Add(1000);
  EXPECT_EQ(TextOf("exchange2/lQuantity"), "3/3");
  EXPECT_EQ(TextOf("exchange1/lQuantity"), "0/5");
  ExpectRefusal("exchange2/trade", ScriptLocalization::no_available_exchange());
}

TEST_F(EventScreensTest, AFixedExchangeGivesTheSkillItemForEmpAndTakesNothingForAnUnknownKind) {
  kIceCream.Add(200);
  Visit("EventExchanges");
  const int32_t before = CacheGame::GetTotalItemActiveSkill();
  ExpectRefusal("unknownKind", ScriptLocalization::no_available_exchange());
  Press("unlimited/trade");
  EXPECT_EQ(CacheGame::GetTotalItemActiveSkill(), before + 1);
  EXPECT_EQ(kIceCream.Balance(), 50);
}

TEST_F(EventScreensTest, TheFestiveGiftFollowsItsListAndRepeatsBeyondIt) {
  Visit("FestiveGift");
  const struct {
    float roll;
    Reward gift;
  } draws[] = {{95, Reward("Gold", 100)},         {0, Reward("Gold", 50)},    {60, Reward("Gold", 50)},
               {60.1f, Reward("ActiveSkill", 1)}, {90, Reward("PowerUp", 2)}, {90.1f, Reward("PowerUp", 2)}};
  Ref<RandomGiftNoel> noel = Scenes::FindFirst<RandomGiftNoel>();
  for (const auto& [roll, gift] : draws) {
    Stock expected = Owned();
    expected[gift.key()] += gift.amount;
    noel->Choose(roll);
    noel->SetTypeGift();
    EXPECT_EQ(Owned(), expected) << roll;
  }
}

// ---- the promotion and the end notice

TEST_F(EventScreensTest, ThePromotionsStepsAreClaimedOnceInAnyOrder) {
  CacheGame::SetWingmanRank(WingmanTypeEnum::Splasher, int32_t(Rank::SS));
  Visit("EventPopups");
  Press("btnPromoteEvent");
  EXPECT_FALSE(IsShown("unlock/ready"));
  EXPECT_TRUE(IsShown("evolveSS/ready"));
  ExpectRefusal("unlock/claim", ScriptLocalization::Notifi_Achi_PleaseComplete());
  ExpectRefusal("evolveSSS/claim", ScriptLocalization::Notifi_Achi_PleaseComplete());

  Press("evolveSS/claim");
  EXPECT_EQ(TakeShownRewards(), (Rewards{Reward("Gold", 100000), Reward("DroneGeneralCard", 15), Reward("Gem", 350)}));
  EXPECT_FALSE(IsShown("evolveSS/ready"));
  ExpectRefusal("evolveSS/claim", ScriptLocalization::notifi_claimed_reward());
  Press("evolveS/claim");
  EXPECT_EQ(TakeShownRewards(), (Rewards{Reward("Gem", 150), Reward("Gold", 50000)}));
  EXPECT_TRUE(VuroCacheGame::IsPromoteEventClaimed(3, "promote_event_ver1_drone6"));

  Press("enterEvent");
  EXPECT_TRUE(scene()->IsActiveEventPopup() && scene()->IsActivePromoteEventPopup());
  EXPECT_EQ(GameContext::modeGamePlay, GameContext::ModeGamePlay::Events);
}

TEST_F(EventScreensTest, ThePromotionCountsDownAndGoesWhenItEnds) {
  Visit("EventPopups");
  EXPECT_TRUE(TextOf("btnPromoteEvent/lCountdown").starts_with("[FFFF00FF]03:11:59:5"));
  Press("btnPromoteEvent");
  Calendar::Set(DateTime(2027, 3, 4, 19));
  hand.Wait(1.1);
  EXPECT_TRUE(TextOf("btnPromoteEvent/lCountdown").starts_with("[FF0000FF]04:59:5"));
  EXPECT_TRUE(TextOf("popup_unlock_evolve_reward/lCountdown").starts_with("Ends in [FFFF00FF]04:59:5"));
  Calendar::Set(DateTime(2027, 3, 5));
  hand.Wait(1.1);
  EXPECT_FALSE(IsShown("btnPromoteEvent"));
  EXPECT_FALSE(scene()->IsActivePromoteEventPopup());

  CachePvp::timeFromServer("05/03/2027 00:00:01");
  Calendar::Set(DateTime(2027, 3, 1));
  Visit("EventPopups");
  EXPECT_FALSE(IsShown("btnPromoteEvent")) << "the device's clock was set back";
}

TEST_F(EventScreensTest, ADeviceBehindTheServerCollectsFromTheStartAndCountsDownToTheRealEnd) {
  CacheRemoteConfig::GetDayStartEvent("3/2/2027");
  server.greeting = R"({"state": 1, "localTimeString": "02/03/2027 02:00:00"})";
  Calendar::Set(DateTime(2027, 3, 1, 12));
  GoOnline();
  VuroCacheGame::UpdateIsInEvent(kCircuits.name());
  EXPECT_TRUE(VuroCacheGame::IsInEvent(kCircuits.name())) << "or its tickets would buy flights without circuits";

  Restart(Quit, "Home");  // offline
  Calendar::Set(DateTime(2027, 3, 9, 9));
  OpenLadder();
  EXPECT_TRUE(TextOf("popup_halloween/lCountdown").starts_with("Ends in [FFFF00FF]01:00:0"));
  Calendar::Set(DateTime(2027, 3, 9, 10, 1));
  EXPECT_TRUE(EventDates::IsOver());
}

TEST_F(EventScreensTest, TheEndNoticeStaysAwayFromAnOfflinePlayerWhoReturnsAfterTheEvent) {
  CachePvp::timeFromServer("09/03/2027 12:00:00");
  for (auto [day, shown] : {std::pair{20, false}, {9, true}}) {
    Calendar::Set(DateTime(2027, 3, day, 12));
    Visit("Home");
    hand.Wait(2);
    EXPECT_EQ(scene()->IsActiveNotifiFinishEventPopup(), shown) << day;
  }
}

TEST_F(EventScreensTest, TheEndNoticeLeadsIntoTheEventOnlyWhenOnline) {
  Visit("EventPopups");
  Press("showNotice");
  EXPECT_TRUE(TextOf("textNotifi").starts_with("The event ends in [FFFF00FF]08:11:59:5"));
  Press("popup_notifi_finish_event/start");
  EXPECT_TRUE(scene()->IsActiveNotifiFinishEventPopup());
  EXPECT_FALSE(scene()->IsActiveEventPopup());
  GoOnline();
  Press("popup_notifi_finish_event/start");
  EXPECT_FALSE(scene()->IsActiveNotifiFinishEventPopup());
  EXPECT_TRUE(scene()->IsActiveEventPopup());
}

}  // namespace
