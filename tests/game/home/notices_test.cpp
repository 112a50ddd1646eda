/*
 * Pushes messages from the scripted server to an online player on the home screen and checks what
 * opens, what is paid and what is reported back. Notices come through Notify, which notes the gold
 * first, so that GoldGained measures from the latest notice on. Announcements come through
 * Announce and feed one ticker, whose text, position and end are tested against the length of its
 * text. Many waits are derived from how long a reward or the ticker stays on the screen, so a
 * change to those times has to be carried over here.
 */
#include <cmath>

#include "engine/device/ad_stand_in.h"
#include "engine/device/device.h"
#include "engine/ui/texture.h"
#include "game/net/steering_messages.h"
#include "game/notices/button_text_running.h"
#include "game/popups/element_item_info.h"
#include "game/shop/iap_callback_manager.h"
#include "game/shop/packs/popup_card_pack.h"
#include "game/state/craft_entry.h"
#include "game/state/purse.h"
#include "tests/game/home/home_play.h"

namespace {

// Starts each test on the home screen with a connection, and offers one group of helpers for
// notices and one for the ticker. Gold is compared with the amount held just before the last
// Notify, not with that at the start of the test.
class NoticesTest : public HomePlay {
 protected:
  // The two types of notice: the first waits for a button before it opens or grants anything, the
  // second does both without asking.
  static constexpr int32_t kAsks = 0, kActsAtOnce = 1;

  NoticesTest() {
    GoHome();
    GoOnline();
  }

  // Sends a notice, by default with 300 gold.
  void Notify(const std::string& url, int32_t type, std::vector<PromotionItem> items = {{1, 300}}) {
    // Must be read before the push, or a reward granted at once would be missing from GoldGained.
    goldBefore_ = Purse::Total(Purse::Gold);
    server.Push(SCNotifyMessage{.id = 7, .url = url, .type = type, .promotionItems = items});
    hand.Wait(0.5);
  }
  int32_t GoldGained() const { return Purse::Total(Purse::Gold) - goldBefore_; }

  void Announce(const std::string& text) {
    // The text goes into the JSON as it is, so it must not contain quotes or backslashes.
    server.Push("speaker", R"({"message": ")" + text + "\"}");
    hand.Wait(0.04);
  }
  static Label& Ticker() { return *Scenes::Find("lTextRunning")->Get<Label>(); }
  static float TickerX() { return Ticker().object().localPosition().x; }
  // Expects the ticker to end after this time, at the far end of its way.
  void ExpectTickerEndsIn(double seconds) {
    // Looks 0.3 s before the expected end, when the text must still be running, and again 0.2 s
    // after it.
    hand.Wait(seconds - 0.3);
    ASSERT_TRUE(run().IsTextRunningPopupActive());
    EXPECT_NEAR(TickerX(), -Ticker().width() - 360, 70);
    hand.Wait(0.5);
    EXPECT_FALSE(run().IsTextRunningPopupActive());
  }

 private:
  int32_t goldBefore_ = 0;
};

