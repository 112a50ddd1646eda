// The aids for developers.
#include "game/samples/aids/aids.h"

#include "engine/device/log.h"
#include "engine/draw/window.h"
#include "engine/object/scene.h"
#include "engine/ui/label.h"
#include "game/state/cache_game.h"
#include "tests/play.h"

namespace {

TEST_F(Play, TheAidsAnswerInTheLogAndMoveTheirTarget) {
  Open("KitAids");
  for (const char* line : {"Drifter", "1.500000", "[\"a\",\"b\",\"c\"]", "20"}) EXPECT_TRUE(Logged(line)) << line;
  EXPECT_EQ(Window::mostFramesPerSecond(), 300);
  Window::SetFrameRate(60, true);

  auto target = Scenes::FindFirst<TestCheck>();
  float left = 0, right = 0;
  for (int i = 0; i < 600; ++i) {
    hand.Wait(0.05);
    left = std::min(left, target->position().x), right = std::max(right, target->position().x);
  }
  EXPECT_GT(right, 2.8f);
  EXPECT_LT(right, 3.8f) << "it bounces off the side";
  EXPECT_LT(left, right - 2) << "and comes back";
  auto rate = Scenes::FindFirst<FPSDisplay>()->object().FindPart<Label>("text");
  EXPECT_EQ(rate->text(), "16.7 ms (60 fps)");

  hand.Tap("B_Add_Gold");
  EXPECT_EQ(CacheGame::GetTotalCoin(), 2000000);
  EXPECT_EQ(CacheGame::GetMaxLevel3Difficult(), 105);
  hand.Tap("B_GoToPvP");
  EXPECT_TRUE(hand.WaitUntil([] { return Scenes::ActiveName() == "PVPMain"; }, 1));
}

}  // namespace
