#include "game/events/live_event.h"
#include "game/events/panel_select_level_event.h"
#include "game/map/pre_level_item.h"
#include "game/net/net_manager.h"
#include "game/popups/loading_scene_manager.h"
#include "tests/game/events/event_play.h"

namespace {

constexpr const char *kInfo = "summer_holiday_event_detail", *kTicket = "summer_holiday_event_ticket";

// The pre-level popup of the event, with one of three power-ups chosen.
class EventTicketsTest : public EventPlay {
 public:
  EventTicketsTest() {
    CacheGame::SetTotalItemPowerUp(3);
    PreLevelItem::All()[0].Toggle();
  }
  void OpenWith(const std::string& reply) {
    if (!NetManager::IsOnline()) GoOnline();
    server.Answer(kInfo, reply);
    scene()->HideSelectLevelPopup();
    LiveEvent::OpenPreLevel();
    hand.Wait(0.5);
  }
  void ExpectATicketForTheNextStart() {
    server.TakeEvents();
    OpenWith(R"({"info": {"ticket": 0}})");
    Press("btnStartEvent");
    EXPECT_TRUE(hand.WaitUntil([] { return Scenes::ActiveName() == "LevelSummer"; }, 5));
    EXPECT_TRUE(server.Take(kTicket).empty());
  }
  static float CountdownAlpha() { return Shopper::Shown("panelEvent/lCountdown")->Get<Label>()->alpha(); }
};

TEST_F(EventTicketsTest, ShowsTheTicketsAndCountsDownToTheNext) {
  for (auto [seconds, text] :
       {std::pair{"90061", "25:01:01"}, {"360000", "100:00:00"}, {"4294967306", "1193046:28:26"}}) {
    OpenWith(std::string(R"({"info": {"ticket": 2, "refillRemain": )") + seconds + "}}");
    EXPECT_EQ(TextOf("panelEvent/lCountdown"), std::string("[be3439]") + text + "[-]");
    EXPECT_EQ(CountdownAlpha(), 1);
  }
  EXPECT_EQ(TextOf("btnStartEvent/words"), "START x2");

  server.Push(kInfo, R"({"info": {"ticket": 2, "refillRemain": 600}})");
  hand.Wait(0.1);
  Calendar::Set(Calendar::Now() + Interval::Hours(1));
  for (int look = 0; look < 4; ++look) {
    hand.Wait(1.3);
    EXPECT_EQ(TextOf("panelEvent/lCountdown"), "[be3439]00:00:00[-]") << "the earlier countdown has stopped";
  }

  OpenWith(R"({"info": {"ticket": 5}})");
  EXPECT_EQ(CountdownAlpha(), 0);
}

TEST_F(EventTicketsTest, SendsNothingWithoutATicketOrAConnection) {
  const std::string offline = ScriptLocalization::notifi_pvp_disconnect_server();
  LiveEvent::OpenPreLevel();
  hand.Wait(0.5);
  ExpectRefusal("btnStartEvent", offline);

  OpenWith(R"({"status": 34, "message": "It is over"})");
  EXPECT_TRUE(Reads("It is over"));
  ExpectRefusal("btnStartEvent", offline);
  OpenWith("{}");
  ExpectRefusal("btnStartEvent", offline);
  OpenWith(R"({"info": {"ticket": 0, "refillRemain": 5}})");
  ExpectRefusal("btnStartEvent", ScriptLocalization::msg_not_enough_ticket());

  OpenWith(R"({"info": {"ticket": 1}})");
  server.isDown = true;
  server.Drop();
  hand.Wait(0.2);
  ExpectRefusal("btnStartEvent", offline);
  EXPECT_FALSE(IsShown("waitingForServer"));
  EXPECT_TRUE(server.Take(kTicket).empty());
}

TEST_F(EventTicketsTest, TwoFastTapsCostOneTicketAndOneSetOfItems) {
  OpenWith(R"({"info": {"ticket": 2}})");
  hand.Tap("btnStartEvent");
  Scenes::FindFirst<PanelSelectLevelEvent>()->Play();
  hand.Wait(0.1);
  EXPECT_EQ(server.Take(kTicket).size(), 1u);
  EXPECT_EQ(CacheGame::GetTotalItemPowerUp(), 3);

  server.Push(kTicket);
  server.Push(kTicket);
  ASSERT_TRUE(hand.WaitUntil([] { return Scenes::ActiveName() == "LevelSummer"; }, 5));
  EXPECT_EQ(CacheGame::GetTotalItemPowerUp(), 2);
  EXPECT_EQ(GameContext::modeGamePlay, GameContext::ModeGamePlay::Events);
}

TEST_F(EventTicketsTest, ThePopupStaysOpenUntilAnErrorSilenceOrADisconnectFreesIt) {
  const std::pair<const char*, std::function<void()>> endings[] = {
      {"error", [&] { server.Push(kTicket, R"({"status": 30, "message": "Empty"})"); }},
      {"disconnect", [&] { server.Drop(); }},
      {"silence", [&] { hand.Wait(8); }},
  };
  for (const auto& [name, end] : endings) {
    SCOPED_TRACE(name);
    OpenWith(R"({"info": {"ticket": 2}})");
    Press("btnStartEvent");
    for (const char* wayOut : {"popup_select_level/close", "popup_select_level/upgrade"}) Press(wayOut);
    hand.Back();
    hand.Wait(0.5);
    ASSERT_TRUE(scene()->IsActiveSelectLevelPopup());
    EXPECT_FALSE(scene()->IsActiveShopPopup());

    end();
    hand.Wait(0.3);
    Press("popup_select_level/close");
    EXPECT_FALSE(scene()->IsActiveSelectLevelPopup());
    EXPECT_EQ(CacheGame::GetTotalItemPowerUp(), 3);
    ASSERT_TRUE(hand.WaitUntil([] { return NetManager::IsOnline(); }, 5));
  }
}

TEST_F(EventTicketsTest, ATicketThatWasTakenTooLateServesTheNextStart) {
  OpenWith(R"({"info": {"ticket": 1}})");
  Press("btnStartEvent");
  hand.Wait(10);
  Press("popup_select_level/close");
  server.Push(kTicket);
  hand.Wait(0.5);
  EXPECT_EQ(Scenes::ActiveName(), "Home");
  ExpectATicketForTheNextStart();
}

TEST_F(EventTicketsTest, ATicketThatIsTakenBehindTheLoadingScreenServesTheNextStart) {
  OpenWith(R"({"info": {"ticket": 1}})");
  Press("btnStartEvent");
  LoadingSceneManager::Instance()->LoadSceneMainUI("SelectLevel");
  server.Push(kTicket);
  ASSERT_TRUE(hand.WaitUntil([] { return Scenes::ActiveName() == "SelectLevel"; }, 5));
  hand.Wait(0.5);
  EXPECT_EQ(CacheGame::GetTotalItemPowerUp(), 3);
  ExpectATicketForTheNextStart();
}

}  // namespace
