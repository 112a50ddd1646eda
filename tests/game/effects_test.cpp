#include "game/frame/spare/effects.h"

#include "engine/time/time.h"
#include "game/frame/const.h"
#include "game/frame/sky/parallax.h"
#include "tests/play.h"

namespace {

class GameEffects : public Play {
 public:
  GameEffects() { Open("Empty"); }
  static Ref<SceneObject> Make(const char* data) { return Instantiate(Template::FromData(Json::Parse(data))); }
};

TEST_F(GameEffects, GoBackToTheirPoolAfterTheirTime) {
  auto pool = Pool::Named(Const::explosiveName);
  Template timed =
      Template::FromData(Json::Parse(R"({"EffectDespawn": {"typeEffect": "PracticleEffect", "timeDelay": 0.5}})"));
  Template shown = Template::FromData(Json::Parse(R"({"EffectDespawnBase": {"timeDespawn": 0}})"));
  for (int life = 0; life < 2; ++life) {
    auto effect = pool->Take(timed, {});
    hand.Wait(0.4);
    EXPECT_TRUE(pool->IsOut(effect));
    hand.Wait(0.2);
    EXPECT_FALSE(pool->IsOut(effect));
    EXPECT_FALSE(pool->IsOut(pool->Take(shown, {})));
  }
}

TEST_F(GameEffects, JitterEndsWhereItBegan) {
  auto shaken = Make(R"({"name": "it", "at": [1, 2], "Jitter": {"objectToJitter": "it"}})");
  auto jitter = shaken->Get<Jitter>();
  hand.Wait(0.05);
  std::vector<Vec2> places;
  jitter->Play(2, Jitter::JitterStrength::Medium, Jitter::JitterDir::Both);
  for (int i = 0; i < 20; ++i) {
    if (places.empty() || shaken->localPosition() != places.back()) places.push_back(shaken->localPosition());
    engine.Frame(0.005);
  }
  std::vector<Vec2> round{{1.2f, 2}, {0.8f, 2}, {1, 2.2f}, {1, 1.8f}};
  std::vector<Vec2> expected = round;
  expected.insert(expected.end(), round.begin(), round.end());
  expected.push_back({1, 2});
  EXPECT_EQ(places, expected);

  jitter->Play(1, Jitter::JitterStrength(3), Jitter::JitterDir::Hoz);
  EXPECT_EQ(shaken->localPosition(), round[0]) << "an unknown strength keeps the last distance";
}

TEST_F(GameEffects, OpenPopupsWhileTimeIsStopped) {
  auto popup =
      Make(R"({"at": [0, 30], "EffectOpenPopup": {"effectType": "MoveListItemLeft", "listItems": ["a", "b", "c"]},
    "children": [{"name": "a", "at": [5, 1]}, {"name": "b", "active": false}, {"name": "c"}]})");
  Time::SetScale(0);
  engine.Frame(0.01);
  EXPECT_EQ(popup->child(0)->localPosition(), Vec2(-720, 1));
  hand.Wait(0.1);  // the third row waits for the place of the second
  EXPECT_GT(popup->child(0)->localPosition().x, -720);
  EXPECT_EQ(popup->child(2)->localPosition().x, -720);
  hand.Wait(0.5);
  EXPECT_EQ(popup->child(0)->localPosition(), Vec2(0, 1));
  EXPECT_EQ(popup->child(2)->localPosition().x, 0);
  EXPECT_EQ(popup->child(1)->localPosition().x, -720);
}

TEST_F(GameEffects, PlanetsWrapAround) {
  auto planet = Make(R"({"ParallaxPlanet": {"speed": 2}})");
  auto parallax = planet->Get<ParallaxPlanet>();
  parallax->DoParallaxUp({0, -30}, -10, 20);  // even far beyond the limit it jumps only once
  EXPECT_EQ(planet->localPosition().y, -40);
  parallax->DoParallaxDown({0, 30}, 10, 25);
  EXPECT_EQ(planet->localPosition().y, -5);
}

}  // namespace
