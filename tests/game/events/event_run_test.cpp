#include <fstream>

#include "engine/object/messages.h"
#include "game/levels/main_scene.h"
#include "game/levels/panel_ui_top.h"
#include "game/net/event_messages.h"
#include "game/net/event_name.h"
#include "game/net/net_manager.h"
#include "game/player/craft/all_player_manager.h"
#include "game/player/craft/player_init.h"
#include "game/popups/order.h"
#include "tests/dodger.h"
#include "tests/game/events/event_play.h"
#include "tools/stand_in.h"

namespace {

// The event from the program's start, against the stand-in server.
struct EventRunTest : Play {
  static constexpr EventResource kCircuits = EventPlay::kCircuits;

  EventRunTest() {
    Calendar::Set(DateTime(2030, 3, 1, 9));
    CacheGame::SetMaxLevel("Normal", 8);
  }
  void Launch(Exit exit = Quit) {
    Restart(exit);
    GameContext::showPopupDailyLogin = false;
    Reach("Home");
    ASSERT_TRUE(hand.WaitUntil(NetManager::IsOnline, 15));
    hand.Wait(3);
  }
  void Reach(const std::string& scene) {
    ASSERT_TRUE(hand.WaitUntil([&] { return Scenes::ActiveName() == scene; }, 15)) << scene;
    hand.Wait(1);
  }
  void Tap(const std::string& target) {
    hand.Tap(target);
    hand.Wait(0.6);
  }
  void EnterEvent() {
    Tap("btnExtraEvent");
    Tap("btnEvent");
  }
  static std::string Tickets() { return Shopper::TextOf("btnStartEvent/words"); }

  StandIn server;
};

TEST_F(EventRunTest, ATicketBuysAFlightWhoseCircuitsUnlockAStep) {
  Dodger::TakeShip(25);
  Launch();
  EnterEvent();
  Tap("playEvent");
  EXPECT_EQ(Tickets(), "START x5");
  Tap("btnStartEvent");
  Reach("LevelSummer");

  const PanelUITop& panel = *PanelUITop::Instance();
  hand.Wait(5);
  EXPECT_EQ(panel.numWaveEventPassed, 0) << "the first wave is still there";
  Dodger dodger(hand, *AllPlayerManager::LocalPlayer());
  while (!MainScene::Instance()->gameFinished) dodger.Play(1);
  EXPECT_GT(AllPlayerManager::LocalPlayer()->Life(), 0);
  EXPECT_LT(panel.timePlayLevel, 250) << "the boss has left before the time was up";
  EXPECT_FALSE(Scenes::FindWithTag("Boss3_Shield_Core"));
  EXPECT_GE(panel.numWaveEventPassed, 11);
  hand.Wait(5);
  const int32_t collected = kCircuits.Accumulated();
  EXPECT_NEAR(collected, 125, 45);
  EXPECT_EQ(Shopper::TextOf("panelEventsMode/lNumResourcesEvents"), std::to_string(collected));
  EXPECT_EQ(Scenes::Find("popupLose")->FindPart<UISprite>("frame")->spriteName(), "ui_popup");
  EXPECT_EQ(EventPlay::kIceCream.Balance(), 0);

  Tap("popupLose/retry");
  Reach("Home");
  hand.Wait(4);  // an interstitial ad
  EXPECT_EQ(server.Accounts().Items().at(0)["progress"]["gold"], Json(CachePvp::GetGold()));
  EXPECT_EQ(Tickets(), "START x4");
  hand.Back();
  hand.Wait(0.6);
  Tap("step1/sBtnClaim");
  EXPECT_TRUE(Shopper::popups().IsActiveItemRewardPopup());

  Launch(Crash);
  EnterEvent();
  EXPECT_EQ(Shopper::TextOf("lAccumulatedresources"), std::to_string(collected));
  EXPECT_EQ(Shopper::TextOf("step1/sBtnClaim/words"), ScriptLocalization::claimed());
  Tap("playEvent");
  EXPECT_EQ(Tickets(), "START x4");
  EXPECT_TRUE(Shopper::TextOf("panelEvent/lCountdown").starts_with("[be3439]03:5"));

  Calendar::Set(Calendar::Now() + Interval::Hours(4));
  Tap("popup_select_level/close");
  Tap("playEvent");
  EXPECT_EQ(Tickets(), "START x5");
}

TEST_F(EventRunTest, NothingOfItShowsWhenItsDatesArePastOrUnreadable) {
  for (auto [finish, running] : {std::pair{"3/20/2030", true}, {"3/1/2030", false}, {"31/8/2030", false}}) {
    SCOPED_TRACE(finish);
    std::ofstream(server.folder() + "/remote_config.json")
        << Json(Json::Object{{"tormek_day_finish_event_summerend2019", finish},
                             {"tormek_day_finish_promote_event_build228", finish}})
               .Dump();
    Launch();
    EXPECT_EQ(EventPlay::IsShown("btnPromoteEvent"), running);
    EXPECT_EQ(EventPlay::IsShown("btnExtraEvent"), running);
    EXPECT_FALSE(Shopper::popups().IsActiveNotifiFinishEventPopup());
    Shopper::popups().ShowExtraPopup();
    hand.Wait(0.5);
    EXPECT_EQ(EventPlay::IsShown("btnEvent"), running);
    Shopper::popups().ShowPanelInShop(TypePanelShowInShop::Upgrade);
    EXPECT_EQ(EventPlay::IsShown("btnIAPEventObj"), running);
    GameContext::modeGamePlay = GameContext::ModeGamePlay::Campaign;
    Open("Level4");
    EXPECT_EQ(EventPlay::IsShown("lNumEventResources"), running);
  }
}

TEST_F(EventRunTest, TheServerGivesFiveTicketsAndNoneOutsideTheDates) {
  Launch();
  auto askForTicket = [&] {
    int32_t status = -1;
    int listener = Messages::Listen(EventName::SelectLevelEvent::SelectLvEventTicket, &Shopper::popups(),
                                    [&](const SCSelectLvEventTicket& reply) { status = reply.status; });
    Order(CSSelectLvEventTicket{}).Send();
    hand.Wait(0.2);
    Messages::StopListening(listener);
    return status;
  };
  for (int ticket = 0; ticket < 5; ++ticket) EXPECT_EQ(askForTicket(), SCMessage::SUCCESS);
  EXPECT_EQ(askForTicket(), SCSelectLvEventTicket::TICKET_IS_EMPTY);
  Calendar::Set(Calendar::Now() + Interval::Hours(5));
  hand.Wait(0.1);
  EXPECT_EQ(askForTicket(), SCMessage::SUCCESS);
  EXPECT_EQ(askForTicket(), SCSelectLvEventTicket::TICKET_IS_EMPTY);
  std::ofstream(server.folder() + "/remote_config.json") << R"({"tormek_day_finish_event_summerend2019": "2/1/2030"})";
  EXPECT_EQ(askForTicket(), SCSelectLvEventTicket::EVENT_IS_NOT_GOING_ON);
}

}  // namespace
