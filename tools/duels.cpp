// duels PLAYER [--rank NUMBER] [--seeds N]: see the script tools/duels.
#include <cstdio>
#include <map>
#include <string>

#include "engine/data/random.h"
#include "engine/object/engine.h"
#include "engine/object/scene.h"
#include "engine/time/time.h"
#include "game/levels/panel_ui_top.h"
#include "game/levels/waves/level_manager.h"
#include "game/player/craft/all_player_manager.h"
#include "game/player/craft/player_init.h"
#include "game/pvp/match_kind.h"
#include "game/state/pvp_data_helper.h"
#include "tests/dodger.h"
#include "tools/fitting_craft.h"
#include "tools/problems.h"
#include "tools/rehearsal.h"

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
  PvPDataHelper::SetWaveCacheIndexForPvP(rank - 1);
  PvPDataHelper::SetDataForPvP(MatchKind::Of(MatchKind::kDuel).Cache(rank - 1).RandomPlan());
  Scenes::Load("PVPLevel");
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

}  // namespace

int main(int count, char** words) try {
  const std::map<std::string, Limits> players{
      {"beginner", kBeginner}, {"regular", kRegular}, {"skilled", kSkilled}, {"machine", {}}, {"idle", {}}};
  if (count % 2 != 0 || !players.contains(words[1])) throw std::runtime_error("see the head of tools/duels");
  int only = 0, seeds = 4;
  for (int i = 2; i < count; i += 2)
    (std::string(words[i]) == "--rank" ? only : seeds) = std::stoi(words[i + 1]);
  const Limits* limits = std::string(words[1]) == "idle" ? nullptr : &players.at(words[1]);
  PrintOnlyProblems();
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
