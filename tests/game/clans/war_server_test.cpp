// The stand-in server's clan war, played by messages alone.

#include <optional>

#include "engine/time/calendar.h"
#include "tests/other_player.h"
#include "tests/play.h"
#include "tools/stand_in.h"

namespace {

class WarServerTest : public Play {
 protected:
  WarServerTest() {
    Calendar::Set(DateTime(2031, 5, 17, 12));
    player.emplace();
  }
  void Pass(double seconds) {
    Calendar::Set(Calendar::Now() + Interval::Seconds(seconds));
    player->TakeHeard();
  }
  Json Ask(const std::string& event, const std::string& fields = "{}") { return player->Ask(event, fields); }
  int64_t Status(const std::string& event, const std::string& fields = "{}") {
    return Ask(event, fields)["status"].Int();
  }
  Json Info() { return Ask("clan_war_info")["info"]; }
  int64_t RunesOf(const std::string& name) {
    const Json runes = Ask("clan_war_get_rune")["runes"];
    for (const Json& rune : runes.Items()) {
      if (rune["name"] == Json(name)) return rune["amount"].Int();
    }
    return -1;
  }
  // The sums of what the list holds.
  static int64_t Sum(const Json& numbers) {
    int64_t sum = 0;
    for (const Json& number : numbers.Items()) sum += number.Int();
    return sum;
  }
  void JoinVegaGuard() {
    Ask("clan_join_request", R"({"id": 2})");
    Pass(4);
  }
  void WinLevels(int64_t season) {
    for (const char* level : {"1", "2", "3"}) {
      std::string fight = std::string(R"({"airCraft": 1, "level": )") + level;
      ASSERT_EQ(Status("clan_war_start_collection_level", fight + "}"), 0);
      std::string won = fight + ", \"seasonId\": " + std::to_string(season) + "}";
      const Json answer = Ask("clan_war_level_complete", won);
      EXPECT_GT(answer["gold"].Int(), 0);
      EXPECT_EQ(Ask("clan_war_level_complete", won), answer) << "the game may not have heard it";
      EXPECT_EQ(Status("clan_war_start_collection_level", fight + "}"), 8);
    }
  }
  std::string Fight(const std::string& rune = "") {
    Json answer = Ask("clan_war_start_kill_boss", R"({"airCraft": 1, "rune": ")" + rune + "\"}");
    EXPECT_EQ(answer["status"].Int(), 0);
    return std::to_string(answer["startTime"].Int());
  }
  Json Hit(const std::string& fight, int64_t damage) {
    return Ask("clan_war_take_damage",
               "{\"startTime\": " + fight + ", \"damageAmount\": " + std::to_string(damage) + "}");
  }

  StandIn server;
  std::optional<OtherPlayer> player;
};

