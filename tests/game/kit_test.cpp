#include "engine/time/time.h"
#include "engine/world/pool.h"
#include "game/enemies/base_enemy.h"
#include "game/frame/extension_methods.h"
#include "game/frame/fu.h"
#include "game/frame/helper_halk.h"
#include "game/frame/spare/object_pool_manager_brevoth.h"
#include "tests/play.h"

namespace {

TEST(Kit, TurnsDirections) {
  const struct {
    Vec2 (*turn)(Vec2, float, Vec2);
    float angle;
    Vec2 result;
  } cases[] = {{HelperHalk::GetDirectionFromAngle, 0, {0, 1}},
               {HelperHalk::GetDirectionFromAngle, 45, {0.7071f, 0.7071f}},
               {HelperHalk::GetDirectionFromAngle, -45, {0.7071f, 0.7071f}},
               {HelperHalk::GetDirectionFromAngle, 90, {1, 0}},
               {HelperHalk::GetDirectionFromAngle, 135, {-0.7071f, 0.7071f}},
               {HelperHalk::GetDirectionFromAngle, 180, {0, -1}},
               {HelperHalk::GetDirectionFromAngle, 360, {-1, 0}},
               {HelperHalk::GetDirectionFromAngle_2, 135, {0.7071f, -0.7071f}},
               {HelperHalk::GetDirectionFromAngle_2, -180, {0, -1}},
               {HelperHalk::GetDirectionFromAngle_2, -360, {0, 1}},
               {HelperHalk::GetDirectionFromAngle_2, 540, {0, -1}},
               {HelperHalk::GetDirectionFromAngle_2, 720, {0, 1}}};
  for (const auto& each : cases) {
    EXPECT_LT(Distance(each.turn({0, 1}, each.angle, {3, 2}), each.result), 1e-3f) << each.angle;
  }
  EXPECT_FLOAT_EQ(Fu::LockAt2D({1, 0}), -90);
  EXPECT_FLOAT_EQ(FuCore::GoToX(0, 5, 2), 3);
}

TEST_F(Play, ActionsRunInTime) {
  Open("Field");
  Ref<Behaviour> owner = Pool::Named("ItemPool").Get();
  const struct {
    float seconds;
    int count;
    bool onStart;
    std::vector<double> runs;
    double completes;
  } cases[] = {{0.5f, 3, false, {0.5, 1, 1.5}, 1.5}, {0.5f, 3, true, {0, 0.5, 1}, 1}, {0.5f, 1, true, {0}, 0},
               {0, 4, false, {0, 0, 0, 0}, 0},       {0.5f, 0, true, {}, 0},          {-1, 3, true, {}, -1}};
  for (const auto& each : cases) {
    double start = Time::Now(), completed = -1;
    std::vector<double> runs;
    auto since = [&] { return std::round((Time::Now() - start) * 10) / 10; };
    ExtensionMethods::DoActionEveryTime(
        *owner, each.seconds, each.count, [&] { runs.push_back(since()); }, [&] { completed = since(); }, each.onStart);
    hand.Wait(2);
    EXPECT_EQ(runs, each.runs) << each.seconds << " s, " << each.count << " times";
    EXPECT_EQ(completed, each.completes) << each.seconds << " s, " << each.count << " times";
  }
}

// The actions that a level binds to an enemy's path; here the third enemy of its turn, on ten waypoints.
TEST_F(Play, EnemiesActWhereTheLevelSays) {
  Open("Field");
  const struct {
    const char* type;
    int x;
    std::vector<int> points;
  } cases[] = {{"Point = X", 4, {4}},
               {"Point = X", 50, {9}},
               {"Point = X", -3, {0}},
               {"Point mod X = 0, Point != 0", 3, {3, 6, 9}},
               {"Point mod X = 0, Point != 0", 0, {}},
               {"Point = Index + X", 1, {3}},
               {"Point = Index + X", 8, {}},
               {"Point = LastPoint - Index + X", 0, {7}},
               {"Started", 0, {-1}},
               {"After X Millisecond", 999, {-1}},
               {"After X Millisecond", 1999, {}}};
  std::string line = R"({ "Path": { "points": [)";
  for (int i = 0; i < 10; ++i) line += (i ? ",[0," : "[0,") + std::to_string(-i) + "]";
  Template path = Template::FromData(Json::Parse(line + "] } }"));
  for (const auto& each : cases) {
    Ref<BaseEnemy> enemy = Pool::Named("EnemyPool")->Take("enemies/mite", {{0, 5}})->Get<BaseEnemy>();
    std::vector<int> points;
    int point = -1;
    enemy->index = 2;
    enemy->m_Action = {{"Note", {}}};
    enemy->m_Action[0].action.Add([&] { points.push_back(point); });
    enemy->Restart();
    enemy->SetPath(path, 0);
    enemy->SetAction(each.type, each.x, "Note");
    for (point = 0; point < 10; ++point) enemy->pathMover()->AtPoint(point)();
    EXPECT_EQ(points, each.points) << each.type << ' ' << each.x;
    enemy->object().Destroy();
  }
}

TEST_F(Play, APoolOfBulletsGrowsWhenItRunsDry) {
  Open("Field");
  auto pools = SceneObject::Make("pools")->Add<ObjectPoolManager_Brevoth>();
  pools->bullet1_Prefab = "bullets/bolt_flame";
  hand.Wait(0.05);
  Ref<SceneObject> first = pools->GetUsable_Bullet1();
  EXPECT_EQ(pools->GetUsable_Bullet1(), first);  // nobody has used it
  first->SetActive(true);
  EXPECT_NE(pools->GetUsable_Bullet1(), first);
  first->SetActive(false);
  EXPECT_EQ(pools->GetUsable_Bullet1(), first);
}

}  // namespace