TEST_F(NoticesTest, EachCodeOpensItsScreenAndNoneBlocksTheScreen) {
  // A row with only a code expects no popup but still the 300 gold: a well-formed code that leads
  // nowhere doesn't cost the player the reward. The order counts, as 29,5,2 puts a card offer on
  // sale, which then keeps 29,5,3 from opening.
  const struct {
    const char *url, *popups = "";
    int32_t gold = 300;
  } cases[] = {
      {"1", "POPUP_SHOP"},
      {"2", "profile"},
      {"3", "POPUP_SHOP"},
      {"5", "ranking"},
      {"6", "ranking"},
      {"7", "POPUP_3PACK"},
      {"8", "POPUP_3PACK"},
      {"9", "POPUP_3PACK"},
      {"10", "POPUP_SELECT_AIRCRAFT"},
      {"11", "POPUP_SELECT_WINGMAN"},
      {"12", "POPUP_ROYALTY"},
      {"16", "register"},
      {"19", "POPUP_RATE"},
      {"22", "POPUP_SHOP"},
      {"23", "POPUP_3PACK"},
      {"24", "POPUP_SHOP"},
      {"27", "POPUP_PUSH_SALE_INFINITY_PACK"},
      {"28", "POPUP_PUSH_SALE_TICKET_LUCKYWHEEL"},
      {"25,3", "POPUP_SALE_GOLD_GEM"},
      {"26,3", "POPUP_SALE_GOLD_GEM"},
      {"30,50,2", "POPUP_PUSH_SALE_AIRCRAFT"},
      {"29,5,2", "POPUP_CARD_PACK"},
      // These open nothing: no action, an unknown one, a card offer on sale, an owned ship, no such ship or pack.
      {""},
      {"-1"},
      {"4"},
      {"13"},
      {"1,2"},
      {"27,3"},
      {"31,50,2"},
      {"29,5,3"},
      {"30,50,1"},
      {"30,50,4"},
      {"30,50,99"},
      {"26,9"},
      // Malformed codes grant nothing.
      {"abc", "", 0},
      {"26,x", "", 0},
      {"2600", "", 0},
      {"30,50,", "", 0},
      {"30,5000", "", 0},
  };
  for (const auto& each : cases) {
    SCOPED_TRACE(each.url);
    GoHome();
    Notify(each.url, kActsAtOnce);
    // Together with the wait in Notify this makes 4.2 s, after which the display of the reward
    // must be gone and only the opened screen may remain.
    hand.Wait(3.7);
    EXPECT_EQ(OpenPopups(), each.popups);
    EXPECT_EQ(GoldGained(), each.gold);
  }
}

TEST_F(NoticesTest, SomeCodesLeaveTheGameOrTheScene) {
  // Discards what the device has recorded so far, so that the next Take sees only the links of
  // this test.
  Device::Take();
  for (const char* url : {"26,12", "file:///etc/passwd", "https://example.com/news"}) Notify(url, kActsAtOnce);
  // Of the three, only the web address reaches the device; the path to a local file and the number
  // 12 open nothing.
  EXPECT_EQ(Device::Take("open "), std::vector<std::string>{"open https://example.com/news"});

  for (int times = 0; times < 2; ++times) Notify("20", kActsAtOnce);  // the first may only load the ad
  EXPECT_TRUE(AdStandIn::Instance()->showing());
  AdStandIn::Instance()->Finish(true);

  Notify("17", kActsAtOnce);
  ASSERT_TRUE(hand.WaitUntil([] { return Scenes::ActiveName() == "PVPMain"; }, 5));
  // The reward is paid even though the notice leaves the scene.
  EXPECT_EQ(GoldGained(), 300);
  hand.Wait(1);
  hand.Tap("popupMainPvP/back");
  EXPECT_TRUE(hand.WaitUntil([] { return Scenes::ActiveName() == "Home"; }, 5));
}

TEST_F(NoticesTest, APackThatWasBoughtIsNotPushed) {
  CacheGame::SetPurchasedStarterPack(1);
  Notify("9", kActsAtOnce, {});
  EXPECT_EQ(OpenPopups(), "");
  // The flag must stay unset when the pack isn't offered; the notice for another pack then shows
  // that it does get set.
  EXPECT_FALSE(IAPCallbackManager::Instance()->isServerPush);
  Notify("7", kActsAtOnce, {});
  EXPECT_TRUE(IAPCallbackManager::Instance()->isServerPush);
}

