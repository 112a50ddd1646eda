#include "engine/ui/text_input.h"
#include "game/locale/script_localization.h"
#include "game/state/cache_pvp.h"
#include "game/state/save_together.h"
#include "game/state/tormek_mail.h"
#include "game/state/vuro_cache_game.h"
#include "tests/game/net/accounts.h"
#include "tests/game/rewards/rewards_play.h"

namespace {

class ServerGiftsTest : public RewardsPlay {
 public:
  void Submit(const std::string& code) {
    Scenes::FindFirst<TextInput>()->SetValue(code);
    Press("submit");
  }
  static std::string Countdown() { return run()->FindPopup("video_reward")->FindPart<Label>("lTimeCountDown")->text(); }
  void WatchVideo(bool toTheEnd) {
    Press("buttonWatchActive");
    FinishVideo(toTheEnd);
    hand.Wait(1.2);
  }
};

TEST_F(ServerGiftsTest, AClaimIsReportedOnceThreeSecondsLater) {
  GoOnline();
  run()->ShowClaimPopup({{1, 100}, {9, 2}, {21, 3}}, "");
  hand.Wait(0.5);
  Press("confirm");
  EXPECT_TRUE(server.Take("update_player").empty());
  Open("SelectLevel");
  hand.Wait(3);
  std::vector<Json> updates = server.Take("update_player");
  ASSERT_EQ(updates.size(), 1u);
  EXPECT_EQ(updates[0]["why"], Json("PvP"));
  EXPECT_EQ(CachePvp::myVipPoint(), 3);
}

TEST_F(ServerGiftsTest, ASeasonRewardNeedsTheServersConsent) {
  struct Case {
    const char *event, *answer;  // no answer: the connection drops
    int32_t gold;
  };
  GoOnline();
  for (Case each : {Case{"pvp_session_rewarded_claim", "{}", 100},
                    {"coop_pvp_season_rewarded_claim", "{}", 100},
                    {"pvp_session_rewarded_claim", R"({"status": 1, "message": "Too late"})", 0},
                    {"pvp_session_rewarded_claim", nullptr, 0}}) {
    int32_t before = CacheGame::GetTotalCoin();
    bool coop = each.event[0] == 'c';
    for (int offer = 0; offer < 2; ++offer) run()->ShowClaimPopup({{1, 100}}, "season", !coop, coop);
    hand.Wait(0.5);
    Press("confirm");
    Press("confirm");
    EXPECT_EQ(server.Take(each.event).size(), 1u);
    EXPECT_EQ(CacheGame::GetTotalCoin(), before);
    each.answer ? server.Push(each.event, each.answer) : server.Drop();
    hand.Wait(3.2);
    EXPECT_EQ(CacheGame::GetTotalCoin(), before + each.gold) << each.event;
    EXPECT_FALSE(run()->IsClaimPopupActive());
  }
}

TEST_F(ServerGiftsTest, ACodeIsCheckedAndItsRefusalTold) {
  scene()->ShowGiftCodePopup();
  hand.Wait(0.5);
  Submit("WELCOME");
  EXPECT_TRUE(Reads(ScriptLocalization::notifi_pvp_disconnect_server()));
  GoOnline();
  Submit("ÄÖÜäö");
  EXPECT_TRUE(Reads(ScriptLocalization::notifi_enter_giftcode()));
  EXPECT_TRUE(server.Take("giftcode").empty());
  for (auto [status, text] : {std::pair{36, ScriptLocalization::notifi_giftcode_used()},
                              {37, ScriptLocalization::notifi_giftcode_notfound()},
                              {1, "Closed"}}) {
    server.Answer("giftcode", R"({"message": "Closed", "status": )" + std::to_string(status) + "}");
    Submit(" abcde");
    EXPECT_EQ(server.Take("giftcode").at(0)["giftcode"], Json(" abcde"));
    EXPECT_TRUE(Reads(text)) << status;
  }
  EXPECT_FALSE(run()->IsClaimPopupActive());
}

TEST_F(ServerGiftsTest, ALateAnswerBringsAllRewardsOfTheCode) {
  GoOnline();
  scene()->ShowGiftCodePopup();
  hand.Wait(0.5);
  Submit("WELCOME");
  Press("popup_giftcode/close");
  Stock expected = Owned();
  for (int32_t key : {1, 2, 3, 4}) expected[key] += 7;
  server.Push("giftcode", R"({"data": {"items": [{"id": 1, "value": 7}, {"id": 2, "value": 7}, {"id": 3, "value": 7},
                                                 {"id": 4, "value": 7}]}})");
  hand.Wait(0.5);
  Press("confirm");
  EXPECT_EQ(Owned(), expected);
}

