// Matches of two against two on the stand-in server: with seeded players, and with a second game.

#include <set>
#include <sstream>

#include "game/levels/waves/coop_enemies.h"
#include "tests/game/home/home_play.h"
#include "tests/match_play.h"
#include "tests/other_game.h"
#include "tests/pair_flight.h"
#include "tests/troublemaker.h"
#include "tools/stand_in.h"

namespace {

class PairPlay : public MatchPlay {
 protected:
  PairPlay() { BeAt(23, 2); }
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
    text << result;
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
  // Flies a match beside a second game, and returns what both saw.
  std::pair<Report, Report> FlyTogether(bool isDisturbed, bool hasTrouble = false) {
    StandIn server;
    server.isDisturbed = isDisturbed;
    std::optional<Troublemaker> trouble;
    if (hasTrouble) trouble.emplace(server);
    isDisturbed ? setenv("DISTURBED", "1", 1) : unsetenv("DISTURBED");
    OtherGame other(server, "TwoGames.DISABLED_Second");
    const Report mine = Fly(other, 1, [&] {
      if (!trouble) return;
      trouble->Act();
      if (Match::IsOn()) trouble->Impersonate({CachePvp::Code(), CachePvp::MyTeamate.code});
    });
    const std::string theirs = other.LastWords();
    EXPECT_NE(theirs, "");
    return {mine, Report::FromText(theirs)};
  }

  Report Fly(
      OtherGame& other, unsigned seed, const std::function<void()>& watch = [] {}) {
    LogIn();
    other.PassTurn();
    CSCoopPvPMatching(100, 1).Send();
    const Limits machine;
    Report report;
    std::deque<std::set<int>> dead;
    FlyPair(hand, &machine, seed, [&] {
      if (Match::IsOn() && !CoopEnemies::hashSetIdDieEnemey.empty()) {
        dead.emplace_back(CoopEnemies::hashSetIdDieEnemey.begin(), CoopEnemies::hashSetIdDieEnemey.end());
        if (dead.size() > 5) dead.pop_front();
      }
      watch();
      other.PassTurn();
    });
    other.LeaveTurns();
    report.deadBefore = dead.front();
    report.dead = dead.back();
    for (const CoopPvPTeamData& team : TeamMatch::result->teams) {
      report.result += std::to_string(team.score) + " " + std::to_string(team.result) + ", ";
      for (const auto& member : team.members) report.result += std::to_string(member.score) + " ";
    }
    report.result += "gold " + std::to_string(CachePvp::GetGold());
    return report;
  }
};

TEST_F(TwoGames, DISABLED_Second) {
  StandIn server(OtherGame::Ports());
  server.isDisturbed = getenv("DISTURBED");
  OtherGame other;
  other.Tell(Fly(other, 2).ToText());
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

TEST_F(TwoGames, PartnersArePaidWhateverAThirdAccountSends) {
  const auto [mine, theirs] = FlyTogether(false, true);
  EXPECT_EQ(theirs.result, mine.result);
  EXPECT_TRUE(mine.result.ends_with("gold 5100")) << mine.result;
  EXPECT_TRUE(std::ranges::includes(theirs.dead, mine.deadBefore));
}

}  // namespace
