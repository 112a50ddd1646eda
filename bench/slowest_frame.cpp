// Plays every campaign and extra level without drawing, and names the frames whose logic takes longest.
#include <algorithm>
#include <cstdio>
#include <ctime>

#include "engine/device/log.h"
#include "engine/object/engine.h"
#include "engine/object/scene.h"
#include "game/levels/main_scene.h"
#include "game/levels/waves/level_balance.h"
#include "game/start/direct_start.h"
#include "tests/hunter.h"
#include "tools/campaign.h"
#include "tools/rehearsal.h"

namespace {

constexpr float kFrame = 1 / 60.f;
constexpr int kArrival = 210, kLongestLevel = 200 * 60;  // frames
constexpr double kBudget = 2;                            // milliseconds

double ProcessorMilliseconds() {
  timespec now;
  clock_gettime(CLOCK_THREAD_CPUTIME_ID, &now);
  return double(now.tv_sec) * 1e3 + double(now.tv_nsec) / 1e6;
}

// The milliseconds of each frame, from the ship's arrival to the end of the fight. Every call plays the same game.
std::vector<double> TimeFrames(const std::string& level) {
  Rehearsal rehearsal;
  Dodger::TakeShip(LevelBalance::Of(level));
  SelectLevelOfScene(level);
  Engine engine;
  Scenes::Load(level);
  for (int frame = 0; frame < kArrival; ++frame) engine.Frame(kFrame);
  std::vector<double> times;
  for (Hunter hunter; !MainScene::Instance()->gameFinished && times.size() < kLongestLevel;) {
    hunter.Steer(kFrame);
    double start = ProcessorMilliseconds();
    engine.Frame(kFrame);
    times.push_back(ProcessorMilliseconds() - start);
  }
  return times;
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
  return {*slowest, double(slowest - best.begin() + kArrival) * kFrame, level};
}

}  // namespace

// slowest_frame [LEVEL ...]
int main(int count, char** words) {
  constexpr size_t kShown = 5;
  Log::SetOutput(false);  // some bosses log every hit
  std::vector<std::string> levels(words + 1, words + count);
  for (int world = 1; count == 1 && world <= Campaign::kWorlds; ++world)
    std::ranges::copy(Campaign::LevelsOf(world), std::back_inserter(levels));
  std::vector<SlowFrame> frames;
  for (const std::string& level : levels) frames.push_back(SlowestFrameOf(level));
  std::ranges::sort(frames, std::greater{}, &SlowFrame::milliseconds);
  frames.resize(std::min(frames.size(), kShown));
  for (const SlowFrame& frame : frames)
    std::printf("slowest frame of %s: %.2f ms after %.2f s\n", frame.level.c_str(), frame.milliseconds, frame.second);
  return frames.front().milliseconds >= kBudget;
}
