#include <gtest/gtest.h>

#include <algorithm>
#include <cmath>
#include <iomanip>

#include "engine/device/log.h"
#include "engine/object/engine.h"
#include "engine/world/collider.h"
#include "game/enemies/enemy_bullets.h"
#include "game/enemies/patterns/zelb_shot.h"

namespace {

class PatternTest : public testing::Test {
 protected:
  ~PatternTest() override { Log::StopListening(listener_); }

  // A gun that fires one pattern of this kind once, and a target to its left.
  Ref<ZelbShotCtrl> Gun(const std::string& kind, const std::string& fields, const std::string& gun = "") {
    std::string json = R"({"name": "gun", "ZelbShotCtrl": {"m_startOnAwake": false, "m_loop": false, )" + gun +
                       R"("m_shotList": [{"m_shotObj": "shot"}]}, "children": [{"name": "shot", ")" + kind +
                       R"(": {"m_bulletPrefab": {"name": "bullet", "ZelbBullet": {}}, )" + fields + "}}]}";
    return Instantiate(Template::FromData(Json::Parse(json)))->Get<ZelbShotCtrl>();
  }

  // What left the gun: "seconds: angle at speed, ..." for each moment at which bullets were fired.
  std::string Fired(double seconds) {
    std::ostringstream text;
    std::vector<Ref<ZelbBullet>> known;
    for (double time = 0; time < seconds; time += 0.01) {
      bool first = true;
      for (Ref<ZelbBullet>& bullet : Scenes::FindAll<ZelbBullet>()) {
        if (std::find(known.begin(), known.end(), bullet) != known.end()) continue;
        known.push_back(bullet);
        if (first) text << (known.size() > 1 ? "; " : "") << std::round(time * 100) / 100 << ':';
        first = false;
        text << ' ' << std::round(bullet->object().angle() * 10) / 10;
        if (bullet->m_speed != 2) text << " at " << bullet->m_speed;
      }
      engine.Frame(0.01);
    }
    return text.str();
  }

  Engine engine;
  std::vector<std::string> warnings;

 private:
  int listener_ = Log::Listen([this](Log::Kind, std::string_view text) { warnings.emplace_back(text); });
};

