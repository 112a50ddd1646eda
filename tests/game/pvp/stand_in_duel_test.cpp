// Duels on the stand-in server: with a seeded player from the hub and back, with another account, and with a second
// game.

#include "game/net/records/match.h"
#include "game/net/records/player.h"
#include "game/state/pvp_data_helper.h"
#include "game/state/vuro_cache_game.h"
#include "tests/duelist.h"
#include "tests/game/home/home_play.h"
#include "tests/match_play.h"
#include "tests/other_game.h"
#include "tests/other_player.h"
#include "tests/troublemaker.h"
#include "tools/stand_in.h"

namespace {

class DuelPlay : public MatchPlay {
 protected:
  DuelPlay() { BeAt(8, 1); }

  void EnterHub() {
    LogIn();
    HomePlay::scene().ShowExtraPopup();
    hand.Wait(0.5);
    hand.Drag("360,400", "360,700");  // its card is the last one
    hand.Wait(0.5);
    hand.Tap("B_PvP");
    ASSERT_TRUE(hand.WaitUntil([] { return Scenes::ActiveName() == "PVPMain"; }, 3));
    hand.Wait(0.5);
  }
};

class StandInDuel : public DuelPlay {
 protected:
  StandIn server;
};

TEST_F(StandInDuel, LeadsFromTheHubToTheResultAndBack) {
  EnterHub();
  const Limits machine;
  const Duel duel = FlyDuel(hand, &machine, 1);
  EXPECT_GT(duel.score, duel.rivals);
  EXPECT_EQ(CachePvp::GetGold(), 5100);
  hand.Wait(4.5);
  EXPECT_EQ(CachePvp::PlayerLevel.elo, 1020) << "the record that the server sends back";
  EXPECT_EQ(CachePvp::Win(), 1);
  hand.Tap("back");
  EXPECT_TRUE(hand.WaitUntil([] { return Scenes::ActiveName() == "PVPMain"; }, 3));

  // The next day brings the season's reward, once.
  Calendar::Set(DateTime(2031, 5, 18, 12));
  hand.Wait(1);
  Open("PVPMain");
  hand.Wait(1);
  ASSERT_TRUE(HomePlay::run().IsClaimPopupActive());
  hand.Tap("confirm");
  hand.Wait(4);
  EXPECT_EQ(CachePvp::GetGold(), 5600);
  Open("PVPMain");
  hand.Wait(1);
  EXPECT_FALSE(HomePlay::run().IsClaimPopupActive());
}

TEST_F(StandInDuel, MeetsAnotherPlayerWhoGivesUp) {
  EnterHub();
  OtherPlayer rival;
  rival.Ask("update_player", R"({"player": {"name": "Ace", "gold": 900, "data": "", "code": ")" + rival.code + "\"}}");
  rival.Ask("update_player", R"({"player": {"name": {}, "vip": 1e99, "data": "[]", "code": ")" + rival.code + "\"}}");
  VuroCacheGame::SetBettingAmountPvP(100);
  EXPECT_EQ(rival.Ask("find_opponent", R"({"goldBet": 300, "type": 0})")["status"], Json(2));
  hand.Tap("fight");
  hand.Wait(1);
  EXPECT_EQ(Scenes::ActiveName(), "PVPMain") << "their stakes differ";
  auto meet = [&] {
    rival.Ask("find_opponent", R"({"goldBet": 100, "type": 0, "spaceship": "fast", "waveCacheIndex": []})");
    return hand.WaitUntil([] { return Scenes::ActiveName() == "PVPLevel"; }, 5);
  };
  ASSERT_TRUE(meet());
  hand.Wait(4);
  rival.Tell("player_out");
  ASSERT_TRUE(hand.WaitUntil([] { return Scenes::ActiveName() == "PVPMain"; }, 3)) << "the match can't start any more";
  EXPECT_EQ(CachePvp::GetGold(), 5000);
  hand.Wait(0.5);
  hand.Tap("fight");
  hand.Wait(1);
  ASSERT_TRUE(meet());
  rival.Ask("player_ready");
  hand.Wait(4);
  rival.Ask("score", R"({"score": 70, "scoreBonus": 5, "datas": "2"})");
  hand.Wait(0.2);
  rival.Tell("score", R"({"score": "most", "scoreBonus": 1e300, "datas": "many"})");
  hand.Wait(0.2);
  EXPECT_EQ(InGamePvP::Instance()->object().FindPart<InGamePlayerInfoBar>("opponent")->scoreInt, 75);
  rival.Tell("player_out");
  ASSERT_TRUE(hand.WaitUntil([] { return Scenes::ActiveName() == "PVPEndGame"; }, 5));
  EXPECT_EQ(CachePvp::GetGold(), 5100);
}

// ---- two games, as in two windows

class TwoDuelists : public DuelPlay {
 protected:
  // The ruling on two players, and the waves that they flew.
  static std::string Ruling(const Mp::Pvp::PlayerResult& first, const Mp::Pvp::PlayerResult& second) {
    std::string text;
    for (const auto* each : {&first, &second})
      text += each->code + ' ' + std::to_string(each->score) + ' ' + std::to_string(each->result) + ' ';
    return text + std::to_string(PvPDataHelper::GetWaveCacheIndexForPvP()) + PvPDataHelper::GetDataForPvP();
  }
  void Fly(
      OtherGame& other, unsigned seed, const std::function<void()>& watch = [] {}) {
    EnterHub();
    other.PassTurn();
    const Limits machine;
    const Duel duel = FlyDuel(hand, &machine, seed, [&] {
      watch();
      other.PassTurn();
    });
    other.LeaveTurns();
    ASSERT_TRUE(CachePvp::MyResult && CachePvp::OpponentResult);
    EXPECT_GT(duel.rivals, 0);
    EXPECT_EQ(duel.rivals, CachePvp::OpponentResult->score + CachePvp::OpponentResult->scoreBonus);
    EXPECT_EQ(CachePvp::GetGold(), 5000 + 100 * CachePvp::MyResult->result);
  }
};

TEST_F(TwoDuelists, DISABLED_Second) {
  StandIn server(OtherGame::Ports());
  OtherGame other;
  Fly(other, 2);
  other.Tell(Ruling(*CachePvp::OpponentResult, *CachePvp::MyResult));
}

TEST_F(TwoDuelists, FlyTheSameWavesAndGetTheSameRulingWhateverAThirdAccountSends) {
  StandIn server;
  Troublemaker trouble(server);
  OtherGame other(server, "TwoDuelists.DISABLED_Second");
  Fly(other, 1, [&] { trouble.Act(); });
  EXPECT_EQ(other.LastWords(), Ruling(*CachePvp::MyResult, *CachePvp::OpponentResult));
}

}  // namespace
