/*
 * Plays the home screen from the outside: the tests set the player's saved state, the clock and
 * the server's answers, open the screen, tap, and compare open popups, toasts and stored values.
 * State is mostly prepared before GoHome, because many things, such as daily grants and popups to
 * return to, are decided when the scene opens. Tables run within a single play, so what one row
 * stores or connects carries over to the next, and the order of rows matters. Waits are part of
 * the checks, since popups, toasts and countdowns need time to change.
 */
#include "engine/device/ad_stand_in.h"
#include "engine/device/billing.h"
#include "engine/input/input.h"
#include "engine/object/messages.h"
#include "engine/ui/root.h"
#include "engine/ui/sprite.h"
#include "game/home/duration_countdown_timer.h"
#include "game/home/home_buttons.h"
#include "game/home/home_scene.h"
#include "game/home/home_scene_jorvo.h"
#include "game/locale/script_localization.h"
#include "game/net/client_config.h"
#include "game/net/event_name.h"
#include "game/net/records/rewards.h"
#include "game/popups/reward_flight.h"
#include "game/state/cache_remote_config.h"
#include "game/state/craft_entry.h"
#include "game/state/purse.h"
#include "game/state/reward.h"
#include "game/state/vuro_cache_game.h"
#include "tests/game/home/home_play.h"

namespace {

using Mode = GameContext::ModeGamePlay;

// Adds two helpers to the home play: SetEvent places the event's period relative to the fixture's
// clock, and Column turns the layout of the top-right buttons into one string, so that a test can
// compare visibility and order at once.
class HomeTest : public HomePlay {
 protected:
  // Both dates are text in the order month/day/year, with an optional time. The getters of the
  // remote config store the value when they are given one.
  static void SetEvent(const char* start, const char* finish) {
    CacheRemoteConfig::GetDayStartEvent(start);
    CacheRemoteConfig::GetDayFinishEvent(finish);
  }

