#include "engine/world/pool.h"

#include <gtest/gtest.h>

#include "engine/object/engine.h"
#include "engine/object/scene.h"

namespace {

std::string story;
std::string Told() { return std::exchange(story, {}); }

// An effect that lasts a number of frames.
class Spark : public Behaviour, public Pooled, public Finishing {
 public:
  int frames = 2;
  bool leavesAtOnce = false;

  void OnCreated() override { story += "created "; }
  void OnEnabled() override {
    story += "enabled ";
    left_ = frames;
    if (leavesAtOnce) Pool::Named("SparkPool")->GiveBack(&object());
  }
  void OnSpawned() override { story += "spawned "; }
  void OnDespawned() override { story += "despawned "; }
  void OnFrame() override { --left_; }
  bool Finished() const override { return left_ <= 0; }

  FIELDS(frames, leavesAtOnce)

 private:
  int left_ = 0;
};
COMPONENT(Spark)

class PoolTest : public testing::Test {
 protected:
  Engine engine;
  Template spark = Template::FromData(Json::Parse(R"({"name": "spark", "active": false, "scale": 2, "Spark": {}})"));
  Template other = Template::FromData(Json::Parse(R"({"name": "other", "Spark": {}})"));
  Ref<Pool> pool = Pool::Named("SparkPool");
};

TEST_F(PoolTest, ReusesObjects) {
  Told();
  auto turn = SceneObject::Make("turn");
  auto first = pool->Take(spark, {{1, 2}, 30}, turn);
  EXPECT_EQ(Told(), "created enabled spawned ");
  EXPECT_TRUE(pool->IsOut(first));
  EXPECT_EQ(first->parent(), turn);
  first->SetLocalScale(7);
  turn->SetPosition({5, 5});
  pool->GiveBack(first);
  pool->GiveBack(first);  // only once
  EXPECT_EQ(Told(), "despawned ");
  EXPECT_FALSE(pool->IsOut(first));
  EXPECT_FALSE(first->active());
  EXPECT_EQ(first->parent(), &pool->object());
  EXPECT_EQ(first->position(), Vec2(6, 7));  // running code may still read its position

  EXPECT_NE(pool->Take(other, {}), first);
  Told();
  auto again = pool->Take(spark, {{3, 4}, 90});
  EXPECT_EQ(Told(), "enabled spawned ");
  EXPECT_EQ(again, first);
  EXPECT_EQ(again->position(), Vec2(3, 4));
  EXPECT_NEAR(again->angle(), 90, 1e-4);
  EXPECT_EQ(again->localScale(), Vec2(2, 2));
  EXPECT_EQ(again->parent(), &pool->object());
  EXPECT_NE(pool->Take(spark, {}), again);
  EXPECT_FALSE(Pool::Named("EnemyPool")->IsOut(again));

  pool->GiveBack(again);
  again->Destroy();
  EXPECT_TRUE(pool->Take(spark, {}));
}

TEST_F(PoolTest, TakesFinishedEffectsBack) {
  auto effect = pool->TakeEffect(spark, {}), plain = pool->Take(spark, {});
  engine.Frame(0.01);
  EXPECT_TRUE(pool->IsOut(effect));
  engine.Frame(0.01);
  EXPECT_FALSE(pool->IsOut(effect));
  EXPECT_TRUE(pool->IsOut(plain));
  EXPECT_EQ(pool->Take(spark, {}), effect);  // now taken as a plain object
  for (int i = 0; i < 5; ++i) engine.Frame(0.01);
  EXPECT_TRUE(pool->IsOut(effect));

  auto brief = Template::FromData(Json::Parse(R"({"name": "brief", "Spark": {"leavesAtOnce": true}})"));
  EXPECT_FALSE(pool->IsOut(pool->TakeEffect(brief, {})));
}

TEST_F(PoolTest, PreloadsAndIsDestroyedWithItsScene) {
  Told();
  pool->Preload(spark, 3);
  EXPECT_EQ(pool->object().childCount(), 3);
  EXPECT_EQ(Told(), "");  // they are created when they are first used
  for (int i = 0; i < 3; ++i) pool->Take(spark, {});
  EXPECT_EQ(pool->object().childCount(), 3);

  Scenes::Load("Empty");
  engine.Frame(0.01);
  EXPECT_FALSE(pool);
  EXPECT_TRUE(Pool::Named("SparkPool")->Take(spark, {}));
}

}  // namespace
