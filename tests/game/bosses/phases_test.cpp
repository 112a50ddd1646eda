#include "engine/draw/line.h"
#include "game/bosses/phased/phased_boss.h"
#include "game/levels/panel_boss_healbar.h"
#include "tests/game/bosses/boss_play.h"

namespace {

class BossPhasesTest : public BossPlay {
 protected:
  using Moments = std::vector<double>;

  void Begin(const char* name) {
    Open("Empty");
    OpenWithoutFire();
    Spawn(name);
    boss->Call("StartBossAction");
  }
  int Phase() { return boss->Get<PhasedBoss>()->phase; }
};

TEST_F(BossPhasesTest, HitPointsChooseThePhaseAndEndTheLoopsOfTheOldOne) {
  Begin("phased/by_hit_points");
  EXPECT_EQ(Volleys("second", 3), Moments{2.5});
  HitDownTo(700);
  EXPECT_EQ(Volleys("first", 3), (Moments{0.5, 2.5}));
  HitDownTo(399);
  EXPECT_EQ(Phase(), 2);
  EXPECT_EQ(Volleys("third", 5), (Moments{1.5, 4.5}));
  EXPECT_EQ(Volleys("first", 3), Moments{});
  boss->Restart();
  EXPECT_EQ(Phase(), 0);
}

TEST_F(BossPhasesTest, AnOverrideSendsTheArrowThroughTheShipAndEndsInTheNormalList) {
  Begin("phased/by_hit_points");
  HitDownTo(699);
  EXPECT_NEAR(SecondsUntil([&] { return !Hittable(); }), 1 + 3.7, 0.05);
  EXPECT_EQ(boss->position(), (Vec2{0, 4}));
  auto line = Scenes::Find("arrow")->Get<Line>();
  EXPECT_NEAR(SecondsUntil([&] { return line->points.size() == 15; }), 1.3 + 1.5 + 0.15, 0.05);
  EXPECT_EQ(boss->position(), (Vec2{0, 12}));
  EXPECT_LT(Distance(line->points[7], Player().Aircraft()->position()), 0.01f);
  EXPECT_GE(line->points[2].x, 0) << "the ship at x = 0, low down, is attacked from the upper right";
  EXPECT_GE(line->points[2].y, 2);
  // aim 0.7, flight 0.5, pause 1.5, sweep 0.56 + 1 + 0.5, return 1
  EXPECT_NEAR(SecondsUntil([&] { return Hittable(); }), 5.76, 0.1);
  EXPECT_EQ(Volleys("second", 3), Moments{1.5}) << "an unknown name takes the first action";
}

TEST_F(BossPhasesTest, APhaseChangeAtAnyMomentOfAnOverrideLeavesTheBossHittable) {
  for (double moment = 0.1; moment < 14; moment += 0.45) {
    SCOPED_TRACE(moment);
    Begin("phased/by_hit_points");
    HitDownTo(699);
    hand.Wait(moment);
    HitDownTo(399);
    EXPECT_FALSE(Part("effectBeforeOverride")->active() || Part("rageParticle")->active());
    auto disturbed = [&] {
      return !Hittable() || !boss->pathMover()->flying() || Scenes::Find("arrow")->position() != Vec2{0, 12};
    };
    EXPECT_EQ(SecondsUntil(disturbed, 10), -1);
    EXPECT_LT(boss->position().y, 4);
  }
}

TEST_F(BossPhasesTest, ACountdownChangesThePhaseAndTheLastOneGoesOn) {
  Begin("phased/by_time");
  Label& timer = *PanelBossHealbar::Instance()->lTimerBossEvent;
  EXPECT_EQ(timer.text(), "Time left: 4.5 s");
  EXPECT_EQ(Volleys("first", 6), (Moments{1.5, 3.5}));
  EXPECT_EQ(Phase(), 1);
  // The phase began at 5 s: 1.5 s of rest, two lamps and one gun of 0.2 s each.
  EXPECT_EQ(Volleys("third", 8), (Moments{1.1, 4.1, 7.1}));
  EXPECT_EQ(Phase(), 1);
}

TEST_F(BossPhasesTest, TheCountdownGoesWithTheBar) {
  Begin("phased/by_time");
  Label& timer = *PanelBossHealbar::Instance()->lTimerBossEvent;
  EXPECT_TRUE(timer.object().active());
  HitDownTo(0);
  hand.Wait(1.2);
  EXPECT_FALSE(timer.object().active());
}

}  // namespace
