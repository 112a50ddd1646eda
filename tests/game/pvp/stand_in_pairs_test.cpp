// Matches of two against two on the stand-in server: with seeded players, and with a second game.

#include <spawn.h>
#include <sys/socket.h>
#include <sys/wait.h>
#include <unistd.h>

#include <set>
#include <sstream>

#include "engine/device/log.h"
#include "game/levels/waves/coop_enemies.h"
#include "tests/game/home/home_play.h"
#include "tests/pair_flight.h"
#include "tools/fitting_craft.h"
#include "tools/prepared_save.h"
#include "tools/stand_in.h"

namespace {

class PairPlay : public Play {
 protected:
  PairPlay() {
    Log::SetOutput(false);
    Calendar::Set(DateTime(2031, 5, 17, 12));
    CacheGame::SetMaxLevel("Normal", 23);
    CacheGame::SetTotalCoinJorVO(5000);
    Dodger::TakeShip(FittingCraft(2));
  }
  ~PairPlay() override { Log::SetOutput(true); }

  void LogIn() {
    Restart();
    hand.Wait(1);
    PreparedSave::SkipCalendars();
    Open("Home");
    hand.Wait(1);
    CachePvp::Name("Nova");
  }
};

class StandInPairs : public PairPlay {
 protected:
  StandIn server;
};

TEST_F(StandInPairs, LeadsFromTheLobbyToTheResultAndARematch) {
  LogIn();
  HomePlay::scene().ShowExtraPopup();
  hand.Wait(0.5);
  HomePlay::run().ShowPVP2V2Popup();
  hand.Wait(0.5);
  hand.Tap("start");
  const Limits machine;
  const CoopPvPTeamData team = FlyPair(hand, &machine, 1);
  EXPECT_EQ(team.result, CoopPvPTeamData::WIN);
  EXPECT_EQ(CachePvp::GetGold(), 5100);
  const double share = double(team.members.at(1).score) / team.score;
  EXPECT_GT(share, 0.15);
  EXPECT_LT(share, 0.6);
  hand.Wait(1);
  EXPECT_EQ(CachePvp::PvP2vs2SeasonData.score, 20);

  hand.Tap("buttonRematchActive");
  ASSERT_TRUE(hand.WaitUntil([] { return Scenes::ActiveName() == "PVP2v2"; }, 20));
  EXPECT_EQ(CachePvp::MyTeamate.code, team.members.at(1).player->code);

  // The next day brings the season's reward, once.
  Calendar::Set(DateTime(2031, 5, 18, 12));
  for (int32_t gold : {500, 0}) {
    const int32_t before = CachePvp::GetGold();
    Open("Home");
    HomePlay::run().ShowPVP2V2Popup();
    hand.Wait(1);
    ASSERT_EQ(HomePlay::run().IsClaimPopupActive(), gold > 0);
    if (gold > 0) hand.Tap("confirm");
    hand.Wait(4);
    EXPECT_EQ(CachePvp::GetGold(), before + gold);
  }
}

// ---- two games, each in a process of its own, which play by turns

// What a game saw of the match: who was dead near its end, and the result.
struct Report {
  std::set<int> deadBefore, dead;  // the first a second earlier
  std::string result;

  std::string ToText() const {
    std::ostringstream text;
    for (const auto& set : {deadBefore, dead}) {
      text << set.size() << ' ';
      for (int uid : set) text << uid << ' ';
    }
    text << result << '\n';
    return text.str();
  }
  static Report FromText(const std::string& text) {
    std::istringstream words(text);
    Report report;
    for (auto* set : {&report.deadBefore, &report.dead}) {
      size_t count = 0;
      words >> count;
      for (int uid = 0; count-- > 0 && words >> uid;) set->insert(uid);
    }
    std::getline(words >> std::ws, report.result);
    return report;
  }
};

class TwoGames : public PairPlay {
 protected:
  // The other process may play until it says the same.
  static void PassTurn(int line) {
    char turn = 't';
    send(line, &turn, 1, MSG_NOSIGNAL);
    if (read(line, &turn, 1) != 1) throw std::runtime_error("the other game has ended");
  }
  // It needn't wait for this one any more.
  static void LeaveTurns(int line) { send(line, std::string(1000, 't').data(), 1000, MSG_NOSIGNAL); }