  // The visible buttons of the top-right column, from the top.
  static std::string Column() {
    // The map sorts by its key, and lower buttons have a smaller y, so the negated y lists them
    // from the top. Buttons at exactly the same height are joined in one entry, which makes an
    // overlap visible in the result.
    std::map<float, std::string> byDepth;
    for (SceneObject* button : Scenes::Find("column")->children()) {
      if (button->active()) byDepth[-button->localPosition().y] += std::string(button->name().str()) + ' ';
    }
    std::string names;
    // Turns the depth into a row number by cutting off the fraction: a button at y = -210 is in
    // row 2. Each name brings its own trailing space, so expected strings end with one.
    for (auto& [depth, name] : byDepth) names += std::to_string(int(depth / 105)) + ':' + name;
    return names;
  }
};

TEST_F(HomeTest, ANewDayGrantsOnceEvenIfTheGameEndsAtOnce) {
  server.isDown = true;
  CacheGame::SetBuyInfinityPack(1);
  CachePvp::RestoreVipPoints(5000);
  // Reads all five balances at the moment of the call, as the same lambda is used before and after
  // the day changes.
  auto owned = [] {
    return std::array{Purse::Total(Purse::Gold), CacheGame::GetTotalItemLife(), CacheGame::GetTotalItemPowerUp(),
                      VuroCacheGame::GetSpinTickets(), CacheGame::GetTotalItemActiveSkill()};
  };
  Open("Home");
  // Leaves the home screen at once, so that the crash comes before the game has had time to
  // settle. What the new day granted must be stored by then.
  hand.Tap("play");
  Restart(Crash);
  ASSERT_TRUE(hand.WaitUntil([] { return Scenes::ActiveName() == "Home"; }, 15));
  hand.Wait(1.3);
  // These are the balances after a single grant. Had the reopened home screen granted again, the
  // gold would already be 3000 and each of the others one higher.
  EXPECT_EQ(owned(), (std::array{2000, 1, 1, 2, 1}));
  EXPECT_EQ(Toast(), "");

  // Midnight is only about twelve hours after the first visit, so it is the change of date that
  // brings the next grant, not a full day gone by.
  Calendar::Set(DateTime(2027, 3, 2));
  GoHome();
  EXPECT_EQ(owned(), (std::array{3000, 2, 2, 3, 2}));
  hand.Wait(0.6);
  // Four line breaks separate five lines.
  EXPECT_EQ(std::ranges::count(Toast(), '\n'), 4) << "the gold and four VIP gifts: " << Toast();
}

TEST_F(HomeTest, ANewDayResetsTheDailyLimits) {
  using enum AircraftTypeEnum;
  // Each row reads and writes one stored counter and names its value on the next day. Not all fall
  // to 0: some return to an allowance of 5 or 10, and the use of CandyPine stays at 3, in contrast
  // to that of ThunderBolt.
  const struct {
    std::function<int32_t()> get;
    std::function<void(int32_t)> set;
    int32_t afterReset;
  } counters[] = {
      {CacheGame::GetTotalShowX3Coin, CacheGame::SetTotalShowX3Coin, 0},
      {CacheGame::GetNumUseHourlyRewardOneDay, CacheGame::SetNumUseHourlyRewardOneDay, 0},
      {CacheGame::GetNumShowStarterPackInLose, CacheGame::SetNumShowStarterPackInLose, 0},
      {CacheGame::GetRemainWatchAdsToGetPackToday, CacheGame::SetRemainWatchAdsToGetPackToday, 5},
      {CacheGame::GetNumGemGetToday, CacheGame::SetNumGemGetToday, 0},
      {CacheGame::GetNumCardGetToday, CacheGame::SetNumCardGetToday, 0},
      {CacheGame::GetNumUseVideoEndGameOneDay, CacheGame::SetNumUseVideoEndGameOneDay, 0},
      {CacheGame::GetNumItemEvent, CacheGame::SetNumItemEvent, 0},
      {CacheGame::GetTotalPlayEndless, CacheGame::SetTotalPlayEndless, 10},
      {[] { return VuroCacheGame::GetEventMissionProgress(4); },
       [](int32_t n) { VuroCacheGame::SetEventMissionProgress(4, n); }, 0},
      {[] { return VuroCacheGame::GetAircraftUsedTimePerDay(ThunderBolt); },
       [](int32_t n) { VuroCacheGame::SetAircraftUsedTimePerDay(ThunderBolt, n); }, 0},
      {[] { return VuroCacheGame::GetAircraftUsedTimePerDay(CandyPine); },
       [](int32_t n) { VuroCacheGame::SetAircraftUsedTimePerDay(CandyPine, n); }, 3},
  };
  // This visit comes before the counters are set, so that a reset due on the first visit of the
  // day can't wipe the 3s.
  GoHome();
  for (const auto& counter : counters) counter.set(3);
  GoHome();
  // A second visit on the same day must leave the counters alone. The pointer difference prints
  // the index of the row that failed.
  for (const auto& counter : counters) EXPECT_EQ(counter.get(), 3) << &counter - counters;
  Calendar::Set(DateTime(2027, 3, 2));
  GoHome();
  for (const auto& counter : counters) EXPECT_EQ(counter.get(), counter.afterReset) << &counter - counters;
}

TEST_F(HomeTest, TheBackKeyClosesTheVipPopupOverTheShopFirst) {
  GoHome();
  scene().ShowShopPopup();
  run().ShowVipPopup(false);
  run().ShowVipInfo();
  // Three presses for three layers: the first closes the VIP info, the second the VIP popup, the
  // third the shop. OpenPopups lists the scene's manager first and then the other, so the order of
  // the words isn't the order of stacking.
  for (const char* left : {"POPUP_SHOP vip", "POPUP_SHOP", ""}) {
    hand.Back();
    hand.Wait(0.4);
    EXPECT_EQ(OpenPopups(), left);
  }
}

TEST_F(HomeTest, TheBackKeyCancelsTheStoresSheetAndNothingBehindIt) {
  GoHome();
  Press("vipButton");
  Billing::Instance()->Purchase("inapp_luckywheel", "order");
  ASSERT_TRUE(Shows("purchase_sheet"));
  // The key goes down and isn't released here. The wait after it is kept short, so that only this
  // first press is judged and not a repeat, which could close the VIP popup too.
  Input::Key("Back", true);
  hand.Wait(0.15);
  EXPECT_FALSE(Shows("purchase_sheet"));
  EXPECT_EQ(OpenPopups(), "vip");
}

TEST_F(HomeTest, AHeldBackKeyWaitsForTheSceneAndThenRepeats) {
  Open("Home");
  Input::Key("Back", true);
  // The waits add up while the key stays down: no question after 0.5 s, open by 0.8 s, closed
  // again by 1.2 s, and open once more by 1.6 s. Each repeat toggles the exit popup.
  for (auto [seconds, asks] : {std::pair{0.5, false}, {0.3, true}, {0.4, false}, {0.4, true}}) {
    hand.Wait(seconds);
    EXPECT_EQ(scene().IsActiveExitGamePopup(), asks);
  }
}

TEST_F(HomeTest, ButtonsAnswerWithTheirFirstClosedGate) {
  const std::string offline = "No connection to the server.";
  // Rows in which two gates are closed fix the order of the checks, which differs by button.
  // Ranking at level 5 without a connection names the level, but the clan button at level 1
  // complains about the connection. Without a name, ranking asks to register before it looks at
  // its switch, while the clan button looks at its switch first.
  const struct {
    std::vector<std::string> taps;
    // Rows often come in pairs around a limit: B_Endless is refused at 6 and opens at 7, B_2vs2 is
    // refused at 21 and opens at 22.
    int level;
    bool online, named;
    // Points to the one switch of the server's version config to turn off in this row; null leaves
    // them as they are by default.
    bool SCVersionConfig::*closed;
    std::string popups, toast;
  } cases[] = {
      {{"play"}, 8, false, false, &SCVersionConfig::canStart, "update"},
      {{"btnNormalExtra"}, 8, false, false, &SCVersionConfig::canExtra, "update"},
      {{"vipButton"}, 1, false, false, nullptr, "vip"},
      {{"playerButton"}, 1, false, false, nullptr, "profile"},
      {{"columnToggle", "mailButton"}, 1, false, false, nullptr, "mail"},
      {{"columnToggle", "mailButton"}, 1, false, false, &SCVersionConfig::canMail, "update"},
      {{"rankingButton"}, 5, false, true, nullptr, "", "5"},
      {{"rankingButton"}, 6, false, true, nullptr, "", offline},
      {{"clanButton"}, 1, false, true, nullptr, "", offline},
      {{"chatButton"}, 1, false, true, nullptr, "", offline},
      {{"btnNormalExtra", "B_PvP"}, 1, false, true, nullptr, "POPUP_EXTRA", "You are offline"},
      {{"btnNormalExtra", "B_Endless"}, 6, false, false, nullptr, "POPUP_EXTRA", "6"},
      {{"btnNormalExtra", "B_Endless"}, 7, false, false, nullptr, "POPUP_SELECT_LEVEL"},
      {{"btnNormalExtra", "popupExtra/back"}, 7, false, false, nullptr, ""},
      {{"rankingButton"}, 6, true, false, &SCVersionConfig::canRank, "register"},
      {{"rankingButton"}, 6, true, true, &SCVersionConfig::canRank, "update"},
      {{"rankingButton"}, 6, true, true, nullptr, "ranking"},
      {{"clanButton"}, 10, true, true, nullptr, "", "10"},
      {{"clanButton"}, 11, true, false, &SCVersionConfig::canClan, "update"},
      {{"clanButton"}, 11, true, false, nullptr, "register"},
      {{"clanButton"}, 11, true, true, nullptr, "clan"},
      {{"chatButton"}, 1, true, true, &SCVersionConfig::canChatWorld, "update"},
      {{"chatButton"}, 1, true, false, nullptr, "register"},
      {{"chatButton"}, 1, true, true, nullptr, "chat_world"},
      {{"btnNormalExtra", "B_PvP"}, 6, true, true, nullptr, "POPUP_EXTRA", "6"},
      {{"btnNormalExtra", "B_PvP"}, 7, true, false, nullptr, "POPUP_EXTRA register"},
      {{"btnNormalExtra", "B_Tournament"}, 1, true, true, nullptr, "POPUP_EXTRA tournament"},
      {{"btnNormalExtra", "B_2vs2"}, 21, true, true, nullptr, "POPUP_EXTRA", "21"},
      {{"btnNormalExtra", "B_2vs2"}, 22, true, true, nullptr, "POPUP_EXTRA pvp_2v2"},
  };
  for (const auto& each : cases) {
    SCOPED_TRACE(&each - cases);
    CacheGame::SetMaxLevel("Normal", each.level);
    GoHome();
    // The connection lasts for the rest of the table and nothing here ends it, so the offline rows
    // must stand before the online ones.
    if (each.online && !CachePvp::isConnectServer) GoOnline();
    server.Answer("can_play_pvp");
    CachePvp::Name(each.named ? "Nova" : "");
    // A new config in each round undoes the switch that the previous row turned off.
    SCVersionConfig version;
    if (each.closed) version.*each.closed = false;
    CachePvp::sCVersionConfig(version);
    for (const std::string& tap : each.taps) Press(tap);
    EXPECT_EQ(OpenPopups(), each.popups);
    EXPECT_EQ(Toast().empty(), each.toast.empty());
    // An empty text is found in any string, so this line alone would accept an unexpected toast;
    // the line before it rules that out.
    EXPECT_NE(Toast().find(each.toast), std::string::npos) << Toast();
  }
}

TEST_F(HomeTest, HandlersThatNoLayoutBindsKeepTheirGates) {
  // Looks the scene up at each press, because GoHome opens the screen anew for every row and an
  // instance kept from before would be out of date.
  auto home = [] { return HomeSceneJorVO::Instance(); };
  auto buttons = [] { return SceneObject::Make("buttons")->Add<ButtonDontDestroy>(); };
  auto cardShop = [&] { buttons()->ButtonShop(); };
  // The rows for cardShop build on each other: one turns its switch off, the next restores the
  // default config, and only the last goes online, after the rows that expect the message about
  // the lost connection.
  const struct {
    std::function<void()> before, press;
    std::string popups, toast;
  } cases[] = {
      {[] {}, [&] { home()->ShowLiveScore(); }, "live_score", ScriptLocalization::notifi_pvp_disconnect_server()},
      {[] {}, [&] { home()->Promotion(); }, "promotion"},
      {[] { CachePvp::TypeMemberClan = CachePvp::HAS_NO_CLAN; }, [&] { home()->ShowGloryChest(); }, "",
       ScriptLocalization::msg_join_team_to_open()},
      {[] { CachePvp::TypeMemberClan = CachePvp::CLAN_MEMBER; }, [&] { home()->ShowGloryChest(); }, "glory_chest",
       ScriptLocalization::notifi_pvp_disconnect_server()},
      {[] {}, [&] { buttons()->ButtonSetup(); }, "POPUP_SETTING"},
      {[] { CachePvp::sCVersionConfig({.canRandomCardShop = false}); }, cardShop, "update"},
      {[] { CachePvp::sCVersionConfig({}); }, cardShop, "", ScriptLocalization::notifi_pvp_disconnect_server()},
      {[] { GameContext::readyClickShowPopup = false; }, cardShop, ""},
      {[this] { GoOnline(); }, cardShop, "POPUP_SHOP"},
  };
  for (const auto& each : cases) {
    SCOPED_TRACE(&each - cases);
    GoHome();
    // The preparation runs after GoHome, so that opening the screen can't overwrite it, for
    // instance when a row clears readyClickShowPopup.
    each.before();
    each.press();
    hand.Wait(0.5);
    EXPECT_EQ(OpenPopups(), each.popups);
    EXPECT_EQ(Toast(), each.toast);
  }
  // Belongs to the last row: the shop must have opened with its card panel showing.
  EXPECT_TRUE(Shows("panelIAPCardRandom"));
}

TEST_F(HomeTest, TheHubCountsDownToTheEventAndToItsEnd) {
  // The fixture's clock stands at noon on 1 March, so the event starts ten seconds after the test
  // begins and ends at midnight before 9 March.
  SetEvent("3/1/2027 12:00:10 PM", "3/9/2027");
  GoHome();
  Press("btnExtraEvent");
  Press("btnEvent");
  EXPECT_EQ(Toast(), ScriptLocalization::notifi_pvp_disconnect_server());
  GoOnline();
  // Lets the first toast pass, so that the next tap can show its own, yet stays within the ten
  // seconds before the start.
  hand.Wait(1.5);
  Press("btnEvent");
  EXPECT_EQ(Toast(), ScriptLocalization::msg_not_started_yet());
  auto countdown = [] { return Scenes::Find("btnEvent")->FindPart<Label>("record")->text(); };
  // The last digit is left open, since it depends on how much of the ten seconds the taps have
  // used.
  EXPECT_TRUE(countdown().starts_with("Opens in [FFFF00FF]00:00:0")) << countdown();

  hand.Wait(10);
  // From shortly after noon on 1 March to midnight before 9 March are 7 days, 11 hours and 59
  // minutes, and some seconds.
  EXPECT_TRUE(countdown().starts_with("Ends in [FFFF00FF]07:11:59:")) << countdown();
  Press("btnEvent");
  EXPECT_TRUE(scene().IsActiveEventPopup());
  EXPECT_EQ(GameContext::modeGamePlay, Mode::Events);

  scene().HideEventPopup();
  // Remembers the place of the event button, as the next button has to move up into it once the
  // event is over.
  Vec2 firstPlace = Scenes::Find("btnEvent")->position();
  Calendar::Set(DateTime(2027, 3, 9));
  // Lets a little more than one second pass, so that a countdown which ticks by the second notices
  // the new time.
  hand.Wait(1.1);
  EXPECT_FALSE(Shows("btnEvent"));
  EXPECT_NEAR(Scenes::Find("B_Endless")->position().y, firstPlace.y, 0.01);
  GoHome();
  EXPECT_TRUE(Shows("btnNormalExtra"));
}

TEST_F(HomeTest, OpensWhatThePlayerReturnsTo) {
  // The rows are visits in sequence. A wish to return is used up by the visit that fulfils it, so
  // the row after goTo2v2 opens nothing. An end date that can't be read, or one three and a half
  // days away, brings no notice. In the retry row the daily login and the notice of the event's
  // end give way to the level selection, and come on the following visit, once.
  const struct {
    void (*before)();
    const char* popups;
  } starts[] = {
      {[] { run().goToClanWar = true; }, "clan"},
      {[] { run().goToTournament = true; }, "POPUP_EXTRA tournament"},
      {[] { run().goTo2v2 = true; }, "POPUP_EXTRA pvp_2v2"},
      {[] { SetEvent("2/1/2027", "soon"); }, ""},
      {[] { SetEvent("2/1/2027", "3/5/2027"); }, ""},
      {[] {
         SetEvent("2/1/2027", "3/4/2027");
         GameContext::showPopupDailyLogin = true;
         GameContext::typeLoadPopupSelectEvent = GameContext::TypeLoadPopupSelectEvent::Main_Click_Retry;
       },
       "POPUP_SELECT_LEVEL POPUP_HALLOWEEN"},
      {[] {}, "POPUP_DAILY_LOGIN POPUP_NOTIFI_FINISH_EVENT"},
      {[] {}, ""},
  };
  for (const auto& start : starts) {
    start.before();
    GoHome();
    EXPECT_EQ(OpenPopups(), start.popups);
    // The mode must follow the event popup, so a visit without it has to leave Events again.
    EXPECT_EQ(GameContext::modeGamePlay, scene().IsActiveEventPopup() ? Mode::Events : Mode::None);
  }
}

TEST_F(HomeTest, TheColumnKeepsButtonsThatAskForAttentionOnTop) {
  CacheGame::SetMaxLevel("Normal", 22);
  GoHome();
  EXPECT_EQ(Column(), "1:dailyLoginBtn ");
  Press("columnToggle");
  EXPECT_EQ(Column(), "1:dailyLoginBtn 2:mailButton 3:B_Community ");
  Press("columnToggle");
  // Closing the column by hand hides the daily login button too. New mail then brings both back,
  // with the mail above.
  EXPECT_EQ(Column(), "");
  CachePvp::NewMailNumber(2);
  EXPECT_EQ(Column(), "1:mailButton 2:dailyLoginBtn ");

  EXPECT_FALSE(Shows("communityButton"));
  CachePvp::sCClientConfig({.turnOnTeam = 0});
  EXPECT_TRUE(Shows("communityButton"));
  // Taps with no wait between them, so that a toggle starts while the last may still be moving.
  // The rows must still end up in their proper places.
  for (int taps = 0; taps < 3; ++taps) hand.Tap("columnToggle");
  hand.Wait(0.2);
  EXPECT_EQ(Column(), "1:mailButton 2:dailyLoginBtn ");

  // At level 2 and without new mail neither of the earlier buttons shows, and the remaining one
  // moves up to row 1.
  CacheGame::SetMaxLevel("Normal", 2);
  CachePvp::NewMailNumber(0);
  GoHome();
  EXPECT_EQ(Column(), "1:B_Community ");
}

TEST_F(HomeTest, TheOfferWallPaysItsCredits) {
  GoHome();
  HomeScene::Instance()->WhenHasOfferWall(true);
  // An available offer wall isn't enough: the button stays hidden until the remote config has
  // supplied its unlock values, and level 7 is within reach of this player at level 8.
  EXPECT_FALSE(Shows("btnOfferWallObj"));
  CacheRemoteConfig::GetLevelUnlockOfferWall(7);
  CacheRemoteConfig::GetVersionUnlockOfferWall(2);
  HomeScene::Instance()->WhenHasOfferWall(true);
  AdStandIn::Instance()->offerwallCredits = 250;
  Press("btnOfferWallObj");
  Press("closeAd");
  // The purse held 1000, and closing the wall pays the 250 credits as gold.
  EXPECT_EQ(Purse::Total(Purse::Gold), 1250);
  HomeScene::Instance()->WhenHasOfferWall(false);
  EXPECT_FALSE(Shows("btnOfferWallObj"));
}

TEST_F(HomeTest, WonEnergyIsCountedInsideTheScreen) {
  GoHome();
  RewardFlight::Play(Reward("Energy", 5).Grant("test"), {});
  hand.Wait(0.5);
  Ref<Widget> counter = Scenes::Find("reward_flight")->FindPart<UISprite>("pill");
  // Positions are measured from the middle of the screen, so the pill's right edge is its centre
  // plus half its width, and the screen's edge is half of the root's width.
  EXPECT_LE(counter->parent()->localPosition().x + counter->width() / 2, UIRoot::Size().x / 2);
}

TEST_F(HomeTest, ATitleFadesWhileTheCounterOfWonGoldLiesOverIt) {
  GoHome();
  scene().ShowQAPopup();
  hand.Wait(0.5);
  auto title = [] { return Scenes::Find("popup_qa")->FindPart<Label>("title")->shownAlpha(); };
  RewardFlight::Play(Reward("Gold", 500).Grant("test"), {});
  hand.Wait(1);
  // The title is hidden completely while the counter covers it, and is fully back within the next
  // three seconds.
  EXPECT_EQ(title(), 0);
  hand.Wait(3);
  EXPECT_EQ(title(), 1);
}

TEST_F(HomeTest, OnlyTheSystemsMailSwitchesTheLogOn) {
  GoHome();
  // The log needs the exact word debug and an empty player code. The mail that switches it on
  // comes last, so that the others are judged while it is still off.
  for (auto [mail, switches] : {std::pair{R"({"url": "debug", "player": {"code": "100002"}})", false},
                                {R"({"url": "debugger"})", false},
                                {R"({"url": "debug", "player": {"code": ""}})", true}}) {
    CachePvp::TormekMailJson(std::string(R"({"listTormekMail": [)") + mail + "]}");
    Messages::Send(EventName::LoadMailBox::LoadedMailBox);
    EXPECT_EQ(Logged("Screen: 720 x 1280"), switches) << mail;
  }
}

TEST_F(HomeTest, ReportsEachVisitAndShowsTheSelectedShip) {
  Open("Empty");
  GoOnline();
  GoHome();
  GoHome();
  // The two visits report home_ok once but scene_loaded each time. GoHome also passes through
  // Empty, which adds no report of its own.
  EXPECT_EQ(server.Take("home_ok").size(), 1);
  EXPECT_EQ(server.Take("scene_loaded").size(), 2);

  CraftEntry ship = AircraftTypeEnum::MacBird;
  ship.Unlock();
  ship.Equip();
  // The screen isn't reopened; this message alone has to make it show the newly equipped ship.
  Messages::Send(EventName::OnSelectDeviceItemChange);
  EXPECT_EQ(Scenes::Find("ships")->FindPart<Label>("words")->text(), ship.Name());
}

TEST_F(HomeTest, ACountdownTimerRunsOnlyInsideItsPeriod) {
  Open("Empty");
  Ref<SceneObject> object = SceneObject::Make("timer");
  // Keeps the object inactive until the fields are set, so that the timer starts with this period
  // and not with its defaults.
  object->SetActive(false);
  Ref<DurationCountdownTimer> timer = object->Add<DurationCountdownTimer>();
  timer->year = 2027, timer->month = 3, timer->hour = 13, timer->duration = 2;
  object->SetActive(true);
  // The period runs from 13:00 to 15:00. At 12:00 nothing has been counted; at 14:00, two seconds
  // on, 59 full minutes are left; at 15:00 the timer stops but keeps its last value, hence 59
  // again.
  for (auto [hour, counts, minutesLeft] : {std::tuple{12, false, 0}, {14, true, 59}, {15, false, 59}}) {
    Calendar::Set(DateTime(2027, 3, 1, hour));
    hand.Wait(2);
    EXPECT_EQ(timer->IsCountdown(), counts);
    EXPECT_EQ(timer->CountdownTime().minutes(), minutesLeft);
  }
}

}  // namespace
