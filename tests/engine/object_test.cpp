#include <gtest/gtest.h>

#include "engine/device/log.h"
#include "engine/object/behaviour.h"
#include "engine/object/engine.h"
#include "engine/object/event.h"
#include "engine/object/messages.h"
#include "engine/object/scene.h"
#include "engine/object/template.h"
#include "engine/time/time.h"
#include "engine/time/tween.h"

namespace {

std::string story;  // the callbacks that the behaviours below received, in order

void Tell(const std::string& what) { story += story.empty() ? what : ' ' + what; }
std::string Told() { return std::exchange(story, {}); }

class Witness : public Behaviour {
 public:
  void OnCreated() override { Tell(Called("created")); }
  void OnEnabled() override { Tell(Called("enabled")); }
  void OnFirstFrame() override { Tell(Called("first")); }
  void OnFrame() override { Tell(Called("frame")); }
  void OnLateFrame() override { Tell(Called("late")); }
  void OnDisabled() override { Tell(Called("disabled")); }
  void OnDestroyed() override { Tell(Called("destroyed")); }

  std::string Called(const char* what) { return object().name().str() + '.' + what; }
};

class Gun : public Behaviour {
 public:
  void Fire() { Tell("fire"); }
  void Aim(float angle) { Tell("aim" + std::to_string(int(angle))); }
  void Load(int rounds, const std::string& kind) { Tell("load" + std::to_string(rounds) + kind); }
  void Say(const std::string& word) { Tell("say" + word); }
  Routine Burst() {
    Tell("burst");
    co_await Seconds(0.5);
    Tell("end");
  }

  int ammo = 3;
  Ref<SceneObject> muzzle;
  Ref<Gun> twin;
  Event<> onEmpty;
  FIELDS(ammo, muzzle, twin, onEmpty)
  OPERATIONS(Fire, Aim, Load, Say, Burst)
};
COMPONENT(Gun)

class ObjectTest : public testing::Test {
 protected:
  ~ObjectTest() override { Log::StopListening(listener_); }

  Engine engine;
  std::vector<std::string> problems;

