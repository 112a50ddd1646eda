#include "engine/time/tween.h"

#include <gtest/gtest.h>

#include "engine/device/log.h"
#include "engine/object/behaviour.h"
#include "engine/object/engine.h"
#include "engine/time/clock.h"
#include "engine/time/time.h"

namespace {

class TweenTest : public testing::Test {
 protected:
  void Run(float seconds, float frame = 0.05f) {
    for (int i = 0; i < int(std::lround(seconds / frame)); ++i) engine.Frame(frame);
  }

  Engine engine;
  Ref<SceneObject> ship = SceneObject::Make("ship");
  std::string story;
  Tween::Notice Tell(const char* what) {
    return [this, what] { story += what; };
  }
};

TEST(EaseTest, AllRunFromZeroToOne) {
  for (int i = 0; i <= int(Ease::InOutBounce); ++i) {
    EXPECT_NEAR(Eased(Ease(i), 0), 0, 1e-5) << EnumName(Ease(i));
    EXPECT_NEAR(Eased(Ease(i), 1), 1, 1e-5) << EnumName(Ease(i));
    EXPECT_NEAR(Eased(Ease(i), 0.2999f), Eased(Ease(i), 0.3001f), 0.01) << EnumName(Ease(i));
  }
  EXPECT_FLOAT_EQ(Eased(Ease::OutQuad, 0.5f), 0.75f);
  EXPECT_GT(Eased(Ease::OutBack, 0.6f), 1);
  EXPECT_LT(Eased(Ease::InBack, 0.4f), 0);
  EXPECT_NEAR(Eased(Ease::OutBounce, 1 / 2.75f), 1, 1e-4);
  Curve curve = FromJson<Curve>(Json::Parse("[[0, 0], [0.5, 2], [1, 1]]"));
  EXPECT_FLOAT_EQ(curve(0.5f), 2);
  EXPECT_FLOAT_EQ(curve(7), 1);
  EXPECT_EQ(FromJson<Curve>(Json("OutQuad"))(0.5f), 0.75f);
  EXPECT_THROW(FromJson<Curve>(Json::Parse("[[1, 0], [0, 2]]")), DataError);
}

TEST_F(TweenTest, FollowsItsSettings) {
  struct Case {
    const char* name;
    std::function<Tween()> make;
    float seconds;
    Vec2 at;
  };
  const Ease kEven = Ease::Linear;
  // clang-format off
  const Case cases[] = {
      {"half-way", [&] { return MoveTo(ship, {4, 2}, 1).Ease(kEven); }, 0.5f, {3, 2}},
      {"eased", [&] { return MoveTo(ship, {4, 2}, 1); }, 0.5f, {3.5f, 2}},
      {"at the end", [&] { return MoveTo(ship, {4, 2}, 1); }, 2, {4, 2}},
      {"late", [&] { return MoveXTo(ship, 4, 1).Ease(kEven).Delay(0.5f); }, 1, {3, 2}},
      {"relative", [&] { return MoveYTo(ship, 4, 1).Relative(); }, 1, {2, 6}},
      {"three rounds", [&] { return MoveXTo(ship, 4, 1).Ease(kEven).Loops(3); }, 2.5f, {3, 2}},
      {"back", [&] { return MoveXTo(ship, 4, 1).Ease(kEven).Loops(-1, Tween::kBackAndForth); }, 1.75f, {2.5f, 2}},
      {"there and back", [&] { return MoveXTo(ship, 4, 1).Loops(2, Tween::kBackAndForth); }, 3, {2, 2}},
      {"onward", [&] { return MoveXTo(ship, 4, 1).Ease(kEven).Loops(3, Tween::kOnward); }, 5, {8, 2}},
      {"whole steps", [&] { return MoveXTo(ship, 4, 1).Ease(kEven).Snapped(); }, 0.35f, {3, 2}},
      {"at once", [&] { return MoveTo(ship, {4, 4}, 0); }, 0.05f, {4, 4}},
      {"bends", [&] { return MoveAlong(ship, {{4, 2}, {4, 4}}, 1).Ease(kEven); }, 0.75f, {4, 3}},
      {"curve", [&] { return MoveAlong(ship, {{4, 2}, {4, 4}}, 1, PathShape::CatmullRom).Ease(kEven); }, 0.5f, {4, 2}},
      {"shaken", [&] { return Shake(ship, 0.12f, {25, 25}, 50, 100); }, 1, {2, 2}},
  };
  // clang-format on
  for (const Case& each : cases) {
    ship->SetPosition({2, 2});
    each.make();
    Run(each.seconds);
    EXPECT_LT(Distance(ship->position(), each.at), 0.02)
        << each.name << ' ' << ship->position().x << ' ' << ship->position().y;
    Tweens::EndAll();
  }
}

TEST_F(TweenTest, TurnsTheShortWay) {
  ship->SetAngle(350);
  TurnTo(ship, 20, 1).Ease(Ease::Linear);
  Run(0.5f);
  EXPECT_NEAR(ship->angle(), 5, 0.01);
  Run(0.5f);
  EXPECT_NEAR(ship->angle(), 20, 0.01);
}

TEST_F(TweenTest, CallsItsCallbacks) {
  MoveAlong(ship, {{1, 0}, {2, 0}}, 0.2f).Delay(0.1f).OnStart(Tell("start ")).Then(Tell("end ")).OnPoint([&](int i) {
    story += std::to_string(i) + ' ';
  });
  Run(0.5f);
  EXPECT_EQ(story, "start 0 1 end ");
  story.clear();
  Tween tween = MoveXTo(ship, 7, 1).Then(Tell("end "));
  tween.Complete();
  tween.Complete();
  EXPECT_EQ(story, "end ");
  EXPECT_EQ(ship->position().x, 7);
  EXPECT_FALSE(tween.running());
  MoveXTo(ship, 9, 1).Then(Tell("never"));
  Tweens::End(ship);
  DelayedCall(0.1f, Tell("never"));
  Tweens::EndAll();
  Run(2);
  EXPECT_EQ(story, "end ");
}

TEST_F(TweenTest, EndsWithItsTargetOrOwner) {
  auto other = SceneObject::Make("other");
  MoveXTo(ship, 10, 1).Then(Tell("target "));
  MoveXTo(other, 10, 1).For(ship).Then(Tell("user "));
  Sequence().Append(MoveXTo(ship, 10, 1)).Wait(1).Then(Tell("sequence "));
  DelayedCall(ship, 1, Tell("call "));
  ship->SetActive(false);  // deactivation alone stops no tween
  Run(0.5f);
  EXPECT_GT(ship->position().x, 5);
  ship->Destroy();
  Run(3);
  EXPECT_EQ(story, "");
  auto brief = SceneObject::Make("brief");
  MoveAlong(brief, {{0, 0}, {1, 0}}, 0.1f).Then(Tell("path ")).OnPoint([&](int point) {
    story += std::to_string(point) + ' ';
    brief->Destroy();
  });
  Run(1);
  EXPECT_EQ(story, "0 ");

  // A tween ends with its owner's deactivation, even if the owner is reactivated at once.
  Tween owned = MoveYTo(other, 10, 1).OwnedBy(other);
  Run(0.1f);
  EXPECT_TRUE(owned.running());
  other->SetActive(false);
  other->SetActive(true);
  EXPECT_FALSE(owned.running());
  float y = other->position().y;
  Run(1);
  EXPECT_EQ(other->position().y, y);
}

TEST_F(TweenTest, TheNewerOfTwoWins) {
  MoveXTo(ship, 10, 1);
  MoveXTo(ship, -10, 1).Ease(Ease::Linear);
  Run(0.5f);
  EXPECT_LT(ship->position().x, 0);
}

TEST_F(TweenTest, OverlappingShakesLeaveAnObjectInPlace) {
  for (int i = 0; i < 5; ++i) {
    Shake(ship, 0.5f, {2, 2}).Then(Tell("."));
    Run(0.2f);
  }
  Run(0.5f);
  EXPECT_EQ(ship->position(), Vec2());
  EXPECT_EQ(story, ".....");
}

TEST_F(TweenTest, SequencesPlayInOrderAndAgain) {
  auto other = SceneObject::Make("other");
  Sequence sequence;
  sequence.Append(MoveXTo(ship, 1, 1))
      .Join(MoveXTo(other, 5, 0.5f))
      .Call(Tell("a"))
      .Wait(0.5f)
      .Append(MoveXTo(ship, 3, 0.5f));
  sequence.Loops(2).Then(Tell("!"));
  Run(0.5f);
  EXPECT_EQ(other->position().x, 5);
  Run(0.75f);
  EXPECT_EQ(ship->position().x, 1);
  EXPECT_EQ(story, "a");
  Run(0.8f);  // the second round
  EXPECT_LT(ship->position().x, 0.5f);
  Run(2);
  EXPECT_EQ(ship->position().x, 3);
  EXPECT_EQ(story, "aa!");
}

TEST_F(TweenTest, ASequenceThatEndsAtOnceLeavesNothingBehind) {
  Sequence().Append(MoveXTo(ship, 1, 1)).End();
  Run(0.1f);
  std::vector<Ref<SceneObject>> others;
  for (int i = 0; i < 3; ++i) MoveXTo(others.emplace_back(SceneObject::Make("other")), 5, 0.1f);
  Run(0.2f);
  for (auto& each : others) EXPECT_EQ(each->position().x, 5);
}

TEST_F(TweenTest, KeepsItsTimeWhateverTheFrames) {
  Time::SetScale(0);
  std::vector<double> times;
  std::function<void()> again = [&] {
    times.push_back(Time::Real());
    if (times.size() < 10) DelayedCall(0.07f, again).RealTime();
  };
  DelayedCall(0.07f, again).RealTime();
  DelayedCall(0.07f, Tell("never"));
  Run(0.75f);
  ASSERT_EQ(times.size(), 10u);
  EXPECT_NEAR(times.back(), 0.7, 0.051);
  EXPECT_EQ(story, "");
  MoveXTo(ship, 10, 1).RealTime();
  engine.Frame(5);  // while a scene loads
  EXPECT_LT(ship->position().x, 5);
  ship->SetPosition({});
  Engine::Post([this] { MoveXTo(ship, 10, 1).RealTime(); });  // begins within such a frame
  engine.Frame(5);
  Run(0.5f);
  EXPECT_GT(ship->position().x, 5);
}

TEST_F(TweenTest, AFailureEndsOnlyItsOwnTween) {
  std::vector<std::string> problems;
  int listener = Log::Listen([&](Log::Kind kind, std::string_view text) {
    if (kind == Log::kException) problems.emplace_back(text);
  });
  Log::SetOutput(false);
  Change(ship, 0, 1, 1, [](float) { throw std::runtime_error("broken"); });
  MoveXTo(ship, 1, 0.1f).Then([] { throw std::runtime_error("notice"); });
  Run(1);
  EXPECT_EQ(problems, (std::vector<std::string>{"tween: broken", "tween: notice"}));
  EXPECT_EQ(ship->position().x, 1);
  Log::StopListening(listener);
}

TEST_F(TweenTest, ClocksFollowTheSceneClockOfTheirName) {
  auto clock = ship->Add<Clock>();
  clock->SetOwnScale(0.5f);
  EXPECT_EQ(clock->scale(), 0.5f);
  clock->Follow("Player");
  Clock::Named("Player")->SetOwnScale(4);
  Time::SetScale(0.25f);
  EXPECT_EQ(clock->scale(), 2);
  Clock::Named("Player")->object().Destroy();
  EXPECT_EQ(clock->scale(), 0.5f);
}

}  // namespace