TEST_F(PatternTest, EveryKindFiresItsPattern) {
  struct {
    const char *kind, *fields, *fired;
  } cases[] = {
      {"ZelbWavingNwayShot",
       R"("m_bulletNum": 2, "m_wayNum": 1, "m_waveCenterAngle": 180, "m_waveRangeSize": 60, "m_waveSpeed": 100, "m_nextLineDelay": 0.1)",
       "0: 180; 0.1: 171.6"},
      {"ZelbCircleShot", R"("m_bulletNum": 8)", "0: 0 45 90 135 180 225 270 315"},
      {"ZelbHoleCircleShot", R"("m_bulletNum": 8, "m_holeSize": 90)", "0: 0 45 90 270 315"},
      {"ZelbHoleCircleShot", R"("m_bulletNum": 36, "m_holeCenterAngle": 0, "m_holeSize": 320)",
       "0: 170 180 190 200 210 220 230 240 250 260 270 280 290 300 310 320 330 340 350"},
      {"ZelbLinearShot", R"("m_bulletNum": 3, "m_angle": 90, "m_betweenDelay": 0.05)", "0: 90; 0.05: 90; 0.1: 90"},
      {"ZelbNwayShot", R"("m_bulletNum": 8, "m_wayNum": 4)", "0: 175 185 165 195; 0.1: 175 185 165 195"},
      {"ZelbNwayShot", "\"m_bulletNum\": 5", "0: 180 190 170 200 160"},
      {"ZelbSpiralShot", R"("m_bulletNum": 4, "m_startAngle": 180, "m_shiftAngle": 10, "m_betweenDelay": 0.1)",
       "0: 180; 0.1: 190; 0.2: 200; 0.3: 210"},
      {"ZelbSpiralShot_Boss", "\"m_bulletNum\": 3", "0: 180; 0.2: 185; 0.4: 190"},
      {"ZelbSpiralMultiShot", R"("m_bulletNum": 6, "m_spiralWayNum": 2, "m_shiftAngle": 5)", "0: 0 180 5 185 10 190"},
      {"ZelbSpiralNwayShot",
       R"("m_bulletNum": 4, "m_wayNum": 2, "m_startAngle": 90, "m_shiftAngle": 30, "m_betweenAngle": 10, "m_nextLineDelay": 0.1)",
       "0: 85 95; 0.1: 115 125"},
      {"ZelbSpiralMultiNwayShot",
       R"("m_bulletNum": 6, "m_wayNum": 1, "m_spiralWayNum": 2, "m_shiftAngle": 10, "m_nextLineDelay": 0.1)",
       "0: 0 190; 0.1: 20 210; 0.2: 40 230"},
      {"ZelbOverTakeNwayShot",
       R"("m_bulletNum": 4, "m_wayNum": 2, "m_centerAngle": 180, "m_betweenAngle": 10, "m_diffSpeed": 0.5, "m_shiftAngle": 5)",
       "0: 175 185 180 at 2.5 190 at 2.5"},
      {"ZelbSpreadNwayShot",
       R"("m_bulletNum": 4, "m_wayNum": 2, "m_centerAngle": 180, "m_betweenAngle": 10, "m_diffSpeed": 0.5)",
       "0: 175 185 175 at 1.5 185 at 1.5"},
      {"ZelbSpreadNwayShot", R"("m_bulletNum": 2, "m_wayNum": 1, "m_centerAngle": 180, "m_diffSpeed": 3)",
       "0: 180 180"},
      {"ZelbSinWaveBulletNwayShot", R"("m_bulletNum": 3, "m_wayNum": 3, "m_centerAngle": 180, "m_betweenAngle": 20)",
       "0: 180 200 160"},
      {"ZelbPaintShot",
       R"("m_paintDataText": "crown", "m_paintCenterAngle": 180, "m_betweenAngle": 10, "m_nextLineDelay": 0.1)",
       "0: 170 180 190; 0.1: 170 190"},
      {"ZelbPaintShot",
       R"("m_paintDataText": "lone_cr", "m_paintCenterAngle": 180, "m_betweenAngle": 10, "m_nextLineDelay": 0.1)",
       "0: 165 175; 0.1: 175"},
      {"VexnorLinearShot", R"("m_bulletNum": 3)", ""},  // a player's pattern fires only player bullets
      {"ZelbAnimationShot", R"("m_bulletNum": 3)", ""},
      {"ZelbPaintShot", R"("m_paintDataText": "pair", "m_paintCenterAngle": 180, "m_betweenAngle": 10)", "0: 165 175"},
      {"ZelbLinearLockOnShot", R"("m_bulletNum": 1, "m_setTargetFromTag": true, "m_targetTagName": "player")", "0: 90"},
      {"ZelbNwayLockOnShot",
       R"("m_bulletNum": 3, "m_wayNum": 3, "m_setTargetFromTag": true, "m_targetTagName": "player")", "0: 90 100 80"},
      {"ZelbHoleCircleLockOnShot",
       R"("m_bulletNum": 4, "m_holeSize": 90, "m_setTargetFromTag": true, "m_targetTagName": "player")",
       "0: 0 180 270"},
      {"ZelbRandomSpiralShot",
       R"("m_bulletNum": 3, "m_startAngle": 90, "m_shiftAngle": 10, "m_randomSpeedMin": 2, "m_randomSpeedMax": 2, "m_randomDelayMin": 0.1, "m_randomDelayMax": 0.1)",
       "0: 90; 0.1: 100; 0.2: 110"},
      {"ZelbRandomSpiralMultiShot",
       R"("m_bulletNum": 4, "m_spiralWayNum": 2, "m_shiftAngle": 10, "m_randomSpeedMin": 3, "m_randomSpeedMax": 3, "m_randomDelayMin": 0.1, "m_randomDelayMax": 0.1)",
       "0: 0 at 3 180 at 3; 0.1: 10 at 3 190 at 3"},
      {"ZelbHomingShot",
       R"("m_bulletNum": 1, "m_setTargetFromTag": true, "m_targetTagName": "player", "m_homingAngleSpeed": 50)",
       "0: 90"},
  };
  for (auto& each : cases) {
    auto target = SceneObject::Make("ship");
    target->SetTag("player");
    target->SetPosition({-3, 0});
    auto gun = Gun(each.kind, each.fields);
    gun->StartShotRoutine();
    EXPECT_EQ(Fired(0.5), each.fired) << each.kind << ' ' << each.fields;
    EXPECT_FALSE(gun->shooting());
    gun->object().Destroy();
    target->Destroy();
    ZelbObjectPool::Instance()->ReleaseAllBullet(true);
  }
  EXPECT_EQ(warnings, std::vector<std::string>());
}