TEST_F(ServerGiftsTest, ACodePaysInThePauseOfALevel) {
  GoOnline();
  Open("Level1");
  hand.Wait(3);
  hand.Back();
  Press("panelGlobal/gift");
  server.Answer("giftcode", R"({"data": {"items": [{"id": 1, "value": 70}]}})");
  int32_t gold = CacheGame::GetTotalCoin();
  Submit("WELCOME");
  Press("claim/confirm");
  EXPECT_EQ(CacheGame::GetTotalCoin(), gold + 70);
  hand.Wait(3);
  Press("popup_giftcode/close");
  Press("popupPause/resume");
  EXPECT_EQ(Time::Scale(), 1);
  EXPECT_TRUE(Reads(GameContext::FormatNumber(gold + 70)));

  run()->ShowClaimPopup({{2, 7}}, "late");
  EXPECT_FALSE(run()->IsClaimPopupActive());
  hand.Back();
  EXPECT_TRUE(run()->IsClaimPopupActive());
}

TEST_F(ServerGiftsTest, ARewardWaitsThroughAFightAndCrashesUntilItIsConfirmed) {
  GoOnline();
  scene()->ShowGiftCodePopup();
  hand.Wait(0.5);
  Submit("WELCOME");
  Open("Level1");
  server.Push("giftcode", R"({"data": {"items": [{"id": 2, "value": 7}]}})");
  hand.Wait(1);
  EXPECT_FALSE(run()->IsClaimPopupActive());
  int32_t gems = CacheGame::GetTotalGem();
  CrashAndReturn();
  Press("claim/confirm");
  CrashAndReturn();
  EXPECT_EQ(CacheGame::GetTotalGem(), gems + 7);
  EXPECT_FALSE(run()->IsClaimPopupActive());
}

TEST_F(ServerGiftsTest, ARewardIsOfferedOnlyWithItsTransactionAndToItsAccount) {
  auto offerAndFail = [] {
    run()->ShowClaimPopup({{1, 5}}, "mail");
    throw DataError("refused");
  };
  EXPECT_THROW(SaveTogether(offerAndFail), DataError);
  run()->ShowWaitingClaim();
  EXPECT_FALSE(run()->IsClaimPopupActive());

  run()->ShowClaimPopup({{1, 5}}, "mail");
  run()->ShowClaimPopup({{1, 5}}, "season", true);
  EXPECT_TRUE(run()->IsClaimPopupActive());
  ASSERT_TRUE(CachePvp::SetPlayerData(VeteranRecord(), ""));
  EXPECT_FALSE(run()->IsClaimPopupActive());
  GoHome();
  EXPECT_FALSE(run()->IsClaimPopupActive());
}

TEST_F(ServerGiftsTest, ARewardThatHasWaitedOpensInFrontOfTheNextLevel) {
  for (const char* next : {"SelectLevel", "Home"}) {
    GameContext::modeGamePlay = GameContext::ModeGamePlay::Campaign;
    Open("Level1");
    run()->ShowClaimPopup({{2, 7}}, "");
    GameContext::typeLoadPopupSelectCampaign = GameContext::TypeLoadPopupSelectCampaign::Main_Click_Next;
    GameContext::typeLoadPopupSelectEvent = GameContext::TypeLoadPopupSelectEvent::Main_Click_Retry;
    Open(next);
    hand.Wait(1.5);
    ASSERT_TRUE(scene()->IsActiveSelectLevelPopup());
    const int32_t gems = CacheGame::GetTotalGem();
    Press("claim/confirm");
    EXPECT_EQ(CacheGame::GetTotalGem(), gems + 7) << next;
  }
}

TEST_F(ServerGiftsTest, SixVideoGiftsADayThreeMinutesApart) {
  Press("videoGift");
  WatchVideo(false);
  EXPECT_FALSE(run()->IsClaimPopupActive());
  for (int gift = 1; gift <= 6; ++gift) {
    Stock before = Owned();
    WatchVideo(true);
    EXPECT_TRUE(Countdown().starts_with(gift < 6 ? "02:5" : "n/a")) << gift;
    Press("confirm");
    EXPECT_NE(Owned(), before);
    Calendar::Set(Calendar::Now() + Interval::Minutes(gift < 6 ? 3 : 0));
    hand.Wait(3);
  }
  CacheGame::SetNumUseHourlyRewardOneDay(0);
  hand.Wait(1);
  EXPECT_TRUE(Reads(ScriptLocalization::watch())) << "no wait after the last gift of a day";
}

TEST_F(ServerGiftsTest, AVideoGiftDoesNotWaitForAClockThatWasPutBack) {
  Press("videoGift");
  WatchVideo(true);
  Press("confirm");
  EXPECT_FALSE(Reads(ScriptLocalization::watch()));
  Calendar::Set(Calendar::Now() - Interval::Hours(5));
  hand.Wait(1.1);
  EXPECT_TRUE(Reads(ScriptLocalization::watch()));
}

TEST_F(ServerGiftsTest, AVideoPaysThoughItsButtonWasHiddenAndTheClockRunsAgainAfterwards) {
  Press("videoGift");
  Press("buttonWatchActive");
  scene()->HidePanelBtnVideoTop();
  FinishVideo(true);
  hand.Wait(1);
  EXPECT_TRUE(run()->IsClaimPopupActive());
  scene()->ShowPanelBtnVideoTop();
  hand.Wait(10.2);
  EXPECT_TRUE(Countdown().starts_with("02:4"));
}

}  // namespace