// The link's last number is a ship, to which the server may add 10; 0 stands for general cards.
TEST_F(NoticesTest, ACardOfferOpensForEveryShipThatExists) {
  // Traced by number: 12 is ship 2, 20 is ship 10 and 11 is ship 1, while 0 stays 0.
  for (auto [link, ship] : {std::pair{"29,10,12", 2}, {"29,5,0", 0}, {"29,5,20", 10}, {"29,5,11", 1}}) {
    SCOPED_TRACE(link);
    // Ends the offer of the previous row, which would otherwise keep this one from opening.
    CacheGame::PopupCardPackIsSelling = 0;
    GoHome();
    Notify(link, kActsAtOnce, {});
    EXPECT_EQ(OpenPopups(), "POPUP_CARD_PACK");
    EXPECT_EQ(PopupCardPack::IndexAircraftSell, ship);
  }
  CacheGame::PopupCardPackIsSelling = 0;
  // None of these names a ship, even with 10 taken off: 15 would be 5 and 21 would be 11.
  for (const char* link : {"29,5,4", "29,5,15", "29,5,21", "29,5,-1"}) {
    GoHome();
    Notify(link, kActsAtOnce, {});
    EXPECT_EQ(OpenPopups(), "") << link;
    // A refused link must not count as an offer on sale, or it would block the next valid one.
    EXPECT_EQ(CacheGame::PopupCardPackIsSelling, 0) << link;
  }
}

TEST_F(NoticesTest, OnlyNoAndTheReceiptAreReportedAndOnlyYesOrOkGrants) {
  Notify("23", kAsks);
  Press("notify/no");
  EXPECT_EQ(OpenPopups(), "");
  EXPECT_EQ(GoldGained(), 0);
  // Set although the player said no, so it comes from the notice itself and not from the answer.
  EXPECT_TRUE(GameContext::serverSaleVipPack);
  Json click = server.Take("notify_click").at(0);
  EXPECT_EQ(std::pair(click["id"].Int(), click["ok"].Int()), (std::pair<int64_t, int64_t>(7, 0)));

  for (auto [url, button] : {std::pair{"", "notify/ok"}, {"13", "notify/yes"}}) {
    Notify(url, kAsks);
    EXPECT_EQ(GoldGained(), 0);
    Press(button);
    EXPECT_EQ(GoldGained(), 300);
  }
  // Yes and OK grant without a report. It is the receipt, pressed afterwards, that sends ok = 1.
  EXPECT_TRUE(server.Take("notify_click").empty());
  Press("notify/received");
  EXPECT_EQ(OpenPopups(), "");
  EXPECT_EQ(server.Take("notify_click").at(0)["ok"].Int(), 1);
}

TEST_F(NoticesTest, AVideoPaysOnlyWhenItIsWatched) {
  AdStandIn& ads = *AdStandIn::Instance();
  for (auto [available, watched] : {std::pair{false, false}, {true, false}, {true, true}}) {
    ads.videoAvailable = available;
    Notify("21", kActsAtOnce);
    // Without a video there is nothing to finish.
    if (available) ads.Finish(watched);
    hand.Wait(4.2);
    EXPECT_EQ(GoldGained(), watched ? 300 : 0);
    EXPECT_EQ(OpenPopups(), "");
  }

  Notify("21", kActsAtOnce);
  // Replaces the notice while its video is still running. Notify also takes a new starting amount,
  // so the gold counted below comes from the end of the video alone.
  Notify("", kAsks, {{1, 5}});
  ads.Finish(true);
  hand.Wait(0.1);
  EXPECT_EQ(GoldGained(), 300) << "the video's own reward, not that of the notice which replaced it";
  // The second notice is still open and waits for its own answer.
  EXPECT_TRUE(Shows("urlNull"));
}

TEST_F(NoticesTest, ANewNoticeStartsAfresh) {
  Notify("13", kAsks);
  Press("notify/yes");
  Notify("24", kAsks);
  // Brings the time since the first yes to 4.6 s, longer than a reward is displayed, so that the
  // end of the first notice's reward falls while the second is open and must not disturb it.
  hand.Wait(3.6);
  Press("notify/yes");
  EXPECT_TRUE(scene().IsActiveShopPopup());
  EXPECT_EQ(GoldGained(), 300);
}