TEST_F(PatternTest, RandomKindsStayWithinTheirRange) {
  for (int count : {3, 8}) {
    auto gun =
        Gun("ZelbRandomShot", "\"m_bulletNum\": " + std::to_string(count) +
                                  R"(, "m_randomCenterAngle": 180, "m_randomRangeSize": 80, "m_randomSpeedMin": 1,
                                           "m_randomSpeedMax": 3, "m_evenlyDistribute": true)");
    gun->StartShotRoutine();
    auto bullets = Scenes::FindAll<ZelbBullet>();
    ASSERT_EQ(int(bullets.size()), count);
    int quarters[4] = {};
    for (auto& bullet : bullets) {
      float angle = bullet->object().angle();
      ASSERT_TRUE(angle >= 140 && angle <= 220 && bullet->m_speed >= 1 && bullet->m_speed <= 3);
      ++quarters[std::min(3, int((angle - 140) / 20))];
    }
    if (count == 8) {
      for (int share : quarters) EXPECT_EQ(share, 2);
    }
    ZelbObjectPool::Instance()->ReleaseAllBullet(true);
  }
}

TEST_F(PatternTest, WarningsNameTheMissingSettings) {
  Gun("ZelbNwayShot", "\"m_wayNum\": 0")->StartShotRoutine();
  Gun("ZelbLinearLockOnShot", "\"m_bulletNum\": 1")->StartShotRoutine();
  Gun("ZelbPaintShot", "\"m_paintDataText\": \"notes\"")->StartShotRoutine();
  auto endless = Gun("ZelbCircleShot", "\"m_bulletNum\": 1");
  endless->m_loop = true;
  endless->StartShotRoutine();
  EXPECT_EQ(warnings,
            (std::vector<std::string>{"Cannot shot because BulletNum or BulletSpeed or WayNum is not set.",
                                      "Cannot shot because TargetTransform is not set.",
                                      "Cannot load paint data because PaintDataText file is empty.",
                                      "Cannot shot because loop is true and all AfterDelay of ShotList is zero."}));
}

TEST_F(PatternTest, GunsKeepTheirRateAtAnyFrameRate) {
  for (int rate : {25, 60, 144}) {
    auto gun = Gun("ZelbLinearShot", R"("m_bulletNum": 1, "m_useAutoRelease": false)");
    gun->m_loop = true;
    gun->m_shotList[0].m_afterDelay = 0.07f;
    gun->StartShotRoutine();
    for (int i = 0; i < 7 * rate; ++i) engine.Frame(1.0 / rate);
    EXPECT_NEAR(ZelbBulletManager::Instance()->activeBulletCount(), 101, 1) << rate;
    std::vector<float> heights;
    for (auto& bullet : Scenes::FindAll<ZelbBullet>()) heights.push_back(bullet->position().y);
    std::sort(heights.begin(), heights.end());
    for (size_t i = 1; i < heights.size(); ++i) ASSERT_NEAR(heights[i] - heights[i - 1], 2 * 0.07, 0.001) << rate;

    gun->m_shotList[0].m_afterDelay = 0;  // a pass then takes one frame instead of hanging
    for (int i = 0; i < rate / 10 + 1; ++i) engine.Frame(1.0 / rate);
    int before = ZelbBulletManager::Instance()->activeBulletCount();
    for (int i = 0; i < 10; ++i) engine.Frame(1.0 / rate);
    EXPECT_EQ(ZelbBulletManager::Instance()->activeBulletCount(), before + 10);
    gun->object().Destroy();
    ZelbObjectPool::Instance()->ReleaseAllBullet(true);
  }
}

TEST_F(PatternTest, WithoutDelaysAllPatternsFireAtOnce) {
  auto gun = Gun("ZelbCircleShot", "\"m_bulletNum\": 4");
  gun->m_shotList.resize(3, gun->m_shotList[0]);
  int finished = 0;
  gun->m_shotRoutineFinishedCallbackEvents.Add([&] { ++finished; });
  gun->StartShotRoutine();
  EXPECT_EQ(ZelbBulletManager::Instance()->activeBulletCount(), 12);
  EXPECT_EQ(finished, 1);
}

TEST_F(PatternTest, ACleanUpPatternReportsItsEndAfterAWhile) {
  auto gun = Gun("DeActiveBulletSlyte4", "\"m_bulletNum\": 3");
  auto pattern = gun->m_shotList[0].m_shotObj->Get<DeActiveBulletSlyte4>();
  int finished = 0;
  pattern->m_shotFinishedCallbackEvents.Add([&] { ++finished; });
  gun->StartShotRoutine();
  pattern->DeActive();
  EXPECT_EQ(Fired(3.4), "");
  EXPECT_EQ(finished, 0);
  Fired(0.2);
  EXPECT_EQ(finished, 1);
}

