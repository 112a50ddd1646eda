// The tournament against the stand-in server: a new player's first win and claim, and the next tournament.

#include "game/net/records/match.h"
#include "game/state/purse.h"
#include "game/tournament/tournament.h"
#include "tests/duelist.h"
#include "tests/game/home/home_play.h"
#include "tests/match_play.h"
#include "tools/stand_in.h"

namespace {

class StandInTournament : public MatchPlay {
 protected:
  void OpenTournament() {
    PopupManager::Instance()->ShowTournamentPopup();
    hand.Wait(1);
  }

  StandIn server;
};

TEST_F(StandInTournament, ANewPlayerWinsAndClaimsTheFirstStep) {
  LogIn();
  OpenTournament();
  ASSERT_TRUE(Tournament::Info());
  EXPECT_EQ(Tournament::Info()->ticket, 5);
  TournamentPlace::kShip.choose(7);
  TournamentPlace::kLeftWingman.choose(2);
  const Limits machine;
  const Duel duel = FlyDuel(
      hand, &machine, 1, [] {}, "tournament/start");
  EXPECT_GT(duel.score, duel.rivals);
  EXPECT_EQ(Scenes::Find("lWinNeedValue")->Get<Label>()->text(), "1");
  hand.Tap("result/back");
  ASSERT_TRUE(hand.WaitUntil([] { return PopupManager::Instance()->IsTournamentPopupActive(); }, 5));
  hand.Wait(1);
  EXPECT_EQ(Tournament::Info()->ticket, 4);
  EXPECT_EQ(Tournament::Info()->win, 1);
  const int32_t gold = CachePvp::GetGold();
  hand.Tap("tournament/item_bottom");
  hand.Wait(1);
  hand.Tap("claim/confirm");
  hand.Wait(4);
  EXPECT_EQ(CachePvp::GetGold(), gold + 1000);
  EXPECT_EQ(Scenes::Find("lClaimedInReward")->Get<Label>()->text(), "Claimed 1/12") << "on the hub's card below";

  // The next tournament begins an hour after the end of this one.
  Calendar::Set(DateTime(2031, 5, 20, 13, 30));
  PopupManager::Instance()->HideTournamentPopup();
  hand.Wait(3);
  OpenTournament();
  EXPECT_EQ(Tournament::Info()->win, 0);
  EXPECT_EQ(Tournament::Info()->ticket, 5);
  EXPECT_TRUE(Tournament::Info()->rewards.empty());
}

}  // namespace