TEST_F(NoticesTest, GrantsThreeRewardsAndCountsCraftFromOne) {
  // The numbers count from one: ship 2, wingman 3, weapon 2. The gold is the fourth item, and only
  // three are granted, so it is left out.
  Notify("", kActsAtOnce, {{6, 2}, {7, 3}, {8, 2}, {1, 300}});
  EXPECT_TRUE(CraftEntry(AircraftTypeEnum::SkyWraith).IsEquipped());
  EXPECT_TRUE(CraftEntry(WingmanTypeEnum::Lazer).IsEquipped());
  EXPECT_EQ(CacheGame::GetSecondaryWeaponSelected(), 2);
  EXPECT_EQ(GoldGained(), 0);

  // A ship and a weapon that don't exist, and an item of a later version: each gets its place and grants nothing.
  Notify("", kActsAtOnce, {{6, 4}, {8, 9}, {77, 300}});
  EXPECT_EQ(Scenes::FindAll<ElementItemInfo>().size(), 3u);
  hand.Wait(4);
  EXPECT_EQ(OpenPopups(), "");
  // After a crash the choices must come from storage, and the items that don't exist must not have
  // replaced them.
  Restart(Crash, "Home");
  EXPECT_EQ(CacheGame::GetSpaceShipUserSelected(), 2);
  EXPECT_EQ(CacheGame::GetWingManLeftUserSelected(), 3);
  EXPECT_EQ(CacheGame::GetSecondaryWeaponSelected(), 2);
}

TEST_F(NoticesTest, AnImageKeepsItsShapeAndABrokenOneStaysEmpty) {
  // A PNG of 2 x 1 pixels.
  const unsigned char png[] = {137, 80,  78,  71, 13, 10, 26, 10,  0,   0,  0,  13, 73,  72,  68, 82, 0,
                               0,   0,   2,   0,  0,  0,  1,  8,   0,   0,  0,  0,  209, 73,  32, 86, 0,
                               0,   0,   11,  73, 68, 65, 84, 120, 156, 99, 96, 96, 0,   0,   0,  3,  0,
                               1,   184, 173, 58, 99, 0,  0,  0,   0,   73, 69, 78, 68,  174, 66, 96, 130};
  server.pages["good.png"] = std::string(std::begin(png), std::end(png));
  server.pages["bad.png"] = "no picture";
  for (std::string file : {"good.png", "bad.png"}) {
    server.Push(SCNotifyMessage{.urlImage = "http://localhost/" + file});
    hand.Wait(0.5);
    UITexture& image = *Scenes::Find("sImage")->Get<UITexture>();
    // Only the readable file gives a picture, but the frame must be twice as wide as high in both
    // rounds.
    EXPECT_EQ(bool(image.photo()), file == "good.png");
    EXPECT_FLOAT_EQ(image.width(), 2 * image.height());
  }
  // A single press leaves nothing open, so the second notice took the place of the first and
  // wasn't stacked on it.
  Press("notify/ok");
  EXPECT_EQ(OpenPopups(), "");
}

TEST_F(NoticesTest, ANewFeatureReportsTheYes) {
  for (std::string button : {"cancel", "start"}) {
    server.Push("new_feature_notify", R"({"action": "go_to_clan_war", "message": "The war is on"})");
    hand.Wait(0.5);
    Press("notify_feature/" + button);
    EXPECT_EQ(OpenPopups(), button == "start" ? "clan" : "");
    // The comparison is 1 for start and 0 for cancel, which must not be reported.
    EXPECT_EQ(server.Take("new_feature_click_yes").size(), button == "start");
  }
}