TEST_F(PatternTest, RandomOrderFiresEachEntryOncePerPass) {
  auto gun = Gun("ZelbLinearShot", R"("m_bulletNum": 1, "m_angle": 10)", "\"m_atRandom\": true, ");
  gun->m_shotList.resize(3, gun->m_shotList[0]);
  int finished = 0;
  gun->m_shotRoutineFinishedCallbackEvents.Add([&] { ++finished; });
  for (auto& shot : gun->m_shotList) shot.m_afterDelay = 0.1f;
  gun->StartShotRoutine();
  for (int i = 0; i < 50; ++i) engine.Frame(0.01);
  EXPECT_EQ(ZelbBulletManager::Instance()->activeBulletCount(), 3);
  EXPECT_EQ(finished, 1);
}

TEST_F(PatternTest, BulletsFlyByTheirMotion) {
  auto pool = ZelbObjectPool::Instance();
  Template made = Template::FromData(Json::Parse(R"({"name": "bullet", "ZelbBullet": {}})"));
  auto fly = [&](ZelbFlight flight, ZelbMotion motion, double seconds) {
    auto bullet = pool->GetBullet(made, {});
    bullet->Shot({}, flight, motion, 0);
    for (double time = 0; time < seconds - 0.005; time += 0.01) engine.Frame(0.01);
    return bullet;
  };
  auto pausing = fly({.speed = 1}, {.m_usePauseAndResume = true, .m_pauseTime = 1, .m_resumeTime = 2}, 3);
  EXPECT_NEAR(pausing->position().y, 2, 0.03);
  auto crossed = fly(
      {.speed = 1},
      {.m_accelerationSpeed = -1, .m_useMaxSpeed = true, .m_maxSpeed = 0.2f, .m_useMinSpeed = true, .m_minSpeed = 0.5f},
      1);
  EXPECT_FLOAT_EQ(crossed->m_speed, 0.5f);
  auto target = SceneObject::Make("target");
  target->SetPosition({5, 0});
  auto homing = fly({.speed = 1, .homing = true, .homingTarget = target, .homingAngleSpeed = 45}, {}, 1);
  EXPECT_NEAR(homing->object().angle(), 315, 1);
  target->Destroy();
  for (int i = 0; i < 20; ++i) engine.Frame(0.01);
  EXPECT_NEAR(homing->object().angle(), 315, 1);

  auto released = fly({.speed = 1}, {.m_useAutoRelease = true, .m_autoReleaseTime = 0.5f}, 1);
  EXPECT_FALSE(released->object().active());
  pausing->object().SetActive(false);  // deactivating a bullet releases it
  EXPECT_FALSE(pausing->shooting());
  EXPECT_EQ(pool->GetBullet(made, {1, 1}), pausing);
  EXPECT_EQ(pool->GetBullet(made, {1, 1}), released);
}

TEST_F(PatternTest, SimpleBulletsSwitchOnlyTheirComponents) {
  auto pool = ZelbObjectPool::Instance();
  Template made = Template::FromData(Json::Parse(
      R"({"name": "bullet", "ZelbBulletSimpleSprite2d": {}, "children": [{"CircleCollider": {}, "Sprite": {}}]})"));
  auto bullet = pool->GetBullet(made, {});
  auto collider = bullet->object().GetInChildren<CircleCollider>();
  pool->ReleaseBullet(bullet);
  EXPECT_TRUE(bullet->object().active());
  EXPECT_FALSE(bullet->isActive() || collider->isActive());
  EXPECT_EQ(pool->GetBullet(made, {}), bullet);
  EXPECT_TRUE(collider->isActive());
  bullet->object().SetActive(false);
  EXPECT_EQ(pool->GetBullet(made, {}), bullet);
  EXPECT_TRUE(collider->isActive());
}

TEST_F(PatternTest, ArmsOfBulletsTurnWithTheirMiddle) {
  Template made = Template::FromData(Json::Parse(
      R"({"name": "star", "ZelbBullet": {}, "ZelbTentacleBullet": {"m_centerBullet": "middle", "m_numOfTentacles": 4,
          "m_numOfBulletsForOneTentacle": 2, "m_distanceBetweenBullets": 0.5, "m_enableCenterBullet": false, "m_rotationSpeed": 90},
          "children": [{"name": "middle"}]})"));
  auto star = ZelbObjectPool::Instance()->GetBullet(made, {});
  star->Shot({}, {.speed = 1}, {}, 0);
  for (int i = 0; i < 100; ++i) engine.Frame(0.01);
  Ref<SceneObject> root = star->object().FindChild("Root");
  ASSERT_EQ(root->childCount(), 8);
  EXPECT_FALSE(star->object().FindChild("middle")->active());
  Vec2 outer = root->child(1)->position() - star->position();  // of the first arm, which looked up
  EXPECT_NEAR(outer.x, -1, 0.03);
  EXPECT_NEAR(outer.y, 0, 0.03);
}

}  // namespace
