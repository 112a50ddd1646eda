// Checks that the screens really tell analytics and attribution what the player does.
#include "engine/device/ad_stand_in.h"
#include "engine/device/analytics.h"
#include "engine/device/billing_stand_in.h"
#include "engine/device/device.h"
#include "game/ads/pelar_utils.h"
#include "game/levels/waves/level_manager.h"
#include "game/player/craft/all_player_manager.h"
#include "game/player/craft/player_controller.h"
#include "game/player/craft/player_init.h"
#include "tests/game/home/home_play.h"
#include "tools/prepared_save.h"

namespace {

using Lines = std::vector<std::string>;

struct ReportingTest : HomePlay {
  ReportingTest() {
    CacheGame::SetTutorialGame(1);
    Analytics::Initialize();
  }

  // The names of the events since the last call.
  static std::string EventNames() {
    std::string names;
    for (const std::string& note : Device::Take("event ")) {
      // Cuts out the name: "event GoldIn value=..." gives the text from index 6 up to the next
      // blank. Without a second blank the count becomes huge, and substr stops at the end of the
      // note.
      size_t from = note.find(' ') + 1;
      names += (names.empty() ? "" : " ") + note.substr(from, note.find(' ', from) - from);
    }
    return names;
  }

  void StartLevel() {
    GameContext::modeGamePlay = GameContext::ModeGamePlay::Campaign;
    CacheGame::SetCurrentLevel(1);
    Open("Level1");
    hand.Wait(6);
    // Drops what opening the level logged, so that a test sees its own events alone.
    Device::Take();
  }
  void LoseLastLife() {
    PlayerInit& player = *AllPlayerManager::LocalPlayer();
    // The argument is a difference: with 3 lives it is -2, which leaves one for the death that
    // follows.
    player.ChangeNumberLife(1 - player.Life());
    player.Get<PlayerController>()->PlayerDie(false);
    hand.Wait(2);
  }
};

TEST_F(ReportingTest, EachTrackedButtonLogsItsName) {
  const struct {
    const char* scene;
    Lines taps;
    const char* name;
  } buttons[] = {
      {"Home", {"play"}, "StartHome"},
      {"Home", {"btnNormalExtra"}, "ExtraHome"},
      {"Home", {"settingsButton"}, "Setting"},
      {"Home", {"settingsButton", "rate"}, "Rate"},
      {"Home", {"dailyLoginBtn"}, "DailyLogin"},
      {"Home", {"vipButton"}, "Vip"},
      {"Home", {"quests"}, "QA"},
      {"Home", {"playerButton"}, "Info"},
      {"Home", {"columnToggle", "mailButton"}, "MailBox"},
      {"Home", {"columnToggle", "B_Community"}, "Social"},
      {"Home", {"wheelButton"}, "LuckyWheel"},
      {"Home", {"btnLuckyBox"}, "LuckyBox"},
      {"Home", {"videoGift"}, "VideoTop"},
      {"Home", {"panel_coin_gem_top/gold"}, "IapGoldTop"},
      {"Home", {"panel_coin_gem_top/gems"}, "IapGemTop"},
      {"Home", {"btn3Pack"}, "3Pack"},
      {"Home", {"btn3Pack", "btnStarterPack"}, "StarterPack"},
      {"Home", {"btn3Pack", "btnPremiumPack"}, "PremiumPack"},
      {"Home", {"btn3Pack", "btnVipPack"}, "VipPack"},
      {"Home", {"ships"}, "Aircraft"},
      {"Home", {"leftWingman"}, "LeftWingman"},
      {"Home", {"rightWingman"}, "RightWingman"},
      {"Home", {"wings"}, "Wing"},
      {"SelectLevel", {"settingsButton"}, "Setting"},
      {"SelectLevel", {"sHard"}, "HardMode"},
      {"SelectLevel", {"sHell"}, "HellMode"},
      {"SelectLevel", {"sNomal"}, "NomalMode"},
  };
  PreparedSave::Load("veteran");
  CacheGame::SetMaxLevel("Normal", 60);
  CacheGame::SetMaxLevel("Hard", 60);
  for (const auto& button : buttons) {
    // A restart per row closes what the former row opened. Analytics is then initialised again, as
    // the constructor's call came before the restart.
    Restart(Quit, button.scene);
    PreparedSave::SkipCalendars();
    Analytics::Initialize();
    hand.Wait(1.5);
    // The taps before the last one lead to the button. Taking the notes before each tap leaves the
    // events of the last one for the comparison, which fails on a second event as well.
    for (const std::string& target : button.taps) {
      Device::Take();
      Press(target);
    }
    EXPECT_EQ(EventNames(), std::string("ClickBtn_") + button.name);
  }
}

TEST_F(ReportingTest, ALostLevelLogsTheDeathTheVideoAndOneFailure) {
  StartLevel();
  LoseLastLife();
  // No LevelFail yet: the player can still be revived, so this death is logged alone.
  EXPECT_EQ(Device::Take("event "), Lines{R"(event PlayerDied Normal=1 Wave="Wave1")"});
  Press("popupRevival/btnVideoAdsBox");
  EXPECT_EQ(EventNames(), "Ad_ClickAdmob Ad_ClickSaveLife Ad_ShowAdmob Ad_ShowAdsSaveLife");
  // The completion event comes with the finished video, not with the tap.
  AdStandIn::Instance()->Finish(true);
  hand.Wait(3);
  EXPECT_EQ(EventNames(), "Ad_CompAdsSaveLife");

  LoseLastLife();
  hand.Wait(15);
  Press("popupLose/map");
  // After the revival the second death ends the level. The names cover everything since the last
  // look, so a second LevelFail, from the popup or on the way to the map, would show here.
  EXPECT_EQ(EventNames(), "PlayerDied LevelFail MaxLevelFail GoldIn GemIn TimePlayLevel");
}

TEST_F(ReportingTest, ARestartFromThePauseLogsAFailureAndAsksForAnInterstitial) {
  GoOnline();
  // Sent before the level starts, so the setting is there when the restart asks for the ad.
  server.Push("client_config", R"({"intertitiRatio": 101})");
  StartLevel();
  Press("objectButtonPause");
  hand.Tap("buttonRestart");
  EXPECT_EQ(EventNames(), "LevelFail MaxLevelFail GoldIn GemIn TimePlayLevel intertitial_show_event");
}

TEST_F(ReportingTest, APurchaseIsReportedAtSevenTenthsOfItsPrice) {
  BillingStandIn::Instance()->answer = BillingStandIn::Answer::Buy;
  GoHome();
  hand.Wait(9);
  Press("panel_coin_gem_top/gems");
  Device::Take();
  Press("pack2/buy");
  PelarUtils::TrackFacebookPurchase("inapp_gem_5usd");
  const Lines notes = Device::Take();
  for (
      const std::string& expected : Lines{
          R"(event Inapp ProductName="inapp_gem_5usd" Value=5)",
          R"(attribution af_purchase af_revenue="3.493" af_content_id="inapp_gem_5usd" af_currency="USD" af_quantity="1")",
          "social purchase 3.493000 USD " + PelarUtils::packagename() + R"(="inapp_gem_5usd")",
      }) {
    // Each note must come exactly once, in any order and among others. The revenue 3.493 is seven
    // tenths of 4.99, while the event carries 5.
    EXPECT_EQ(std::ranges::count(notes, expected), 1) << expected;
  }
}

}  // namespace
