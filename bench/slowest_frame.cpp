// Plays every campaign and extra level, the clan war's bosses and a match of each rank without drawing, and names the
// frames whose logic takes longest. How long depends on the machine, so they are compared with a frame of the heavy
// fight of fight.h.
#include <algorithm>
#include <cmath>
#include <cstdio>
#include <ctime>
#include <optional>

#include "bench/fight.h"
#include "engine/device/log.h"
#include "engine/object/engine.h"
#include "engine/object/scene.h"
#include "game/levels/main_scene.h"
#include "game/levels/waves/level_balance.h"
#include "game/net/clan_war_messages.h"
#include "game/start/direct_start.h"
#include "tests/hunter.h"
#include "tests/war_fight.h"
#include "tools/campaign.h"
#include "tools/fitting_craft.h"
#include "tools/rehearsal.h"

namespace {

constexpr float kGameFrame = 1 / 60.f;
constexpr int kArrival = 210, kLongestLevel = 200 * 60, kMatch = 120 * 60;  // frames
constexpr double kMostHeavyFrames = 6;
constexpr double kReports = 200;  // that a fight against a boss of the clan war sends in a second, each with its answer

double ProcessorMilliseconds() {
  timespec now;
  clock_gettime(CLOCK_THREAD_CPUTIME_ID, &now);
  return double(now.tv_sec) * 1e3 + double(now.tv_nsec) / 1e6;
}

// The medal rank of "Match1" to "Match8"; 0 for a level.
int RankOf(const std::string& level) { return level.starts_with("Match") ? std::stoi(level.substr(5)) : 0; }

// The milliseconds of each frame, from the ship's arrival to the end of the fight. Every call plays the same game.
std::vector<double> TimeFrames(const std::string& level) {
  Rehearsal rehearsal;
  const int rank = RankOf(level);
  Dodger::TakeShip(rank ? FittingCraft(rank) : LevelBalance::Of(level));
  if (!rank) SelectLevelOfScene(level);
  Engine engine;
  Hand hand(engine);
  std::optional<WarLine> war;
  if (const WarBoss* boss = WarBossOf(level)) war.emplace(hand, *boss);
  rank ? LoadMatch(rank) : Scenes::Load(level);
  for (int frame = 0; frame < kArrival; ++frame) engine.Frame(kGameFrame);
  if (rank) LevelManagerCore::Instance()->NextWave();
  std::vector<double> times;
  for (Hunter hunter; !MainScene::Instance()->gameFinished && times.size() < (rank ? kMatch : kLongestLevel);) {
    hunter.Steer(kGameFrame);
    const size_t sent = war ? war->server.Take("clan_war_take_damage").size() : 0;
    double start = ProcessorMilliseconds();
    for (size_t report = sent; war && report < kReports * kGameFrame; ++report)
      CSClanWarTakeDamage{.damageAmount = 1}.Send();
    engine.Frame(kGameFrame);
    times.push_back(ProcessorMilliseconds() - start);
  }
  return times;
}

// The milliseconds of one frame of the heavy fight, from the least disturbed of several stretches.
double TimeHeavyFrame() {
  constexpr int kBullets = 2000, kStretches = 20, kFrames = 50;
  Rehearsal rehearsal;
  std::unique_ptr<Contestant> fight = MakeOurs(MakeFight(kBullets));
  double best = INFINITY;
  for (int stretch = 0; stretch < kStretches; ++stretch) {
    double start = ProcessorMilliseconds();
    for (int frame = 0; frame < kFrames; ++frame) fight->Frame();
    best = std::min(best, (ProcessorMilliseconds() - start) / kFrames);
  }
  return best;
}

struct SlowFrame {
  double milliseconds, second;
  std::string level;
};

// Takes each frame's best of several plays, because slower ones were disturbed by other load.
SlowFrame SlowestFrameOf(const std::string& level) {
  constexpr int kPlays = 3;
  std::vector<double> best = TimeFrames(level);
  for (int play = 1; play < kPlays; ++play) {
    std::vector<double> times = TimeFrames(level);
    for (size_t i = 0; i < std::min(best.size(), times.size()); ++i) best[i] = std::min(best[i], times[i]);
  }
  auto slowest = std::ranges::max_element(best);
  return {*slowest, double(slowest - best.begin() + kArrival) * kGameFrame, level};
}

}  // namespace

// slowest_frame [LEVEL ...]
int main(int count, char** words) {
  constexpr size_t kShown = 5;
  Log::SetOutput(false);  // some bosses log every hit
  std::vector<std::string> levels(words + 1, words + count);
  for (int world = 1; count == 1 && world <= Campaign::kWorlds; ++world)
    std::ranges::copy(Campaign::LevelsOf(world), std::back_inserter(levels));
  for (int scene = 4; count == 1 && scene <= 10; ++scene) {
    if (std::string boss = "LevelBoss" + std::to_string(scene); Scenes::Exists(boss)) levels.push_back(boss);
  }
  for (int rank = 1; count == 1 && rank <= 8; ++rank) levels.push_back("Match" + std::to_string(rank));
  std::vector<SlowFrame> frames;
  for (const std::string& level : levels) frames.push_back(SlowestFrameOf(level));
  std::ranges::sort(frames, std::greater{}, &SlowFrame::milliseconds);
  frames.resize(std::min(frames.size(), kShown));
  double heavy = TimeHeavyFrame();
  std::printf("a frame of the heavy fight: %.2f ms\n", heavy);
  for (const auto& [milliseconds, second, level] : frames) {
    std::printf("slowest frame of %s: %.2f ms after %.2f s, %.1f times as long\n", level.c_str(), milliseconds, second,
                milliseconds / heavy);
  }
  return frames.front().milliseconds > kMostHeavyFrames * heavy;
}
