#include "engine/input/input.h"

#include <gtest/gtest.h>

#include "engine/object/engine.h"

namespace {

// Fingers with their phases, as "0began 1moved".
std::string Touches() {
  static const char* const names[] = {"began", "moved", "still", "ended", "cancelled"};
  std::string all;
  for (const Touch& touch : Input::Touches())
    all += (all.empty() ? "" : " ") + std::to_string(touch.finger) + names[touch.phase];
  return all;
}

TEST(InputTest, ShowsEachPhaseOfAFingerForAFrame) {
  Engine engine;
  Input::Down(0, {10, 20});
  Input::Up(0);
  Input::Down(1, {50, 60});
  Input::Down(0, {11, 20});
  std::string frames;
  for (int i = 0; i < 4; ++i) {
    engine.Frame(0.02);
    frames += Touches() + '|';
  }
  EXPECT_EQ(frames, "0began 1began|0ended 1still|1still 0began|1still 0still|");
  EXPECT_EQ(Input::Pointer()->finger, 1);

  Input::Move(1, {53, 60});
  Input::Move(1, {54, 61});
  engine.Frame(0.02);
  EXPECT_EQ(Input::Pointer()->moved, (Vec2{4, 1}));
  Input::Up(1);
  Input::Cancel(0);
  engine.Frame(0.02);
  EXPECT_EQ(Touches(), "1ended 0cancelled");
  engine.Frame(0.02);
  EXPECT_FALSE(Input::Pointer());
  EXPECT_EQ(Input::PointerPosition(), (Vec2{54, 61}));
}

TEST(InputTest, KeysArePressedOnceAndHeld) {
  Engine engine;
  Input::Key("Back", true);
  Input::Key("Back", false);
  Input::Text("h");
  Input::Text("i");
  engine.Frame(0.02);
  EXPECT_TRUE(Input::BackPressed() && Input::BackHeld());
  EXPECT_STREQ(Input::Typed(), "hi");
  engine.Frame(0.02);
  EXPECT_FALSE(Input::BackPressed() || Input::BackHeld());
  EXPECT_STREQ(Input::Typed(), "");
}

TEST(InputTest, TypedTextKeepsItsOrderInASlowFrame) {
  Engine engine;
  for (const char* key : {"1", "0", "0", "0", "0", "3"}) {
    Input::Key(key, true);
    Input::Text(key);
    Input::Key(key, false);
  }
  engine.Frame(0.5);
  EXPECT_STREQ(Input::Typed(), "100003");
}

}  // namespace