TEST_F(WarServerTest, FollowsAPlayerThroughAWar) {
  EXPECT_EQ(Status("clan_war_info"), 1) << "without a clan";
  JoinVegaGuard();
  Json war = Info();
  EXPECT_EQ(war["timeToNextWar"].Int(), 20);
  EXPECT_EQ(war["timeToEndWar"].Int(), 0);
  EXPECT_TRUE(war["teamJoined"].Bool()) << "a seeded master signs up";
  EXPECT_EQ(Status("clan_war_start_collection_level", R"({"airCraft": 1, "level": 1})"), 4);

  Pass(2000);  // nobody looks, so no day passes
  for (int day : {1, 2}) {
    war = Info();
    EXPECT_EQ(war["phase"].Int(), 1);
    EXPECT_EQ(war["round"].Int(), day);
    EXPECT_EQ(war["timeToNextWar"].Int(), 0);
    EXPECT_EQ(war["timeToEndRound"].Int(), 180);
    EXPECT_EQ(Status("clan_war_start_kill_boss", R"({"airCraft": 1, "rune": ""})"), 5);
    WinLevels(war["seasonId"].Int());
    Pass(500);
    EXPECT_EQ(Info()["round"].Int(), day) << "the first look after a fight";
    Pass(21);
  }
  for (const char* rune : {"might", "dimension", "reality", "intelligent", "eternal", "spirit"})
    EXPECT_EQ(RunesOf(rune), 1) << rune;

  // The first boss is killed, the second kills the player, the third outlasts the time.
  war = Info();
  EXPECT_EQ(war["phase"].Int(), 2);
  EXPECT_EQ(war["listBossDamage"].Items().size(), 3u);
  int64_t hitPoints = war["listBossHps"].Items()[0].Int();
  Pass(120);
  EXPECT_NEAR(double(Sum(Info()["listBossDamage"])) / double(hitPoints), 2 / 3., 0.05);
  size_t logs = Ask("clan_war_get_live_info", R"({"type": 1})")["logs"].Items().size();
  EXPECT_EQ(logs, 12u);
  EXPECT_EQ(Status("clan_war_start_kill_boss", R"({"airCraft": 1, "rune": "none"})"), 10);
  std::string fight = Fight("dimension");
  EXPECT_EQ(RunesOf("dimension"), 0);
  Json answer = Hit(fight, 1000);
  EXPECT_EQ(answer["damageAmount"].Int(), 1000);
  EXPECT_EQ(Hit(fight, hitPoints)["damageRemain"].Int(), 0);
  for (int late = 0; late < 2; ++late) {
    answer = Hit(fight, 10);
    EXPECT_EQ(answer["status"].Int(), 0) << "another status would lose the fight that was won";
    EXPECT_EQ(answer["damageAmount"].Int(), 0);
  }
  EXPECT_EQ(Ask("clan_war_get_live_info", R"({"type": 1})")["logs"].Items().size(), logs + 1);
  EXPECT_EQ(Info()["listBossDamage"].Items()[0].Int(), hitPoints);
  EXPECT_EQ(Status("clan_war_start_kill_boss", R"({"airCraft": 1, "rune": ""})"), 8);

  Pass(21);
  EXPECT_EQ(Info()["round"].Int(), 2);
  fight = Fight();
  Hit(fight, 500);
  player->Tell("clan_war_player_died_when_kill_boss", "{\"startTime\": " + fight + "}");
  EXPECT_EQ(Ask("clan_war_get_live_info", R"({"type": 0})")["logs"].Items()[0]["damage"].Int(), 500);
  Info();

  Pass(21);
  EXPECT_EQ(Info()["round"].Int(), 3);
  fight = Fight();
  Hit(fight, 500);
  Calendar::Set(Calendar::Now() + Interval::Seconds(305));
  auto heard = player->TakeHeard();
  ASSERT_FALSE(heard.empty());
  EXPECT_EQ(heard.back().second["status"].Int(), 10);
  Info();

  // The end: trophies, a history, and each reward once.
  Pass(21);
  player->Tell("clan_war_info");
  heard = player->TakeHeard();
  ASSERT_EQ(heard.size(), 2u);
  war = heard[0].second["info"];
  EXPECT_GT(war["timeToNextWar"].Int(), 0);
  EXPECT_FALSE(war["teamJoined"].Bool()) << "the reward comes first";
  EXPECT_GT(war["seasonReward"]["gold"].Int(), 0);
  EXPECT_EQ(heard[1].first, "my_clan");
  EXPECT_GT(heard[1].second["rankBattleReward"]["gold"].Int(), 0);
  EXPECT_EQ(Ask("clan_war_history")["history"].Items().size(), 3u);
  for (const char* claim : {"clan_war_claim_week_reward", "clan_war_claim_season_reward"}) {
    EXPECT_EQ(Status(claim), 0);
    EXPECT_EQ(Status(claim), 1);
  }
  EXPECT_FALSE(Ask("my_clan").Find("rankBattleReward"));
  war = Info();
  EXPECT_TRUE(war["teamJoined"].Bool());
  EXPECT_FALSE(war.Find("seasonReward"));
  EXPECT_EQ(war["bosses"].Items()[0].Int(), 4) << "the other three bosses";

  // The season's reward comes once a day, however many wars there are.
  for (bool nextDay : {false, true}) {
    if (nextDay) Calendar::Set(DateTime(2031, 5, 18, 12));
    EXPECT_EQ(Info()["timeToEndSeason"].Int() > 3600, !nextDay);
    Pass(21);
    for (int day = 0; day < 6; ++day, Pass(181)) war = Info();
    EXPECT_TRUE(Ask("my_clan").Find("rankBattleReward"));
    EXPECT_EQ(bool(war.Find("seasonReward")), nextDay);
  }
}

TEST_F(WarServerTest, ADayWaitsForEverybodyWhoIsThere) {
  OtherPlayer mate;
  JoinVegaGuard();
  mate.Tell("clan_join_request", R"({"id": 2})");
  Pass(4);
  Info();
  Pass(21);
  const int64_t season = Info()["seasonId"].Int();
  const std::string level = R"({"airCraft": 1, "level": 1, "seasonId": )" + std::to_string(season) + "}";
  mate.Ask("clan_war_info");
  WinLevels(season);
  Info();
  Pass(170);
  EXPECT_EQ(mate.Ask("clan_war_start_collection_level", level)["status"], Json(0));
  Pass(100);
  EXPECT_EQ(Info()["round"].Int(), 1);
  EXPECT_GT(mate.Ask("clan_war_level_complete", level)["gold"].Int(), 0);
  mate.Ask("clan_war_info");
  Pass(181);
  EXPECT_EQ(Info()["round"].Int(), 2);
}

}  // namespace