 private:
  int listener_ = Log::Listen([this](Log::Kind kind, std::string_view text) {
    if (kind >= Log::kError) problems.emplace_back(text);
  });
};

TEST_F(ObjectTest, CallsLifecycleCallbacksInOrder) {
  story.clear();
  auto a = SceneObject::Make("a"), b = SceneObject::Make("b", a);
  a->SetActive(false);
  a->Add<Witness>();
  b->Add<Witness>();
  EXPECT_EQ(Told(), "");
  a->SetActive(true);
  EXPECT_EQ(Told(), "a.created a.enabled b.created b.enabled");
  engine.Frame(0.01);
  EXPECT_EQ(Told(), "a.first b.first a.frame b.frame a.late b.late");
  b->SetActive(false);
  b->SetActive(true);
  engine.Frame(0.01);
  EXPECT_EQ(Told(), "b.disabled b.enabled a.frame b.frame a.late b.late");
  a->Destroy();
  EXPECT_EQ(Told(), "a.disabled b.disabled a.destroyed b.destroyed");
  EXPECT_FALSE(a);
  EXPECT_FALSE(b);
  EXPECT_THROW(b->SetActive(true), MissingReference);
  try {
    Ref<Witness>()->OnFrame();
    ADD_FAILURE();
  } catch (const MissingReference& error) {
    EXPECT_NE(std::string(error.what()).find("Witness"), std::string::npos) << error.what();
  }
  engine.Frame(0.01);
  EXPECT_EQ(Told(), "");
}

TEST_F(ObjectTest, ChildrenExistWhenAnObjectIsCreated) {
  struct Counter : Behaviour {
    size_t found = 0;
    void OnCreated() override {
      found = object().GetAll<Witness>().size();
      object().child(1)->SetActive(false);
    }
  };
  story.clear();
  auto whole = SceneObject::Make("whole");
  whole->SetActive(false);
  auto counter = whole->Add<Counter>();
  for (const char* name : {"a", "b", "c"}) SceneObject::Make(name, whole)->Add<Witness>();
  whole->SetActive(true);
  EXPECT_EQ(counter->found, 3u);
  EXPECT_EQ(Told(), "a.created a.enabled c.created c.enabled");
}

TEST_F(ObjectTest, CallbacksSurviveReparentingAndDestructionByAnEarlierOne) {
  struct Front : Behaviour {
    void OnEnabled() override { object().SetSiblingIndex(9); }
  };
  struct Owner : Behaviour {
    void OnDisabled() override { object().child(0)->Destroy(); }
  };
  story.clear();
  auto whole = SceneObject::Make("whole");
  whole->SetActive(false);
  whole->Add<Owner>();
  SceneObject::Make("front", whole)->Add<Front>();
  for (const char* name : {"a", "b"}) SceneObject::Make(name, whole)->Add<Witness>();
  whole->SetActive(true);
  EXPECT_EQ(Told(), "a.created a.enabled b.created b.enabled");
  whole->SetActive(false);
  EXPECT_EQ(Told(), "a.disabled a.destroyed b.disabled");
}

TEST_F(ObjectTest, AnObjectMayDestroyItselfInItsFrame) {
  struct Mine : Behaviour {
    int frames = 0;
    void OnFrame() override {
      object().Destroy();
      ++frames;  // the object's memory is still valid
      Tell("boom");
    }
  };
  story.clear();
  auto mine = SceneObject::Make("mine");
  mine->Add<Mine>();
  engine.Frame(0.01);
  engine.Frame(0.01);
  EXPECT_EQ(Told(), "boom");
  EXPECT_FALSE(mine);
}

TEST_F(ObjectTest, ListsMayChangeDuringIteration) {
  RefList<SceneObject> list;
  for (const char* name : {"a", "b", "c", "d"}) list.Add(SceneObject::Make(name));
  std::string walked;
  for (SceneObject& each : list) {
    walked += each.name().str();
    list.Remove(&each);
    if (walked.size() < 10) list.Add(SceneObject::Make("+"));
  }
  EXPECT_EQ(walked, "abcd+++++++++");
}

TEST_F(ObjectTest, KeepsItsWorldPlaceWhenTheParentChanges) {
  auto parent = SceneObject::Make("parent"), child = SceneObject::Make("child");
  parent->SetPosition({3, 4});
  parent->SetAngle(90);
  parent->SetLocalScale(2);
  child->SetPosition({1, 1});
  child->SetAngle(30);
  child->SetParent(parent);
  EXPECT_NEAR(child->position().x, 1, 1e-5);
  EXPECT_NEAR(child->position().y, 1, 1e-5);
  EXPECT_NEAR(child->angle(), 30, 1e-4);
  EXPECT_NEAR(child->scale().x, 1, 1e-5);
  parent->SetPosition({4, 4});
  EXPECT_NEAR(child->position().x, 2, 1e-5);
  parent->SetLocalScale({-2, 2});  // mirrored parents turn the other way
  child->SetAngle(30);
  EXPECT_NEAR(child->angle(), 30, 1e-4);
  child->SetParent({}, false);
  EXPECT_EQ(child->position(), child->localPosition());
}

struct Ticker : Behaviour {
  std::vector<double> times;
  Routine Tick(double every) {
    for (;;) {
      co_await Seconds(every);
      times.push_back(Routines::Now(false));
    }
  }
  Routine Inner() {
    co_await NextFrame();
    throw std::runtime_error("broken");
  }
  Routine Outer() {
    try {
      co_await Inner();
    } catch (const std::exception& error) {
      Tell(error.what());
    }
    co_await Start(Pause());
    Tell("waited");
    object().SetActive(false);
    Tell("slice ends");
    co_await NextFrame();
    Tell("never");
  }
  Routine Pause() { co_await RealSeconds(0.05); }
  Routine Wait(double seconds) { co_await Seconds(seconds); }
  Routine WaitForOthers() {
    for (;;) {
      co_await Start(Wait(0.03));
      co_await MoveTo(&object(), {}, 0.04f);
      times.push_back(Routines::Now(false));
    }
  }
};

TEST_F(ObjectTest, WaitsCountFromWhenTheyWereDue) {
  auto ticker = SceneObject::Make("ticker")->Add<Ticker>();
  ticker->Start(ticker->Tick(0.03));
  for (int i = 0; i < 30; ++i) engine.Frame(0.02);
  ASSERT_EQ(ticker->times.size(), 20u);
  EXPECT_NEAR(ticker->times.back(), 0.6, 1e-9);
  Time::SetScale(0);
  for (int i = 0; i < 30; ++i) engine.Frame(0.02);
  EXPECT_EQ(ticker->times.size(), 20u);
}

TEST_F(ObjectTest, WaitsForRoutinesAndTweensKeepTheirTimeToo) {
  auto ticker = SceneObject::Make("ticker")->Add<Ticker>();
  ticker->Start(ticker->WaitForOthers());
  for (int i = 0; i < 35; ++i) engine.Frame(0.02);
  EXPECT_NEAR(double(ticker->times.size()), 10, 1);
}

// Ten minutes in the background arrive as one frame.
TEST_F(ObjectTest, WhatTicksEachSecondDoesNotCatchUpAfterALongPause) {
  struct Clock : Behaviour {
    int plain = 0, nested = 0, started = 0;
    Routine Second() { co_await RealSeconds(1); }
    Routine Plain() {
      for (;; ++plain) co_await RealSeconds(1);
    }
    Routine Nested() {
      for (;; ++nested) co_await Second();
    }
    Routine Started() {
      for (;; ++started) co_await Start(Second());
    }
  };
  auto clock = SceneObject::Make("clock")->Add<Clock>();
  for (Routine (Clock::*tick)() : {&Clock::Plain, &Clock::Nested, &Clock::Started}) clock->Start(((*clock).*tick)());
  auto ticks = [&] { return std::vector{clock->plain, clock->nested, clock->started}; };
  for (int i = 0; i < 125; ++i) engine.Frame(0.02);
  EXPECT_EQ(ticks(), std::vector(3, 2));
  engine.Pause(true);
  engine.Pause(false);
  engine.Frame(600);
  EXPECT_EQ(ticks(), std::vector(3, 3));
  for (int i = 0; i < 125; ++i) engine.Frame(0.02);
  EXPECT_EQ(ticks(), std::vector(3, 5));
}

TEST_F(ObjectTest, RoutinesDueTogetherResumeInTheOrderOfTheirStart) {
  struct Runner : Behaviour {
    Routine Run(const char* name, double first) {
      co_await Seconds(first);
      for (int i = 0; i < 2; ++i) {
        co_await NextFrame();
        Tell(name);
      }
    }
  };
  story.clear();
  auto runner = SceneObject::Make("runner")->Add<Runner>();
  runner->Start(runner->Run("a", 0.015));
  runner->Start(runner->Run("b", 0.011));
  for (int i = 0; i < 4; ++i) engine.Frame(0.02);
  EXPECT_EQ(Told(), "a b a b");
}

TEST_F(ObjectTest, ABehaviourThatIsRemovedLeavesNoRoutine) {
  struct Last : Behaviour {
    void OnDestroyed() override { Start(Go()); }
    Routine Go() {
      co_await NextFrame();
      Tell("never");
    }
  };
  story.clear();
  auto object = SceneObject::Make("object");
  object->Destroy(*object->Add<Last>());
  engine.Frame(0.02);
  engine.Frame(0.02);
  EXPECT_EQ(Told(), "");
}

TEST_F(ObjectTest, RoutinesWaitForRoutinesAndEndWithTheirObject) {
  story.clear();
  auto ticker = SceneObject::Make("ticker")->Add<Ticker>();
  RoutineHandle outer = ticker->Start(ticker->Outer());
  for (int i = 0; i < 10; ++i) engine.Frame(0.02);
  EXPECT_EQ(Told(), "broken waited slice ends");
  EXPECT_FALSE(outer.running());
  EXPECT_TRUE(problems.empty());
  ticker->Start(ticker->Tick(1));
  EXPECT_EQ(problems.size(), 1u);
}

const char* kTurret = R"json({"name": "turret", "at": [1, 2],
  "Gun": {"ammo": 7, "onEmpty": [":Fire", "left:Aim(45)", ":Load(2, \"red\")", ":Say(no)", ":Say(\"yes\")", "left:Burst"]},
  "children": [{"name": "muzzle"}, {"name": "left", "Gun": {"twin": "turret"}}]})json";

