/*
 * Calls the logging facade, or plays until the game calls it, and compares the text notes that the
 * device has kept with the expected ones. Events() takes the notes since the last call and strips
 * their prefix, so a comparison sees new events alone. Analytics::Initialize comes first wherever
 * events are expected, since a level won before it leaves none. Two further tests read the list of
 * ad networks and the reminders noted when the game quits.
 */
#include "engine/data/store.h"
#include "engine/device/ad_stand_in.h"
#include "engine/device/device.h"
#include "engine/object/scene.h"
#include "engine/time/calendar.h"
#include "game/ads/firebase_log_vexnor.h"
#include "game/ads/mediation_info.h"
#include "game/ads/tormek_firebase_logger.h"
#include "game/levels/waves/level_manager.h"
#include "game/locale/script_localization.h"
#include "game/state/cache_game.h"
#include "game/state/card.h"
#include "game/state/purse.h"
#include "tests/play.h"

namespace {

using Lines = std::vector<std::string>;
using Facade = FirebaseLogVexnor;

struct AnalyticsTest : Play {
  static Lines Events() {
    Lines events = Device::Take("event ");
    for (std::string& event : events) event.erase(0, 6);
    return events;
  }
};

TEST_F(AnalyticsTest, ALevelIsLoggedOnlyOnceTheServiceIsInitialised) {
  auto win = [&](int level) {
    CacheGame::SetCurrentLevel(level);
    Open("Level1");
    LevelManagerCore::Instance()->OnGameStateChange(GameStateType::Victory);
    hand.Wait(5.5);
    Lines names = Events();
    for (std::string& name : names) name = name.substr(0, name.find(' '));
    // Goods events such as GoldIn end in "In"; they are dropped so that the list holds the level's
    // own events.
    std::erase_if(names, [](const std::string& name) { return name.ends_with("In"); });
    return names;
  };
  EXPECT_EQ(win(4), Lines{});
  // The victory at level 4 raised the highest level to 5 although it was not logged. That is why
  // the next victory, at level 5, brings the MaxLevel events too.
  EXPECT_EQ(TormekFirebaseLogger::MaxLevel(), 5);
  Analytics::Initialize();
  EXPECT_EQ(win(5), (Lines{"LevelStart", "MaxLevelStart", "LevelComplete", "MaxLevelComplete", "Gameplay_Pass_Lv5",
                           "TimePlayLevel"}));
}

TEST_F(AnalyticsTest, TracksTheHighestLevelAndItsFailures) {
  using enum GameContext::LevelCampaignMode;
  // The steps build on one another. The first start of level 5 logs no MaxLevelStart, the second
  // does. Of the failures just one counts for the highest level, as those on Hell and in the extra
  // campaign are kept apart, hence MaxLevelFailCount=1 at the completion.
  const struct {
    void (*log)();
    const char* difficulty;
    int level;
    GameContext::LevelCampaignMode kind;
    Lines events;
  } steps[] = {
      {Facade::LogLevelStart, "Normal", 5, Normal, {"LevelStart Normal=5"}},
      {Facade::LogLevelStart, "Normal", 5, Normal, {"LevelStart Normal=5", "MaxLevelStart Normal=5"}},
      {Facade::LogLevelFail, "Normal", 5, Normal, {"LevelFail Normal=5", "MaxLevelFail Normal=5"}},
      {Facade::LogLevelFail, "Hell", 5, Normal, {"LevelFail Hardest=5"}},
      {Facade::LogLevelFail, "Normal", 5, Extra, {"LevelCampaignExtraFail Normal=5"}},
      {Facade::LogLevelFail, "Hard", 5, Extra, {}},
      {Facade::LogLevelComplete, "Normal", 2, Normal, {"LevelComplete Normal=2"}},
      {Facade::LogLevelComplete, "Easy", 9, Normal, {"LevelComplete Other=9"}},
      {Facade::LogLevelComplete,
       "Normal",
       5,
       Normal,
       {"LevelComplete Normal=5", "MaxLevelComplete Normal=5 MaxLevelFailCount=1"}},
      {[] { Facade::LogUserDead("w2"); }, "Hard", 3, Extra, {R"(PlayerDiedLevelCampaignExtra Hard=3 Wave="w2")"}},
  };
  Analytics::Initialize();
  for (const auto& step : steps) {
    CacheGame::SetDifficultCampaign(step.difficulty);
    CacheGame::SetCurrentLevel(step.level);
    GameContext::levelCampaignMode = step.kind;
    step.log();
    EXPECT_EQ(Events(), step.events);
  }
  // Level 5 on Normal led to 6. The completed level 9 on Easy doesn't count, or this would be 10.
  EXPECT_EQ(TormekFirebaseLogger::MaxLevel(), 6);

  GameContext::modeGamePlay = GameContext::ModeGamePlay::EndLess;
  GameContext::levelCampaignMode = Normal;
  Facade::LogLevelStart();
  Facade::LogTimePlayLevel("3", 40);
  EXPECT_EQ(Events(), Lines{R"(TimePlayLevel Level="000" Time=40)"});
}

TEST_F(AnalyticsTest, OnlyTheFirstPurchaseIsLoggedAsSuch) {
  Analytics::Initialize();
  const std::string purchase = R"(Inapp ProductName="pack" Value=50)";
  Facade::LogInappPurchase("pack", 50);
  Facade::LogInappPurchase("pack", 50);
  EXPECT_EQ(Events(), (Lines{purchase, R"(FirstInapp ProductName="pack" Value="50" MaxLevelFailCount="0")", purchase}));

  Store::DeleteAll();
  // Set after the wipe, which would remove it too. With this key at 1 the purchase isn't taken for
  // a first one, though the rest of the store is gone.
  Store::SetInt("FirstInappTormek", 1);
  Facade::LogInappPurchase("pack", 50);
  EXPECT_EQ(Events(), Lines{purchase}) << "a buyer from an older version";
}

TEST_F(AnalyticsTest, ChangesOfGoodsAreLoggedWithoutACurrencyBar) {
  Analytics::Initialize();
  // The 10 leaves no event while 11 and -1 do, so with the card three are expected.
  for (int amount : {10, 11, -1}) Purse::Add(Purse::Gold, amount, "Event", "home");
  Card::OfGift("Aircraft1Card")->Add(2, "GiftCode");
  Lines events = Events();
  ASSERT_EQ(events.size(), 3);
  EXPECT_EQ(events[0], R"(GoldIn value="11" why="Event" where="home")");
  EXPECT_EQ(events[1], R"(GoldOut value="-1" why="Event" where="home")");
  EXPECT_TRUE(events[2].starts_with(R"(CardIn value="2" why="GiftCode")"));
  EXPECT_TRUE(events[2].ends_with(R"(typeCard="BataFD")")) << events[2];
}

TEST_F(AnalyticsTest, AGoldGiftThatBypassesTheBarIsLogged) {
  Analytics::Initialize();
  GameContext::AddGiftToPlayer("Gold", 5, false, "Chest", "map");
  GameContext::AddGiftToPlayer("Gold", 6, true, "Chest", "map");
  std::vector<std::string> events = Device::Take("event GoldIn");
  ASSERT_EQ(events.size(), 1u);
  EXPECT_NE(events[0].find(R"(value="5" why="Chest")"), std::string::npos);
}

TEST_F(AnalyticsTest, ReadsTheListOfAdNetworks) {
  EXPECT_FALSE(MediationInfo::GetAdsInformation() || MediationInfo::GetAvailableAdsInformation());
  // Three fields make a network: name, flag and id. The empty field after "a" is skipped, "01"
  // doesn't count as "1", and "rest" begins a network that stays incomplete and is dropped.
  AdStandIn::Instance()->networks = "Vungle;01;a;;MyAdMob;1;b;Unknown;1;c;rest";
  Lines networks;
  const auto list = MediationInfo::GetAdsInformation();
  for (const AdsInformation& each : list.value()) networks.push_back(each.ToString());
  EXPECT_EQ(networks, (Lines{"Vungle;False;a;Vungle", "MyAdMob;True;b;AdMob", "Unknown;True;c;Other"}));
  EXPECT_EQ(MediationInfo::GetAvailableAdsInformation()->Id, "b");
}

TEST_F(AnalyticsTest, RemindersRotateFromQuitToQuit) {
  using Terms = ScriptLocalization;
  Open("InitScene");
  for (auto text : {Terms::MESS_3DAY_1, Terms::MESS_3DAY_2, Terms::MESS_3DAY_3, Terms::MESS_3DAY_1}) {
    // Each round starts from the same 1 March, so the reminder falls on 4 March and the text alone
    // changes; the fourth round expects the first text again.
    Calendar::Set(*DateTime::Parse("01/03/2026 10:00", "dd/MM/yyyy HH:mm"));
    Device::Take();
    Restart(Quit, "InitScene");
    Lines notes = Device::Take("notification ");
    ASSERT_EQ(notes.size(), 4);
    EXPECT_EQ(notes[1], "notification 2026-03-04 10:00 " + text());
    EXPECT_EQ(notes[3], "notification cancel");
  }
}

}  // namespace
