#include "engine/world/contacts.h"

#include <gtest/gtest.h>

#include "engine/object/engine.h"
#include "engine/object/template.h"
#include "engine/time/time.h"
#include "engine/world/body.h"
#include "engine/world/layers.h"

namespace {

std::string story;  // the callbacks that the behaviours below received, in order

std::string Told() { return std::exchange(story, {}); }

// Writes down its contacts, and does something at each new one.
class Feeler : public Behaviour {
 public:
  std::function<void(Collider&)> act;

  void OnContact(Collider& other) override {
    Tell("+", other);
    if (act) act(other);
  }
  void OnContactStay(Collider& other) override { Tell("=", other); }
  void OnContactEnd(Collider& other) override { Tell("-", other); }

 private:
  void Tell(const char* what, Collider& other) {
    story += (story.empty() ? "" : " ") + object().name().str() + what + other.object().name().str();
  }
};
COMPONENT(Feeler)

class ContactsTest : public testing::Test {
 protected:
  Ref<SceneObject> Make(const std::string& data) {
    return Instantiate(Template::FromData(Json::Parse("{\"Feeler\": {}, " + data + '}')));
  }
  Ref<SceneObject> Circle(const std::string& name, Vec2 at = {}) {
    Ref<SceneObject> made = Make("\"name\": \"" + name + "\", \"CircleCollider\": {}");
    made->SetPosition(at);
    return made;
  }
  std::string Step() {
    engine.Frame(Time::kStep);
    return Told();
  }