TEST_F(ObjectTest, IsMadeFromData) {
  story.clear();
  Template turret = Template::FromData(Json::Parse(kTurret));
  auto gun = Instantiate(turret, {{5, 5}, 90})->Get<Gun>();
  EXPECT_EQ(gun->ammo, 7);
  EXPECT_EQ(gun->position(), Vec2(5, 5));
  ASSERT_TRUE(gun->muzzle);
  EXPECT_EQ(gun->muzzle->parent(), &gun->object());
  EXPECT_EQ(gun->object().FindPart<Gun>("left")->twin, gun);
  gun->onEmpty();
  EXPECT_EQ(Told(), "fire aim45 load2red sayno sayyes burst");
  for (int i = 0; i < 60; ++i) engine.Frame(0.01);
  EXPECT_EQ(Told(), "end");
  EXPECT_EQ(Instantiate(Template::CopyOf(gun->object()))->Get<Gun>()->ammo, 7);
  EXPECT_TRUE(problems.empty());
}

TEST_F(ObjectTest, DataErrorsNameTheirLocation) {
  Instantiate(Template::FromData(Json::Parse(R"json({"name": "a", "Gum": {}, "children": [
      {"name": "b", "Gun": {"ammo": "x", "speed": 1, "twin": "nobody", "onEmpty": [":Fly", ":Fire(1)"]}}]})json"),
                                 "file"));
  std::string all;
  for (const std::string& problem : problems) all += problem + '\n';
  EXPECT_EQ(all,
            "file: a: there is no behaviour Gum\n"
            "file: a/b: Gun: ammo: expected a whole number\n"
            "file: a/b: Gun: twin: there is no object \"nobody\"\n"
            "file: a/b: Gun: onEmpty: \"b\" has no operation \"Fly\"\n"
            "file: a/b: Gun: has no field \"speed\"\n");
}