TEST_F(NoticesTest, TheTickerTakesHalfASecondForEachCharacter) {
  Announce("Grüße, Pilot");
  // The text enters at x = 360, and the small tolerance covers the way it has moved since the
  // push.
  EXPECT_NEAR(TickerX(), 360, 10);
  hand.Wait(2);
  float reached = TickerX();
  Announce("Second!");
  EXPECT_EQ(Ticker().text(), "Grüße, Pilot Second!");
  EXPECT_NEAR(TickerX(), reached, 10);
  // The joined text has 12 + 1 + 7 = 20 characters and takes 10 s, of which 2 have passed. Counted
  // in bytes, ü and ß would each add one and make it 11 s.
  ExpectTickerEndsIn(10 - 2);

  hand.Wait(30);
  // After the ticker has ended, a new text starts from the edge and isn't joined to the old one.
  // Its 10 characters take 5 s.
  Announce("Once again");
  EXPECT_NEAR(TickerX(), 360, 10);
  ExpectTickerEndsIn(5);
  GoHome();
  EXPECT_FALSE(run().IsTextRunningPopupActive());
}

TEST_F(NoticesTest, TheTickerContinuesInTheNextMenuSceneWithoutItsLink) {
  // Forty characters take 20 s in all.
  run().ShowTextRunningPopup(std::string(40, 'x'), 360, 0, "https://example.com");
  hand.Wait(8);
  Device::Take();
  hand.Tap("text_running");
  EXPECT_EQ(Device::Take("open ").size(), 1);
  float reached = TickerX();
  Open("Level1");
  hand.Wait(3);
  EXPECT_FALSE(run().IsTextRunningPopupActive());
  Open("Home");
  // The ticker was hidden in the level and its way stood still, so the 3 s spent there don't
  // count.
  EXPECT_NEAR(TickerX(), reached, 15);
  hand.Tap("text_running");
  EXPECT_TRUE(Device::Take("open ").empty());
  // Of the 20 s, 8 were used before the level; a little less than 12 remains, as taps and scene
  // changes take some time too.
  ExpectTickerEndsIn(11.8);
}

// Whatever happens meanwhile, what has made room for the ticker is back when it ends.
TEST_F(NoticesTest, TheScreenMakesRoomForTheTickerOnlyWhileItRuns) {
  auto heights = [] {
    std::vector<long> all;
    for (const char* each : {"panel3Difficult", "objTotalStar", "panel_btn_pack_top", "panel_btn_video_top"})
      all.push_back(std::lround(Scenes::Find(each)->localPosition().y));
    return all;
  };
  auto heading = [] { return Scenes::Find("heading")->Get<Label>()->shownAlpha(); };
  const std::string tenSeconds(20, 'x');

  Open("SelectLevel");
  hand.Wait(1.1);
  const std::vector<long> usual = heights();
  std::vector<long> lower = usual;
  // Each of the four parts moves down by the same 56 units while the ticker runs.
  for (long& each : lower) each -= 56;
  Announce(tenSeconds);
  hand.Wait(1);
  EXPECT_EQ(heights(), lower);

  scene().ShowSettingPopup();
  hand.Wait(5);
  Announce(tenSeconds);
  // The text is joined to the running one: 41 characters take 20.5 s, of which about 6 have
  // passed. The ticker thus ends behind the settings popup, and the parts must be back in place as
  // soon as it closes.
  hand.Wait(16);
  scene().HideSettingPopup();
  EXPECT_EQ(heights(), usual);

  Announce(tenSeconds);
  hand.Wait(4);
  // Changes scenes while the ticker runs: here the heading makes way for it, and back in
  // SelectLevel the parts must be lowered afresh, although that scene has only just opened.
  Open("PVPMain");
  hand.Wait(1);
  EXPECT_EQ(heading(), 0);
  Open("SelectLevel");
  hand.Wait(1);
  EXPECT_EQ(heights(), lower);
  // By now about 11 s have passed since the announcement, more than its 10.
  hand.Wait(5);
  EXPECT_EQ(heights(), usual);
  Open("PVPMain");
  hand.Wait(1);
  EXPECT_EQ(heading(), 1);
}

}  // namespace
