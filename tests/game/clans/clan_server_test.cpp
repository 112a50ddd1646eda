// The stand-in server's clans, played by messages alone.

#include "engine/time/calendar.h"
#include "tests/other_player.h"
#include "tests/play.h"
#include "tools/stand_in.h"

namespace {

class ClanServerTest : public Play {
 protected:
  struct Pilot : OtherPlayer {
    Pilot() {
      Ask("update_player", R"({"player": {"data": "{\"currentLevel3Mode\": [30, 1, 1]}", "code": ")" + code + "\"}}");
    }
    int64_t Found() { return Ask("clan_create", R"({"name": "Dawn Wing"})")["info"]["id"].Int(); }
  };
  static void Pass(double seconds) { Calendar::Set(Calendar::Now() + Interval::Seconds(seconds)); }

  StandIn server;
};

TEST_F(ClanServerTest, ATournamentWithoutAChestIsFollowedByTheNext) {
  Pilot founder;
  founder.Found();
  for (bool isOver : {false, true, false}) {
    const Json tournament = founder.Ask("clan_tournament_info");
    EXPECT_EQ(tournament["endTournament"], Json(isOver));
    EXPECT_GT(tournament["remainTime"].Int(), 0);
    Pass(double(tournament["remainTime"].Int()));
  }
}

TEST_F(ClanServerTest, ATournamentIsFollowedByTheNextAlthoughAMateLeavesTheChest) {
  Pilot player, mate;
  for (OtherPlayer* member : {&player, &mate}) member->Tell("clan_join_request", R"({"id": 2})");
  Pass(4);
  Pass(double(player.Ask("clan_tournament_info")["remainTime"].Int()));
  player.Ask("clan_tournament_claim", R"({"reward": true})");
  const Json rest = player.Ask("clan_tournament_info");
  EXPECT_EQ(rest["rewarded"], Json(true));
  EXPECT_GT(rest["remainTime"].Int(), 0);
  Pass(double(rest["remainTime"].Int()));
  EXPECT_EQ(player.Ask("clan_tournament_info")["endTournament"], Json(false));
}

TEST_F(ClanServerTest, NobodyIsLetIntoAClanThatHasEnded) {
  Pilot founder, late;
  const int64_t ended = founder.Found();
  late.Ask("clan_join_request", "{\"id\": " + std::to_string(ended) + "}");
  founder.Ask("clan_leave");
  Pass(4);
  EXPECT_GT(late.Found(), ended) << "its chat would be read in the new clan";
}

}  // namespace