TEST_F(ObjectTest, HandlersMayBeAddedAndRemovedDuringACall) {
  story.clear();
  Event<int> event;
  auto owner = SceneObject::Make("owner");
  int second = 0;
  event.Add([&](int) {
    Tell("1");
    event.Remove(second);
    event.Add([](int) { Tell("new"); });
    owner->Destroy();
  });
  second = event.Add([](int) { Tell("2"); });
  event.Add(owner, [](int) { Tell("owned"); });
  event.Add([](int value) { Tell(std::to_string(value)); });
  event(7);
  EXPECT_EQ(Told(), "1 7");

  constexpr MessageType<> Hello{"Hello"};
  auto listener = SceneObject::Make("listener");
  Messages::Listen(Hello, listener, [&] {
    Tell("first");
    Messages::Listen(Hello, listener, [] { Tell("late"); });
  });
  Messages::Send(Hello);
  EXPECT_EQ(Told(), "first late");
}

constexpr MessageType<int64_t, std::string> kPaid{"Paid"};

struct Payee : Behaviour {
  void OnEnabled() override {
    Messages::Listen(kPaid, WhileEnabled(this), &Payee::Receive);
    tips->Add(WhileEnabled(this), &Payee::Tip);
  }
  void Receive(int64_t amount, const std::string& from) { Tell(from + std::to_string(amount)); }
  void Tip(int amount) { Tell("tip"); }

  static inline Event<int>* tips = nullptr;
};

template <class Handler>
constexpr bool kCanListen = requires(Ref<Living> owner, Handler handler) {
  Messages::Listen(kPaid, owner, handler);
};
template <class... Payload>
constexpr bool kCanSend = requires(Payload... payload) {
  Messages::Send(kPaid, payload...);
};
static_assert(kCanListen<void (*)(int64_t, std::string)> && !kCanListen<void (*)(std::string)>);
static_assert(kCanSend<int, std::string> && !kCanSend<std::string, int> && !kCanSend<>);

TEST(Listeners, AddedWhileEnabledHearOnceAndOnlyThen) {
  Engine engine;
  Event<int> tips;
  Payee::tips = &tips;
  auto payee = SceneObject::Make("payee");
  payee->Add<Payee>();
  for (bool active : {true, false, true}) {
    payee->SetActive(active);
    Messages::Send(kPaid, 5, "bank");
    tips(1);
    EXPECT_EQ(Told(), active ? "bank5 tip" : "");
  }
  EXPECT_THROW(Messages::Send(MessageType<int>{"Paid"}, 5), std::logic_error);
}

struct Seeker : Behaviour {
  void OnCreated() override { Tell(Scenes::FindFirst<Gun>() ? "found" : "missing"); }
};
COMPONENT(Seeker)

TEST_F(ObjectTest, ANewSceneIsSearchableWhenItsFirstObjectIsCreated) {
  static const bool known = Scenes::AddMaker(
      {[](const std::string& name) { return name == "Hunt"; },
       [](const std::string&) { return Json::Parse(R"({"objects": [{"Seeker": {}}, {"Gun": {}}]})"); }});
  story.clear();
  Scenes::Load("Hunt");
  engine.Frame(0.01);
  EXPECT_TRUE(known);
  EXPECT_EQ(Told(), "found");
}

TEST_F(ObjectTest, ScenesReplaceEachOther) {
  story.clear();
  auto kept = SceneObject::Make("kept"), gone = SceneObject::Make("gone");
  kept->KeepAcrossScenes();
  struct Last : Behaviour {
    void OnDestroyed() override { Tell(SceneObject::Make("late") ? "made" : "refused"); }
  };
  gone->Add<Last>();
  Scenes::OnLoaded().Add([](std::string) { throw std::runtime_error("broken"); });  // the other handlers still run
  Scenes::OnLoaded().Add([](std::string name) { Tell("loaded " + name + (Scenes::Find("door") ? " with door" : "")); });
  Scenes::Load("Empty");
  engine.Frame(0.01);
  EXPECT_EQ(Told(), "refused loaded Empty with door");
  EXPECT_TRUE(kept);
  EXPECT_FALSE(gone);
  EXPECT_EQ(Scenes::ActiveName(), "Empty");
}

}  // namespace
