#include <gtest/gtest.h>

#include <sstream>

#include "engine/device/log.h"
#include "engine/draw/animator.h"
#include "engine/draw/beam.h"
#include "engine/draw/figure.h"
#include "engine/draw/particles.h"
#include "engine/draw/sprite.h"
#include "engine/draw/sprite_animation.h"
#include "engine/object/engine.h"
#include "engine/object/template.h"

namespace {

std::string story;

class AnimatedGun : public Behaviour {
 public:
  void Load() { story += "load "; }
  void Fire() { story += "fire "; }
  void Leave() {
    story += "leave ";
    object().SetActive(false);
  }
  OPERATIONS(Load, Fire, Leave)
};
COMPONENT(AnimatedGun)

class EffectsTest : public testing::Test {
 protected:
  EffectsTest() { story.clear(); }
  ~EffectsTest() override { Log::StopListening(listener_); }

  void Pass(double seconds) {
    for (; seconds > 1e-6; seconds -= 0.05) engine.Frame(std::min(seconds, 0.05));
  }
  Ref<SceneObject> Make(const char* json) { return Instantiate(Template::FromData(Json::Parse(json))); }

  Engine engine;
  std::string problems;

 private:
  int listener_ = Log::Listen([this](Log::Kind kind, std::string_view text) {
    if (kind >= Log::kError) problems += std::string(text) + '\n';
  });
};

const char* const kGun = R"({"name": "gun", "AnimatedGun": {}, "Animator": {"controller": "gun"},
                             "children": [{"name": "barrel", "at": [0, 5], "active": false}]})";

TEST_F(EffectsTest, AnimatorFollowsTriggersFlagsAndTime) {
  // Numbers let time pass, a=b sets a flag, off and on switch the object, other words set triggers.
  const struct {
    const char *actions, *state, *calls;
  } cases[] = {
      {"3", "idle", ""},
      {"isAttack1 0.1", "attack1", "load "},
      {"isAttack1 0.3", "attack1", "load fire "},
      {"isAttack1 0.65", "idle", "load fire "},
      {"isAttack1 0.1 isAttack1 0.1", "attack1", "load load "},
      {"isAttack2 1 isAttack1 0.1", "attack2", "load "},  // a trigger stays set until a transition consumes it
      {"isAttack1 0.1 isAttack2 0.6", "attack2", "load fire fire fire "},
      {"isRage 0.1", "idle", ""},
      {"isRage heat=41 0.05", "rage", ""},
      {"isRage heat=41 calm=1 0.05", "idle", ""},
      {"heat=41 isRage 0.3 on", "idle", "leave "},
      {"isAttack1 isAttack2 0.05 off on 0.5", "idle", "load "},  // deactivation clears the triggers
  };
  for (const auto& test : cases) {
    story.clear();
    auto gun = Make(kGun);
    auto animator = gun->Get<Animator>();
    std::istringstream actions(test.actions);
    for (std::string action; actions >> action;) {
      size_t sign = action.find('=');
      if (isdigit(action[0]))
        Pass(std::stod(action));
      else if (action == "on" || action == "off")
        gun->SetActive(action == "on");
      else if (sign != action.npos)
        animator->SetFlag(action.substr(0, sign), std::stod(action.substr(sign + 1)));
      else
        animator->SetTrigger(action);
    }
    EXPECT_EQ(animator->state(), test.state) << test.actions;
    EXPECT_EQ(story, test.calls) << test.actions;
    gun->Destroy();
  }
  EXPECT_EQ(problems, "");
}

TEST_F(EffectsTest, AnimatorMovesPartsFromWhereTheyRest) {
  auto gun = Make(kGun);
  auto barrel = gun->FindChild("barrel");
  auto animator = gun->Get<Animator>();
  animator->Play("attack1");
  EXPECT_TRUE(barrel->active());
  Pass(0.25);
  EXPECT_NEAR(barrel->localPosition().y, 4, 1e-4);
  Pass(0.6);
  EXPECT_NEAR(barrel->localPosition().y, 5, 1e-4);
  EXPECT_FALSE(barrel->active());

  // What a controller names must be there.
  auto bare = SceneObject::Make("bare");
  bare->Add<Animator>()->SetController("gun");
  EXPECT_NE(problems.find("there is no part \"barrel\""), problems.npos) << problems;
  EXPECT_NE(problems.find("has no operation \"Fire\""), problems.npos) << problems;
}

