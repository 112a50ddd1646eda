#include "game/events/live_event.h"
#include "game/map/pre_level_item.h"
#include "game/net/net_manager.h"
#include "game/state/tormek_mail.h"
#include "tests/game/events/event_play.h"

namespace {

// A button that makes the player wait for the server, and what the server's success costs and brings.
struct ServerWaitCase {
  const char* name;
  void (*open)();
  const char *button, *event, *success;
  std::map<int32_t, int64_t> changes;  // by reward key
};

const ServerWaitCase kWaits[] = {
    {"buying a card",
     [] { PopupManagerPelar::Instance()->ShowPanelInShop(TypePanelShowInShop::CardRandom); },
     "card1/enableBtnBuy",
     "random_shop_buy_item",
     R"({"itemId": 11})",
     {{2, -60}, {11, 15}}},
    {"redrawing the cards",
     [] { PopupManagerPelar::Instance()->ShowPanelInShop(TypePanelShowInShop::CardRandom); },
     "canReset",
     "random_shop_reset",
     "{}",
     {{2, -30}}},
    {"a season's reward",
     [] {
       PopupManager::Instance()->ShowClaimPopup({{1, 100}}, "season", true);
     },
     "confirm",
     "pvp_session_rewarded_claim",
     "{}",
     {{1, 100}}},
    {"an event's ticket",
     [] {
       if (!PreLevelItem::All()[0].IsChosen()) PreLevelItem::All()[0].Toggle();
       LiveEvent::OpenPreLevel();
     },
     "btnStartEvent",
     "summer_holiday_event_ticket",
     "{}",
     {{3, -1}}},
};

class WaitsTest : public EventPlay {
 public:
  WaitsTest() {
    CacheGame::SetTotalItemPowerUp(9);
    Purse::Add(Purse::Gem, 1000, "", "");
    server.Answer("my_random_shop", R"({"shop": {"resetPrice": 30, "timeToReset": 90000, "resetRemain": 1,
      "shopItems": [{"id": 11, "name": "Aircraft2Card", "quantity": 15, "price": 60}]}})");
    server.Answer("summer_holiday_event_detail", R"({"info": {"ticket": 5}})");
    GoOnline();
  }
  // Returns what the player has while the server is silent.
  Stock Begin(const ServerWaitCase& wait) {
    GoHome();
    wait.open();
    hand.Wait(0.6);
    Stock before = Owned();
    Press(wait.button);
    EXPECT_EQ(server.Take(wait.event).size(), 1u);
    EXPECT_TRUE(IsShown("waitingForServer"));
    return before;
  }
};

TEST_F(WaitsTest, EndWithAMessageAndCountALateAnswerOnce) {
  for (const ServerWaitCase& wait : kWaits) {
    SCOPED_TRACE(wait.name);
    Stock expected = Begin(wait);
    EXPECT_TRUE(hand.WaitUntil([] { return Reads(ScriptLocalization::msg_order_not_answered()); }, 15));
    EXPECT_FALSE(IsShown("waitingForServer"));
    EXPECT_EQ(Owned(), expected);

    for (int times = 0; times < 2; ++times) server.Push(wait.event, wait.success);
    hand.Wait(0.2);
    for (auto [key, change] : wait.changes) expected[key] += change;
    EXPECT_EQ(Owned(), expected);
  }
}

TEST_F(WaitsTest, EndWithTheConnectionAndAreNotRepeatedAfterTheNextLogin) {
  for (const ServerWaitCase& wait : kWaits) {
    SCOPED_TRACE(wait.name);
    Stock before = Begin(wait);
    server.Drop();
    hand.Wait(0.1);
    EXPECT_TRUE(Reads(ScriptLocalization::notifi_pvp_disconnect_server()));
    EXPECT_FALSE(IsShown("waitingForServer"));

    ASSERT_TRUE(hand.WaitUntil([] { return NetManager::IsOnline(); }, 6));
    hand.Wait(0.5);
    EXPECT_TRUE(server.Take(wait.event).empty());
    server.Push(wait.event, wait.success);
    hand.Wait(0.2);
    EXPECT_EQ(Owned(), before) << "an answer to nothing";
  }
}

// The server answers an order from before the loss, since it has kept the session. If the player has given the order
// again meanwhile, one answer is one purchase.
TEST_F(WaitsTest, CountAnAnswerOnceThatIsGivenAfterTheReconnection) {
  server.remembers = true;
  auto reconnect = [&] {
    server.Drop();
    ASSERT_TRUE(hand.WaitUntil([] { return !NetManager::IsOnline(); }, 1));
    ASSERT_TRUE(hand.WaitUntil([] { return NetManager::IsOnline(); }, 6));
  };
  reconnect();
  for (const ServerWaitCase& wait : kWaits) {
    for (bool isRepeated : {false, true}) {
      SCOPED_TRACE(wait.name);
      Stock expected = Begin(wait);
      reconnect();
      if (isRepeated) expected = Begin(wait);
      for (int times = 0; times < 2; ++times) server.Push(wait.event, wait.success);
      hand.Wait(0.5);
      for (auto [key, change] : wait.changes) expected[key] += change;
      EXPECT_EQ(Owned(), expected);
    }
  }
}

}  // namespace
