#include "engine/device/ad_stand_in.h"
#include "engine/device/analytics.h"
#include "engine/device/device.h"
#include "engine/time/time.h"
#include "game/ads/zq_ads_manager.h"
#include "game/levels/main_scene.h"
#include "game/player/craft/all_player_manager.h"
#include "game/player/craft/player_controller.h"
#include "game/player/craft/player_init.h"
#include "game/results/level_flow.h"
#include "game/state/cache_game.h"
#include "game/state/cache_pvp.h"
#include "tests/scripted_server.h"

namespace {

struct AdsTest : OnlinePlay {
  AdsTest() { Open("Empty"); }

  // The first attempt may only load one.
  bool ShowsInterstitial() {
    for (int attempt = 0; attempt < 2 && !AdStandIn::Instance()->showing(); ++attempt) {
      ZqAdsManager::ShowInterstitialAds(ZqAdsManager::btn_Inter_NextWin);
      hand.Wait(0.1);
    }
    bool shown = AdStandIn::Instance()->showing();
    AdStandIn::Instance()->Finish(false);
    return shown;
  }

  void SetRatio(int ratio) {
    server.Push("client_config", R"({"intertitiRatio": )" + std::to_string(ratio) + '}');
    hand.Wait(0.1);
  }
};

TEST_F(AdsTest, InterstitialsSpareNewAndPayingPlayers) {
  const struct {
    int level, vipPoints, bought, ratio;
    bool shown;
  } cases[] = {
      {4, 0, 0, 101, true}, {3, 0, 0, 101, false}, {4, 1, 0, 101, false}, {4, 0, 1, 101, false}, {4, 0, 0, 1, false}};
  GoOnline();
  for (const auto& each : cases) {
    CacheGame::SetMaxLevel("Normal", each.level);
    CachePvp::myVipPoint(each.vipPoints);
    CacheGame::SetUsedInapp(each.bought);
    SetRatio(each.ratio);
    EXPECT_EQ(ShowsInterstitial(), each.shown) << &each - cases;
    hand.Wait(81);
  }
}

TEST_F(AdsTest, NoInterstitialFollowsAVideoWithinTheCoolDown) {
  GoOnline();
  SetRatio(101);
  CacheGame::SetMaxLevel("Normal", 9);
  Time::SetScale(0);
  ZqAdsManager::ShowRewardedAds(ZqAdsManager::btn_video_Top);
  hand.Wait(79);
  EXPECT_FALSE(ShowsInterstitial());
  hand.Wait(1);
  EXPECT_TRUE(ShowsInterstitial());
}

TEST_F(AdsTest, AVideoPaysOnlyItsLastCallerAndIsReportedAfterLogIn) {
  std::string heard;
  ZqAdsManager::AddRewardedListenner([&] { heard += "earlier "; });
  ZqAdsManager::AddRewardedListenner([&] { heard += "paid "; });
  ZqAdsManager::AddClosedListenner([&] { heard += "closed"; });
  ZqAdsManager::ShowRewardedAds(ZqAdsManager::btn_video_LuckyWheel);
  hand.Wait(AdStandIn::kSeconds + 0.1);
  EXPECT_EQ(heard, "paid closed");
  EXPECT_EQ(Device::Take("attribution "),
            (std::vector<std::string>{R"(attribution af_ad_complete_video af_type="VIDEO")",
                                      R"(attribution af_ad_opened_video af_type="VIDEO")"}));
  std::string reports;
  server.On("log_ads", [&](const Json& report) { reports += report["where"].Text() + report["ads_status"].Dump(); });
  GoOnline();
  hand.Wait(0.1);
  EXPECT_EQ(reports, "btn_video_LuckyWheel0btn_video_LuckyWheel1btn_video_LuckyWheel2");
}

TEST_F(AdsTest, TheRevivalVideoRevivesUnlessItIsClosedEarly) {
  for (bool watched : {true, false}) {
    Open("Level1");
    hand.Wait(3);
    PlayerInit& player = *AllPlayerManager::LocalPlayer();
    player.ChangeNumberLife(1 - player.Life());
    player.Get<PlayerController>()->PlayerDie(false);
    hand.Wait(2);
    hand.Tap("btnVideoAdsBox");
    if (!watched) hand.Back();
    hand.Wait(AdStandIn::kSeconds + 0.5);
    EXPECT_EQ(MainScene::Instance()->gameFinished, !watched);
    EXPECT_EQ(LevelFlow::Instance()->popupLose->active(), !watched) << "the back key closes the ad and nothing else";
  }
}

}  // namespace
