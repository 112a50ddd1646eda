// Invitations on the stand-in server, between this game and another account, and from seeded players.

#include "engine/device/log.h"
#include "game/net/coop_messages.h"
#include "game/net/pvp_util.h"
#include "game/net/records/player.h"
#include "game/pvp/win_lose_pvp.h"
#include "game/state/vuro_cache_game.h"
#include "tests/game/home/home_play.h"
#include "tests/other_player.h"
#include "tools/prepared_save.h"
#include "tools/stand_in.h"

namespace {

class StandInInvitation : public Play {
 protected:
  StandInInvitation() {
    Calendar::Set(DateTime(2031, 5, 17, 12));
    CacheGame::SetMaxLevel("Normal", 30);
    CacheGame::SetNumStarLevel(29, 1, 1, "Normal", CacheGame::Mode::Normal);
    CacheGame::SetTotalCoinJorVO(5000);
    Restart();
    hand.Wait(1);
    PreparedSave::SkipCalendars();
    CachePvp::Name("Nova");
    PvpUtil::SendUpdatePlayer("");
    Open("Home");
    hand.Wait(1);
  }

  // Another player at home who has come as far.
  static void Settle(OtherPlayer& other) {
    other.Ask("update_player", R"({"player": {"name": "Ace", "gold": 900, "levelValue": 31090000000000000, "data": "",
        "code": ")" + other.code + "\"}}");
    other.Tell("scene_loaded", R"({"sceneIndex": 0})");
    other.TakeHeard();
  }
  // The newest message of this kind that the other player has heard.
  static Json Heard(OtherPlayer& other, const std::string& event) {
    Json last;
    for (auto& [name, fields] : other.TakeHeard()) {
      if (name == event) last = fields;
    }
    return last;
  }
  bool Reaches(const std::string& scene) {
    return hand.WaitUntil([&] { return Scenes::ActiveName() == scene; }, 6);
  }
  void Press(const std::string& target) {
    hand.Tap(target);
    hand.Wait(0.6);
  }

  StandIn server;
};

TEST_F(StandInInvitation, ASearchIsOfferedToTheOthersAndWithdrawn) {
  OtherPlayer ace;
  Settle(ace);
  for (bool takes : {false, true}) {
    ace.Ask("find_opponent", R"({"goldBet": 300, "type": 0, "spaceship": 1})");
    hand.Wait(0.5);
    Press("duelOffer");
    if (takes) break;
    ace.Ask("cancel_find_opponent", R"({"type": 0})");
    hand.Wait(0.3);
    EXPECT_EQ(HomePlay::Toast(), "Somebody else was faster!");
    hand.Wait(1.5);
  }
  Press("accept");
  EXPECT_EQ(Heard(ace, "wait_for_ready")["players"].Items().size(), 2u);
  EXPECT_TRUE(Reaches("PVPLevel"));
  EXPECT_EQ(VuroCacheGame::GetBettingAmountPvP(), 300);
}

TEST_F(StandInInvitation, AChallengeIsAcceptedRefusedOrRunsOut) {
  OtherPlayer ace;
  Settle(ace);
  const std::string mine = "{\"code\": \"" + CachePvp::Code() + "\", \"confirm\": ";
  EXPECT_EQ(ace.Ask("pvp_invite", "{\"code\": \"" + ace.code + "\"}")["status"], Json(6)) << "oneself";
  EXPECT_EQ(ace.Ask("pvp_invite", R"({"code": "1"})")["status"], Json(5));

  // The other one asks.
  EXPECT_EQ(ace.Ask("pvp_invite", mine + "0}")["status"], Json(2));
  EXPECT_EQ(ace.Ask("pvp_invite", mine + "0}")["status"], Json(8));
  hand.Wait(0.5);
  Press("refuse");
  EXPECT_EQ(Heard(ace, "pvp_invite_confirm")["status"], Json(7));
  ace.Ask("pvp_invite", mine + "0}");
  hand.Wait(31);
  EXPECT_EQ(Heard(ace, "pvp_invite")["status"], Json(9));
  Press("accept");
  EXPECT_EQ(HomePlay::Toast(), "This player is in a match.") << "too late";

  // This player asks, from the hub.
  hand.Wait(1.5);
  Open("PVPMain");
  hand.Wait(1);
  VuroCacheGame::SetBettingAmountPvP(100);
  HomePlay::run().ShowInviteFriendsPopup();
  hand.Wait(0.5);
  CachePvp::Opponent = Mp::Pvp::Player{.code = ace.code};
  Press("send");
  EXPECT_EQ(Heard(ace, "pvp_invite")["player"]["name"], Json("Nova"));
  EXPECT_EQ(ace.Ask("pvp_invite_confirm", mine + "0}")["player"]["name"], Json("Nova"));
  EXPECT_TRUE(Reaches("PVPLevel"));
  EXPECT_EQ(VuroCacheGame::GetBettingAmountPvP(), 0);
}

TEST_F(StandInInvitation, AFriendOrAStrangerBecomesThePartner) {
  for (bool isFriend : {true, false}) {
    SCOPED_TRACE(isFriend);
    OtherPlayer ace;
    Settle(ace);
    if (isFriend)
      ace.Ask("coop_pvp_invite", "{\"goldBet\": 100, \"code\": \"" + CachePvp::Code() + "\"}");
    else
      ace.Ask("coop_pvp_matching", R"({"goldBet": 100, "spaceship": 1})");
    hand.Wait(0.5);
    if (!isFriend) Press("roomOffer");
    ace.TakeHeard();
    Press("accept");
    std::string order;
    for (auto& [event, fields] : ace.TakeHeard()) order += event + ' ';
    EXPECT_TRUE(order.starts_with(isFriend ? "coop_pvp_confirm coop_pvp_room_info " : "coop_pvp_room_info ")) << order;
    EXPECT_TRUE(Reaches("PVPMain"));
    hand.Wait(0.5);
    ASSERT_TRUE(CachePvp::coopPvPRoomInfo);
    EXPECT_EQ(CachePvp::coopPvPRoomInfo->data->players.size(), 2u);
    hand.Back();
    ASSERT_TRUE(Reaches("Home"));
    Open("Home");  // without the lobby
    hand.Wait(1);
  }
}

TEST_F(StandInInvitation, SeededPlayersAskAndAccept) {
  Log::SetOutput(false);
  auto isAsked = [] { return HomePlay::Shows("duelOffer") || HomePlay::Shows("roomOffer"); };
  for (int visits = 0; visits < 2 && !isAsked(); ++visits) hand.Wait(180.5);
  Log::SetOutput(true);
  EXPECT_TRUE(isAsked());

  Open("PVPEndGame");  // after a match without a stake
  hand.Wait(1);
  CachePvp::Opponent = Mp::Pvp::Player{.code = "20000004"};
  for (auto& result : Scenes::FindAll<WinLosePvP>(true)) result->object().FindBelow("buttonReplay")->SetActive(true);
  Press("buttonReplay");
  EXPECT_TRUE(Reaches("PVPLevel"));
}

}  // namespace
