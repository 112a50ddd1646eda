#include "bench/fight.h"
#include "engine/draw/visual.h"
#include "engine/object/engine.h"
#include "engine/object/template.h"
#include "engine/time/time.h"
#include "engine/world/collider.h"
#include "engine/world/layers.h"

namespace {

Contestant* counting = nullptr;

// Flies straight on. Stands for whatever moves the things of a fight.
class Flight : public Behaviour {
 public:
  Vec2 velocity;
  void OnFrame() override { object().SetLocalPosition(Wrapped(object().localPosition() + velocity * Time::Delta())); }
};
COMPONENT(Flight)

// Hears of contacts, as the hit boxes of ships, enemies and shots do.
class HitBox : public Behaviour {
 public:
  void OnContact(Collider& other) override { counting->contacts += object().layer() < other.object().layer(); }
};
COMPONENT(HitBox)

class Dot : public Visual {
 public:
  void Draw(Canvas&) override {}
  Rect Bounds() const override { return {position(), position()}; }
};
COMPONENT(Dot)

class Ours : public Contestant {
 public:
  explicit Ours(const std::vector<Flyer>& fight) {
    counting = this;
    // What flies carries its picture and its shape on a child, as the game's bullets do.
    const char* parts[] = {
        R"({"Flight": {}, "children": [{"layer": "Player", "CircleCollider": {}, "HitBox": {}, "Dot": {}}]})",
        R"({"Flight": {}, "children": [{"layer": "Enemy", "CircleCollider": {}, "HitBox": {}, "Dot": {}}]})",
        R"({"Flight": {}, "children": [{"layer": "PlayerBullet", "CircleCollider": {}, "HitBox": {}, "Dot": {}}]})",
        R"({"Flight": {}, "children": [{"layer": "EnemyBullet", "CircleCollider": {}, "Dot": {}}]})",
    };
    for (int kind = 0; kind < 4; ++kind) {
      Template made = Template::FromData(Json::Parse(parts[kind]));
      for (const Flyer& flyer : fight) {
        if (flyer.kind != kind) continue;
        Ref<SceneObject> object = Instantiate(made, Place{flyer.at});
        object->Get<Flight>()->velocity = flyer.velocity;
        object->GetInChildren<CircleCollider>()->radius = flyer.radius;
      }
    }
  }
  void Frame() override { engine_.Frame(kFrame); }

 private:
  Engine engine_;
};

}  // namespace

int LayerOf(Flyer::Kind kind) {
  const char* names[] = {"Player", "Enemy", "PlayerBullet", "EnemyBullet"};
  return LayerNumber(names[kind]);
}

std::unique_ptr<Contestant> MakeOurs(const std::vector<Flyer>& fight) { return std::make_unique<Ours>(fight); }
