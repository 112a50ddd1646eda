#include "game/frame/singleton.h"

#include <gtest/gtest.h>

#include "engine/object/engine.h"

namespace {

struct Radar : Singleton<Radar> {};
struct Purse : PersistentSingleton<Purse> {
  int coins = 0;
};
struct Crew : PersistentSingleton<Crew> {};

TEST(SingletonTest, LivesWithItsSceneOrForTheWholeRun) {
  Engine engine;
  EXPECT_FALSE(Radar::Instance());
  auto radar = SceneObject::Make("radar")->Add<Radar>();
  EXPECT_EQ(Radar::Instance(), radar);
  Purse::Instance()->coins = 5;

  Scenes::Load("Empty");
  for (int i = 0; i < 3; ++i) engine.Frame(0.02);
  EXPECT_FALSE(Radar::Instance());
  EXPECT_EQ(Purse::Instance()->coins, 5);
  auto copy = SceneObject::Make("copy");
  copy->Add<Purse>();
  EXPECT_FALSE(copy);
  EXPECT_EQ(Purse::Instance()->coins, 5);
}

TEST(SingletonTest, LastsEvenIfAskedForBeforeItsCreation) {
  struct Early : Behaviour {
    void OnCreated() override { EXPECT_TRUE(Crew::Instance()); }
  };
  Engine engine;
  auto scene = SceneObject::Make("scene");
  scene->SetActive(false);
  scene->Add<Early>();
  auto crew = SceneObject::Make("crew", scene)->Add<Crew>();
  scene->SetActive(true);
  Scenes::Load("Empty");
  for (int i = 0; i < 3; ++i) engine.Frame(0.02);
  EXPECT_TRUE(crew);
}

}  // namespace