  Engine engine;
};

TEST_F(ContactsTest, ShapesOverlap) {
  const std::string circle = R"("CircleCollider": {"radius": 1})", box = R"("BoxCollider": {"size": [2, 2]})",
                    hook = R"("PolygonCollider": {"points": [[0, 0], [4, 0], [4, 4], [3, 4], [3, 1], [0, 1]]})",
                    line = R"("EdgeCollider": {"points": [[-2, 0], [2, 0]]})";
  struct Case {
    std::string a, b;
    bool touch;
  } cases[] = {
      {circle + R"(, "at": [1.9, 0])", circle, true},
      {circle + R"(, "at": [1.5, 1.5])", circle, false},  // only their bounds overlap
      {circle + R"(, "at": [1.9, 0], "scale": 0.5)", circle, false},
      {circle + R"(, "at": [2.9, 0], "scale": [-2, 1])", circle, true},
      {circle + R"(, "scale": 0)", circle, false},
      {circle, box + R"(, "at": [1.8, 1.8])", false},
      {circle, box + R"(, "at": [1.8, 0])", true},
      {circle, box + R"(, "at": [1.6, 1.6])", true},
      {circle, box + R"(, "at": [1.6, 1.6], "turn": 45)", false},
      {box, box + R"(, "at": [2.3, 0])", false},
      {box, box + R"(, "at": [2.3, 0], "turn": 45)", true},
      {box, box + R"(, "scale": [0.1, 0.1])", true},  // one inside the other
      {box, box + R"(, "scale": [0, 1])", false},
      {box, R"("BoxCollider": {"size": [0, 5]})", false},
      {box + R"(, "at": [1.5, 2.5])", hook, false},  // in its dent
      {box + R"(, "at": [1.5, 1.5])", hook, true},
      {box + R"(, "at": [-1.5, 2.5])", hook + R"(, "scale": [-1, 1])", false},  // mirrored
      {box + R"(, "at": [-3.5, 2.5])", hook + R"(, "scale": [-1, 1])", true},
      {line, box + R"(, "at": [2.5, 0])", true},
      {line, box + R"(, "at": [0, 1.1])", false},
      {R"("EdgeCollider": {"points": [[-2, 0], [2, 0]], "radius": 0.2})", box + R"(, "at": [0, 1.1])", true},
      {line, line + R"(, "turn": 90)", true},
      {R"("EdgeCollider": {"points": [[0, 0]]})", box, false},
      {R"("EdgeCollider": {})", box, false},
      {R"("CircleCollider": {"radius": 1, "offset": [0, 3]}, "turn": 90)", box + R"(, "at": [-3, 0])", true},
      {circle + R"(, "layer": "Enemy")", circle + R"(, "layer": "Player")", true},
      {circle + R"(, "layer": "Enemy")", circle + R"(, "layer": "Item")", false},
      {circle + R"(, "at": [1000, 1000])", box + R"(, "at": [1000.5, 1000])", true},
      {circle + R"(, "at": [16, 0])", circle, false},  // the same cell of the grid
      {R"("BoxCollider": {"size": [100, 100]})", circle + R"(, "at": [48, -48])", true},
  };
  for (const Case& each : cases) {
    auto a = Make("\"name\": \"a\", " + each.a), b = Make("\"name\": \"b\", " + each.b);
    EXPECT_EQ(Step(), each.touch ? "a+b b+a" : "") << each.a << "\n" << each.b;
    a->Destroy();
    b->Destroy();
    Step();
  }
}

TEST_F(ContactsTest, ContactsBeginLastAndEnd) {
  auto a = Circle("a"), b = Circle("b", {5, 0});
  auto shape = a->Get<CircleCollider>();
  auto body = b->Add<Body>();
  struct Case {
    const char* what;
    std::function<void()> change;
    const char *told, *later;
  };
  // clang-format off
  const Case cases[] = {
      {"apart", [] {}, "", ""},
      {"moves in", [&] { b->SetPosition({0.9f, 0}); }, "a+b b+a", "a=b b=a"},
      {"moves out", [&] { b->SetPosition({5, 0}); }, "a-b b-a", ""},
      {"grows", [&] { shape->radius = 5; }, "a+b b+a", "a=b b=a"},
      {"is switched off", [&] { b->Get<Collider>()->SetEnabled(false); }, "a-b b-a", ""},
      {"is switched on", [&] { b->Get<Collider>()->SetEnabled(true); }, "a+b b+a", "a=b b=a"},
      {"shrinks to nothing", [&] { a->SetLocalScale(0); }, "a-b b-a", ""},
      {"grows again", [&] { a->SetLocalScale(1); }, "a+b b+a", "a=b b=a"},
      {"the other one goes", [&] { b->SetActive(false); }, "a-b", ""},
      {"and comes back", [&] { b->SetActive(true); }, "a+b b+a", "a=b b=a"},
      {"flies off", [&] { body->AddImpulse({500, 0}); }, "a-b b-a", ""},
      {"stops", [&] { body->SetEnabled(false), b->SetPosition({1, 0}); }, "a+b b+a", "a=b b=a"},
      {"is destroyed", [&] { a->Destroy(); }, "b-a", ""},
  };
  // clang-format on
  for (const Case& each : cases) {
    each.change();
    EXPECT_EQ(Step(), each.told) << each.what;
    EXPECT_EQ(Step(), each.later) << each.what;
  }
}

// One bullet flies into two enemies that stand close together.
TEST_F(ContactsTest, HandlersMaySwitchThingsOff) {
  struct Case {
    const char* what;
    std::function<void(SceneObject& bullet, SceneObject& enemy)> act;
    bool bulletFirst;
    const char* told;
  } cases[] = {
      {"nothing", [](auto&, auto&) {}, true, "bullet+one one+bullet bullet+two two+bullet"},
      {"bullet given back, told first", [](auto& bullet, auto&) { bullet.SetActive(false); }, true,
       "bullet+one one+bullet one-bullet"},
      {"bullet given back, told last", [](auto& bullet, auto&) { bullet.SetActive(false); }, false,
       "one+bullet bullet+one one-bullet"},
      {"bullet destroyed", [](auto& bullet, auto&) { bullet.Destroy(); }, true, "bullet+one one+bullet one-bullet"},
      {"bullet used again at once", [](auto& bullet, auto&) { bullet.SetActive(false), bullet.SetActive(true); }, true,
       "bullet+one one+bullet one-bullet"},
      {"enemy used again at once", [](auto&, auto& enemy) { enemy.SetActive(false), enemy.SetActive(true); }, true,
       "bullet+one bullet-one bullet+two bullet-two"},
      {"bullet's shape switched off", [](auto& bullet, auto&) { bullet.template Get<Collider>()->SetEnabled(false); },
       true, "bullet+one one+bullet bullet-one one-bullet bullet+two two+bullet bullet-two two-bullet"},
      {"enemy dies", [](auto&, auto& enemy) { enemy.Destroy(); }, true, "bullet+one bullet-one bullet+two bullet-two"},
  };
  for (const Case& each : cases) {
    Ref<SceneObject> bullet, enemies[2];
    if (each.bulletFirst) bullet = Circle("bullet");
    for (int i : {0, 1}) enemies[i] = Circle(i ? "two" : "one", {i ? 0.8f : -0.8f, 0});
    if (!each.bulletFirst) bullet = Circle("bullet");
    bullet->Get<Feeler>()->act = [&](Collider& other) { each.act(*bullet, other.object()); };
    EXPECT_EQ(Step(), each.told) << each.what;
    for (auto& object : {bullet, enemies[0], enemies[1]}) {
      if (object) object->Destroy();
    }
    Told();
  }
}

TEST_F(ContactsTest, OnlyTheCollidersOwnObjectGetsContacts) {
  Make(R"("name": "ship", "children": [{"name": "reach", "Feeler": {}, "CircleCollider": {"radius": 3}}])");
  Circle("coin", {2, 0});
  EXPECT_EQ(Step(), "reach+coin coin+reach");
}

TEST_F(ContactsTest, InSlowMotionContactsBeginEveryFrameButStayOnlyAtSteps) {
  auto bullet = Circle("bullet", {5, 0});
  Circle("enemy");
  Time::SetScale(0.25f);
  Step();
  bullet->SetPosition({});
  EXPECT_EQ(Step(), "bullet+enemy enemy+bullet");
  EXPECT_EQ(Step(), "");
  EXPECT_EQ(Step(), "bullet=enemy enemy=bullet");
  Time::SetScale(1);
}

TEST_F(ContactsTest, AnswersQueries) {
  auto far = Circle("far", {0, 8}), near = Circle("near", {0, 5});
  Circle("aside", {3, 5});
  near->SetLayer(LayerNumber("Enemy"));
  auto names = [](const std::vector<Ref<Collider>>& found) {
    std::string all;
    for (auto& each : found) all += each->object().name().str() + ' ';
    return all;
  };
  EXPECT_EQ(names(Contacts::Overlapping({{-1, 0}, {2.6f, 9}})), "far near aside ");
  EXPECT_EQ(names(Contacts::Overlapping({{-1, 0}, {2.4f, 9}})), "far near ");
  EXPECT_EQ(names(Contacts::Overlapping({{-1, 0}, {9, 9}}, 1u << LayerNumber("Enemy"))), "near ");

  auto hit = Contacts::Ray({0.3f, 0}, {0, 2}, 10);
  ASSERT_TRUE(hit);
  EXPECT_EQ(&hit->collider->object(), near);
  EXPECT_NEAR(hit->distance, 4.6f, 1e-4);
  EXPECT_NEAR(hit->point.y, 4.6f, 1e-4);
  EXPECT_EQ(&Contacts::Ray({0.3f, 0}, {0, 1}, 10, 1)->collider->object(), far);
  EXPECT_FALSE(Contacts::Ray({0.3f, 0}, {0, 1}, 4));
  EXPECT_FALSE(Contacts::Ray({0.3f, 0}, {0, -1}, 10));
  EXPECT_EQ(Contacts::Ray({0, 5}, {0, 1}, 10)->distance, 0);  // from inside
  near->Destroy();
  EXPECT_EQ(&Contacts::Ray({0.3f, 0}, {0, 1}, 10)->collider->object(), far);
  Make(R"("name": "wall", "at": [0, 2], "turn": 90, "BoxCollider": {"size": [1, 4]})");
  EXPECT_NEAR(Contacts::Ray({0.3f, 0}, {0, 1}, 10)->distance, 1.5f, 1e-4);
}

}  // namespace
