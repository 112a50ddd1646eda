// Whether a beginner gets through the first world. tools/hardness measures all levels.
#include "engine/data/random.h"
#include "game/levels/waves/level_balance.h"
#include "game/start/direct_start.h"
#include "tests/dodger.h"
#include "tests/game/fight_play.h"

namespace {

struct Target {
  const char* level;
  int percent;  // of first tries that are won
};

constexpr Target kTargets[] = {{"Level1", 90}, {"Level2", 90}, {"Level3", 90}, {"Level4", 90},
                               {"Level5", 60}, {"Level6", 60}, {"Level7", 40}};

class FirstWorld : public FightPlay, public testing::WithParamInterface<Target> {
 protected:
  bool IsWon(const std::string& level, unsigned seed) {
    Dodger::TakeShip(LevelBalance::Of(level));
    SelectLevelOfScene(level);
    Random::Seed(seed);
    Open(level);
    hand.Wait(3);
    Dodger dodger(hand, Player(), kBeginner, seed);
    while (!Level().gameFinished) dodger.Play(kBeginner.interval);
    return Level().outcome() == GameStateType::Victory;
  }
};

TEST_P(FirstWorld, IsWonByABeginner) {
  constexpr int kFlights = 12;
  int won = 0;
  for (unsigned seed = 1; seed <= kFlights; ++seed) won += IsWon(GetParam().level, seed);
  std::printf("%s: %d of %d won\n", GetParam().level, won, kFlights);
  EXPECT_GE(100 * won, GetParam().percent * kFlights);
}

INSTANTIATE_TEST_SUITE_P(All, FirstWorld, testing::ValuesIn(kTargets),
                         [](const auto& info) { return info.param.level; });

}  // namespace
