// duels PLAYER [--rank NUMBER] [--seeds N] [--matches N] [--film FILE.png]: see the script tools/duels.
#include <cstdio>
#include <filesystem>
#include <map>
#include <string>

#include "engine/data/random.h"
#include "engine/device/files.h"
#include "engine/object/engine.h"
#include "engine/object/scene.h"
#include "engine/time/calendar.h"
#include "engine/time/time.h"
#include "game/levels/panel_ui_top.h"
#include "game/levels/waves/level_manager.h"
#include "game/net/match_messages.h"
#include "game/player/craft/all_player_manager.h"
#include "game/player/craft/player_init.h"
#include "game/pvp/match_kind.h"
#include "game/state/cache_game.h"
#include "tests/duelist.h"
#include "tools/fitting_craft.h"
#include "tools/log_in.h"
#include "tools/problems.h"
#include "tools/rehearsal.h"
#include "tools/sheet.h"
#include "tools/stand_in.h"

namespace {

constexpr double kSeconds = 120;
constexpr int kRanks = 8;

struct Flight {
  int score = 0, lives = 0, waves = 0;
  double seconds = 0;
};

Flight Fly(int rank, const Limits* limits, unsigned seed) {
  Rehearsal rehearsal;
  Store::Open(rehearsal.folder());
  Dodger::TakeShip(FittingCraft(rank));
  Engine engine;
  Random::Seed(seed);
  Hand hand(engine);
  LoadMatch(rank);
  hand.Wait(2);
  LevelManagerCore::Instance()->NextWave();
  PlayerInit& player = *AllPlayerManager::LocalPlayer();
  Dodger dodger(hand, player, limits ? *limits : Limits(), seed);
  Flight flight;
  for (double start = Time::Real(); player.Life() > 0 && flight.seconds < kSeconds;
       flight.seconds = Time::Real() - start)
    limits ? void(dodger.Play(limits->interval)) : hand.Wait(0.5);
  flight.score = PanelUITop::Instance()->curScore;
  flight.lives = player.Life();
  flight.waves = static_cast<LevelManager&>(*LevelManagerCore::Instance()).currentWave;
  return flight;
}

// The stand-in gives the account this rating.
void Rate(StandIn& server, Hand& hand, int32_t rating) {
  server.Kill();
  Json accounts = server.Accounts();
  accounts.Items().at(0)["ratings"]["duel"] = rating;
  Files::Replace(server.folder() + "/accounts.json", accounts.Dump());
  server.Start();
  if (!hand.WaitUntil([] { return !CachePvp::isConnectServer; }, 5) ||
      !hand.WaitUntil([] { return CachePvp::isConnectServer; }, 20))
    throw std::runtime_error("the game doesn't log in again");
  hand.Wait(0.5);
}

// A picture of each second.
class Film {
 public:
  void Watch() {
    if (Time::Real() < next_ || shown_ == kColumns * kRows) return;
    next_ = Time::Real() + 1;
    sheet_.Add(shown_ % kColumns, shown_ / kColumns);
    ++shown_;
  }
  bool Save(const std::string& file) { return sheet_.Save(file.c_str()); }

 private:
  static constexpr int kColumns = 15, kRows = 11;

  Sheet sheet_{kColumns, kRows, 180, 320};
  int shown_ = 0;
  double next_ = 0;
};

// Whole matches of one account, one after the other. The film shows the last one, in which a win changes the rank.
void PlayMatches(int rank, const Limits* limits, int count, const std::string& filmFile) {
  constexpr int32_t kToNextRank = 30;
  constexpr int32_t kRatings[] = {1000, 1120, 1270, 1450, 1630, 1810, 1990, 2170};  // where the ranks begin
  Rehearsal rehearsal;
  std::filesystem::current_path(rehearsal.folder());
  Store::Open(rehearsal.folder());
  Dodger::TakeShip(FittingCraft(rank));
  CacheGame::SetTotalCoinJorVO(1'000'000);
  Engine engine;
  Random::Seed(unsigned(rank));
  Hand hand(engine);
  Calendar::Set(Calendar::Now());
  StandIn server;
  LogIn(hand);
  Log::SetOutput(false);
  int won = 0, changes = 0, changed = 0;
  for (int match = 0; match < count; ++match) {
    std::optional<Film> film;
    if (match == count - 1 && !filmFile.empty()) film.emplace();
    Rate(server, hand, kRatings[rank - 1] + (film ? kToNextRank : 0));  // the craft wouldn't fit another rank
    // The server draws the same numbers after each start. A search takes one of them.
    for (int i = 0; i < match; ++i) CSFindOpponent(0, 1, MatchKind::kDuel).Send();
    CSCancelFindOpponent{}.Send();
    Scenes::Load("PVPMain");
    hand.Wait(0.5);
    const Duel duel = FlyDuel(hand, limits, unsigned(match), [&] {
      if (film) film->Watch();
    });
    for (int i = 0; film && i < 8; ++i) hand.Wait(1), film->Watch();
    if (film && !film->Save(filmFile)) throw std::runtime_error("can't write " + filmFile);
    won += duel.score > duel.rivals;
    changes += duel.leadChanges, changed += duel.leadChanges > 0;
    std::printf("  %d:%d", duel.score, duel.rivals);
    std::fflush(stdout);
  }
  std::printf("\nrank %d: won %d of %d, the lead changed in %d, %.1f times a match\n", rank, won, count, changed,
              double(changes) / count);
}

}  // namespace

int main(int count, char** words) try {
  const std::map<std::string, Limits> players{
      {"beginner", kBeginner}, {"regular", kRegular}, {"skilled", kSkilled}, {"machine", {}}, {"idle", {}}};
  if (count % 2 != 0 || !players.contains(words[1])) throw std::runtime_error("see the head of tools/duels");
  std::map<std::string, int> options{{"--rank", 0}, {"--seeds", 4}, {"--matches", 0}};
  std::string film;
  for (int i = 2; i < count; i += 2) {
    if (std::string(words[i]) == "--film")
      film = std::filesystem::absolute(words[i + 1]);
    else
      options.at(words[i]) = std::stoi(words[i + 1]);
  }
  const int only = options["--rank"], seeds = options["--seeds"];
  const Limits* limits = std::string(words[1]) == "idle" ? nullptr : &players.at(words[1]);
  PrintOnlyProblems();
  if (int matches = options["--matches"]) return PlayMatches(std::max(only, 1), limits, matches, film), 0;
  std::puts("rank  points/s  of each flight: score, seconds, lives left, waves");
  for (int rank = only ? only : 1; rank <= (only ? only : kRanks); ++rank) {
    double points = 0, seconds = 0;
    std::string all;
    for (int seed = 1; seed <= seeds; ++seed) {
      Flight flight = Fly(rank, limits, unsigned(100 * rank + seed));
      points += flight.score, seconds += flight.seconds;
      char text[64];
      std::snprintf(text, sizeof text, "  %d %.0f %d %d", flight.score, flight.seconds, flight.lives, flight.waves);
      all += text;
    }
    std::printf("%4d  %8.1f %s\n", rank, points / seconds, all.c_str());
    std::fflush(stdout);
  }
} catch (const std::exception& error) {
  std::fprintf(stderr, "duels: %s\n", error.what());
  return 1;
}