TEST_F(EffectsTest, ParticlesComeAndGoInTime) {
  const struct {
    const char* emitter;
    int after[3];  // how many live after 0.2, 0.6 and 1.6 seconds
    bool ends;
  } cases[] = {
      {R"("bursts": [{"count": 5}, {"at": 0.5, "count": 2}], "life": 0.3)", {5, 2, 0}, true},
      {R"("rate": 10, "life": 0.25, "duration": 0.5)", {3, 1, 0}, true},
      {R"("rate": 10, "life": 0.25, "loop": true)", {3, 3, 3}, false},
      {R"("rate": 10, "life": 0.25, "loop": true, "delay": 0.4)", {0, 3, 3}, false},
      {R"("bursts": [{"count": 3}], "life": 0.25, "duration": 0.5, "loop": true)", {3, 3, 3}, false},
  };
  for (const auto& test : cases) {
    std::string look = R"("Particles": {"look": [{"picture": "dot", )" + std::string(test.emitter) + "}]}";
    auto effect = Make(("{" + look + "}").c_str());
    // A parent effect is finished only when its child is too.
    auto outer = Make((R"({"Particles": {"look": []}, "children": [{)" + look + "}]}").c_str());
    int ended = 0, outerEnded = 0;
    effect->Get<Particles>()->onFinished.Add([&] { ++ended; });
    outer->Get<Particles>()->onFinished.Add([&] { ++outerEnded; });
    int before = 0;
    for (int moment = 0; moment < 3; ++moment) {
      const double times[] = {0.22, 0.4, 1};
      Pass(times[moment]);
      EXPECT_EQ(effect->Get<Particles>()->count(), test.after[moment]) << test.emitter << " at moment " << moment;
      if (moment == 0) before = ended + outerEnded;
    }
    EXPECT_EQ(before, 0) << test.emitter;
    EXPECT_EQ(ended, test.ends) << test.emitter;
    EXPECT_EQ(outerEnded, test.ends) << test.emitter;
    effect->Destroy();
    outer->Destroy();
  }
  EXPECT_EQ(problems, "");
}

TEST_F(EffectsTest, SpriteAnimationShowsItsPicturesInTime) {
  auto object = Make(R"({"Sprite": {}, "SpriteAnimation": {"frames": "foe_dart_attack_", "rate": 10, "loop": false}})");
  auto sprite = object->Get<Sprite>();
  auto animation = object->Get<SpriteAnimation>();
  int finished = 0;
  animation->onFinished.Add([&] { ++finished; });
  EXPECT_EQ(sprite->picture.str(), "foe_dart_attack_1");
  Pass(0.12);
  EXPECT_EQ(sprite->picture.str(), "foe_dart_attack_2");
  Pass(1);
  EXPECT_EQ(sprite->picture.str(), "foe_dart_attack_3");
  EXPECT_EQ(finished, 1);
  animation->loop = true;
  animation->SetPrefix("foe_mite_attack_");
  EXPECT_EQ(sprite->picture.str(), "foe_mite_attack_1");
  Pass(0.42);
  EXPECT_EQ(sprite->picture.str(), "foe_mite_attack_2");
}

TEST_F(EffectsTest, BeamReportsHitsAtItsInterval) {
  Make(R"({"at": [3, 0], "layer": "Player", "BoxCollider": {"size": [1, 1]}})");
  auto aim = Make(R"({"at": [6, 0]})");
  auto beam = Make(R"({"turn": 90, "LaserBeam": {"hitInterval": 0.2}})")->Get<LaserBeam>();
  std::vector<float> distances;
  beam->onHit.Add([&](Contacts::Hit hit) { distances.push_back(hit.distance); });
  Pass(0.3);
  EXPECT_TRUE(distances.empty());  // it shines up, past the wall
  beam->target = aim;
  Pass(0.5);
  ASSERT_EQ(distances.size(), 3u);  // at once, and twice more
  EXPECT_NEAR(distances[0], 2.5, 1e-3);
  beam->TurnOff();
  Pass(0.5);
  EXPECT_EQ(distances.size(), 3u);
}

TEST_F(EffectsTest, FigureChangesSkinAndAnimation) {
  auto figure = Make(R"({"Figure": {"figure": {
    "parts": [{"name": "body", "picture": "dot"}, {"name": "arm", "on": "body", "picture": "dot", "at": [1, 0]}],
    "animations": {"idle": {"length": 1}, "wave": {"parts": {"arm": {"at": [[0, 0], [0.5, [0, 2]]]}}}},
    "skins": {"E3": {"arm": "glow"}, "E4": {}}}}})")
                    ->Get<Figure>();
  std::string told;
  figure->onStart.Add([&](std::string name) { told += "start " + name + ' '; });
  figure->onComplete.Add([&](std::string name) { told += "complete " + name + ' '; });
  EXPECT_EQ(figure->animations(), (std::vector<std::string>{"idle", "wave"}));
  EXPECT_EQ(figure->skins(), (std::vector<std::string>{"E3", "E4"}));
  EXPECT_EQ(figure->animation(), "idle");
  float small = figure->Bounds().high.x;
  figure->SetSkin("E3");
  EXPECT_GT(figure->Bounds().high.x, small);
  figure->Loop("idle");  // goes on as it was
  figure->PlayOnce("wave");
  Pass(1.5);
  EXPECT_EQ(told, "start wave complete wave ");
  EXPECT_GT(figure->Bounds().high.y, 2);
  figure->mirrored = true;
  EXPECT_LT(figure->Bounds().low.x, -1);
  figure->SetSkin("E9");
  EXPECT_NE(problems.find("no skin \"E9\""), problems.npos) << problems;
}

}  // namespace
