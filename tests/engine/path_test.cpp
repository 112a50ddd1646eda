#include <gtest/gtest.h>

#include "engine/object/engine.h"
#include "engine/object/template.h"
#include "engine/world/path_mover.h"

namespace {

// A mover that flies 5 units a second, and a path with waypoints at x = 0, 1, 2 and 3.
class PathTest : public testing::Test {
 protected:
  Ref<Path> MakePath(const char* points) {
    return Instantiate(Template::FromData(Json::Parse(std::string(R"({"Path": {"points": )") + points + "}}")))
        ->Get<Path>();
  }
  void Set(Ref<Path> path) {
    mover->SetPath(path);
    for (int i = 0; i < mover->pointCount(); ++i) mover->AtPoint(i).Add([this, i] { reached += std::to_string(i); });
  }
  // The places after each of some frames.
  std::string Fly(int frames, double seconds = 0.1) {
    std::string places;
    for (int i = 0; i < frames; ++i) {
      engine.Frame(seconds);
      char text[32];
      std::snprintf(text, sizeof text, "%g ", std::round(mover->position().x * 100) / 100);
      places += text;
    }
    return places;
  }

  Engine engine;
  Ref<PathMover> mover = SceneObject::Make("mover")->Add<PathMover>();
  Ref<Path> line = MakePath("[[0, 0], [1, 0], [2, 0], [3, 0]]");
  std::string reached;
};

TEST_F(PathTest, ReachesWaypointsInOrder) {
  struct Case {
    const char* what;
    std::function<void(PathMover&)> setUp;
    const char *places, *reached;
  } cases[] = {
      {"plain", [](auto&) {}, "0.5 1 1.5 2 2.5 3 3 3 ", "0123"},
      {"fast", [](auto& mover) { mover.speed = 25; }, "2.5 3 3 3 3 3 3 3 ", "0123"},
      {"from the second", [](auto& mover) { mover.startPoint = 1; }, "1.5 2 2.5 3 3 3 3 3 ", "123"},
      {"travels there", [](auto& mover) { mover.moveToPath = true; }, "-0.5 0 0.5 1 1.5 2 2.5 3 ", "0123"},
      {"again and again", [](auto& mover) { mover.loop = PathLoop::Loop; }, "0.5 1 1.5 2 2.5 3 0.5 1 ", "012301"},
      {"there and back", [](auto& mover) { mover.loop = PathLoop::PingPong; }, "0.5 1 1.5 2 2.5 3 2.5 2 ", "01232"},
      {"eased", [](auto& mover) { mover.ease = Ease::InQuad; }, "0.08 0.33 0.75 1.33 2.08 3 3 3 ", "0123"},
      {"braked", [](auto& mover) { mover.brake = 0.5f; }, "0.25 0.5 0.75 1 1.25 1.5 1.75 2 ", "012"},
  };
  for (const Case& each : cases) {
    mover = SceneObject::Make("mover")->Add<PathMover>();
    mover->SetPosition({-1, 0});
    each.setUp(*mover);
    reached.clear();
    Set(line);
    EXPECT_EQ(reached, "") << each.what;
    EXPECT_EQ(Fly(8), each.places) << each.what;
    EXPECT_EQ(reached, each.reached) << each.what;
    mover->object().Destroy();
  }
}

TEST_F(PathTest, StopsPausesAndGoesOn) {
  Set(line);
  mover->Pause(0);
  EXPECT_EQ(Fly(3), "0 0 0 ");
  mover->Resume();
  EXPECT_EQ(Fly(1), "0.5 ");
  mover->Pause(0.25f);
  EXPECT_EQ(Fly(4), "0.5 0.5 0.75 1.25 ");
  mover->ChangeSpeed(10);
  EXPECT_EQ(Fly(1), "2.25 ");
  mover->Stop();
  mover->Resume();
  EXPECT_EQ(Fly(1), "2.25 ");

  mover->ChangeSpeed(5);
  mover->Pause(0);
  Set(line);
  mover->AtPoint(1).Add([this] { mover->Pause(0); });  // holds exactly there
  EXPECT_EQ(Fly(4, 0.07), "0.35 0.7 1 1 ");
  mover->Resume();
  mover->AtPoint(2).Add([this] { mover->Pause(0.04f); });  // from the middle of a frame on
  EXPECT_EQ(Fly(4, 0.08), "1.4 1.8 2 2.4 ");
  Set(line);
  EXPECT_EQ(Fly(2), "0.5 1 ");

  mover->Resume();
  reached.clear();
  mover->AtPoint(2).Add([this] { Set(line); });
  EXPECT_EQ(Fly(1), "1.5 ");
  EXPECT_EQ(Fly(2), "0 0.5 ");
  EXPECT_EQ(reached, "20");
  mover->RemoveListeners();
  EXPECT_EQ(Fly(2), "1 1.5 ");
  EXPECT_EQ(reached, "20");

  auto clock = mover->object().Add<Clock>();
  clock->SetOwnScale(0.5f);
  mover->OnEnabled();
  EXPECT_EQ(Fly(1), "1.75 ");
}

TEST_F(PathTest, FliesAtThePaceOfTheWaypoints) {
  mover->loop = PathLoop::PingPong;
  Set(MakePath(R"([[0, 0], {"at": [1, 0], "pace": 3}, [2, 0], [3, 0]])"));
  EXPECT_EQ(Fly(8), "1 2 2.5 3 2.5 2 1 0 ");
}

TEST_F(PathTest, LosesNoTimeWhenItReverses) {
  mover->loop = PathLoop::PingPong;
  Set(line);
  Fly(33, 0.07);
  EXPECT_NEAR(mover->position().x, 0.45f, 0.01f);  // 11.55 units: there, back, there and most of the way back
}

TEST_F(PathTest, FliesCurvesAtAnEvenSpeed) {
  // A quarter of a circle around (0, 0), on a path that is turned and moved.
  auto arc = MakePath(R"([{"at": [1, 0], "after": [0, 0.5523]}, {"at": [0, 1], "before": [0.5523, 0]}])");
  arc->object().SetAngle(90);
  arc->SetPosition({2, 0});
  mover->speed = 1.5707963f;
  mover->looksAhead = true;
  mover->SetPath(arc);
  arc->object().Destroy();  // the mover has copied the points
  for (int i = 1; i < 10; ++i) {
    engine.Frame(0.1);
    EXPECT_NEAR(Distance(mover->position(), {2, 0}), 1, 2e-3);
    EXPECT_NEAR(Distance(mover->position(), Vec2{2, 0} + UpAt(i * 9.f)), 0, 1e-2);
    EXPECT_NEAR(mover->object().angle(), 90 + i * 9, 4);
  }
}

TEST_F(PathTest, VisitsWaypointsAtRandom) {
  mover->loop = PathLoop::Random;
  Set(line);
  Fly(200);
  for (char point : {'0', '1', '2', '3'}) EXPECT_GT(std::count(reached.begin(), reached.end(), point), 10);
  for (size_t i = 1; i < reached.size(); ++i) EXPECT_NE(reached[i], reached[i - 1]);
  EXPECT_EQ(reached[0], '0');
}

}  // namespace