  std::pair<Report, Report> FlyTogether(bool isDisturbed);

  Report Fly(int line, unsigned seed) {
    CSCoopPvPMatching(100, 1).Send();
    const Limits machine;
    Report report;
    std::deque<std::set<int>> dead;
    FlyPair(hand, &machine, seed, [&] {
      if (Match::IsOn() && !CoopEnemies::hashSetIdDieEnemey.empty()) {
        dead.emplace_back(CoopEnemies::hashSetIdDieEnemey.begin(), CoopEnemies::hashSetIdDieEnemey.end());
        if (dead.size() > 5) dead.pop_front();
      }
      PassTurn(line);
    });
    LeaveTurns(line);
    report.deadBefore = dead.front();
    report.dead = dead.back();
    for (const CoopPvPTeamData& team : TeamMatch::result->teams) {
      report.result += std::to_string(team.score) + " " + std::to_string(team.result) + ", ";
      for (const auto& member : team.members) report.result += std::to_string(member.score) + " ";
    }
    return report;
  }
};

constexpr int kLine = 3;  // the second game's end of the line between both

TEST_F(TwoGames, DISABLED_Second) {
  StandIn server(getenv("STAND_IN"));
  server.isDisturbed = getenv("DISTURBED");
  char turn;
  ASSERT_EQ(read(kLine, &turn, 1), 1);
  LogIn();
  PassTurn(kLine);
  const std::string report = Fly(kLine, 2).ToText();
  ASSERT_EQ(write(kLine, report.data(), report.size()), ssize_t(report.size()));
}

// Flies a match beside a second game, and returns what both saw.
std::pair<Report, Report> TwoGames::FlyTogether(bool isDisturbed) {
  StandIn server;
  server.isDisturbed = isDisturbed;
  setenv("STAND_IN", server.ports().c_str(), 1);
  isDisturbed ? setenv("DISTURBED", "1", 1) : unsetenv("DISTURBED");
  int line[2];
  if (socketpair(AF_UNIX, SOCK_STREAM | SOCK_CLOEXEC, 0, line) != 0) throw std::runtime_error("no line");
  posix_spawn_file_actions_t actions;
  posix_spawn_file_actions_init(&actions);
  posix_spawn_file_actions_adddup2(&actions, line[1], kLine);
  char program[] = "/proc/self/exe", filter[] = "--gtest_filter=TwoGames.DISABLED_Second",
       all[] = "--gtest_also_run_disabled_tests";
  char* words[] = {program, filter, all, nullptr};
  pid_t second = 0;
  if (posix_spawn(&second, program, &actions, nullptr, words, environ) != 0) throw std::runtime_error("no second game");
  posix_spawn_file_actions_destroy(&actions);
  close(line[1]);

  LogIn();
  PassTurn(line[0]);
  const Report mine = Fly(line[0], 1);
  std::string text;
  for (char letter; read(line[0], &letter, 1) == 1 && letter != '\n';) text += letter;
  close(line[0]);
  int status = 0;
  waitpid(second, &status, 0);
  EXPECT_EQ(status, 0);
  return {mine, Report::FromText(text.substr(text.find_first_not_of('t')))};
}

TEST_F(TwoGames, PartnersSeeTheSameMatch) {
  const auto [mine, theirs] = FlyTogether(false);
  EXPECT_EQ(theirs.result, mine.result);
  EXPECT_GT(mine.dead.size(), 50u);
  EXPECT_TRUE(std::ranges::includes(theirs.dead, mine.deadBefore));
  EXPECT_TRUE(std::ranges::includes(mine.dead, theirs.deadBefore));
}

TEST_F(TwoGames, PartnersShareAResultOnABadLine) {
  const auto [mine, theirs] = FlyTogether(true);
  EXPECT_EQ(theirs.result, mine.result);
}

}  // namespace
