#include "bench/fight.h"
#include "engine/draw/drawing.h"
#include "engine/draw/sprite.h"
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

class Ours : public Contestant {
 public:
  explicit Ours(const std::vector<Flyer>& fight) {
    counting = this;
    // What flies carries its picture and its shape on a child, as the game's bullets do.
    const char* parts[] = {
        R"("layer": "Player", "HitBox": {}, "Sprite": {"picture": "ship_batafd_C", "order": 50})",
        R"("layer": "Enemy", "HitBox": {}, "Sprite": {"picture": "foe_mite", "order": 40})",
        R"("layer": "PlayerBullet", "HitBox": {}, "Sprite": {"picture": "shot_batafd_1", "order": 30})",
        R"("layer": "EnemyBullet", "Sprite": {"picture": "shot_orb_hot", "order": 60})",
    };
    for (int kind = 0; kind < 4; ++kind) {
      Template made = Template::FromData(
          Json::Parse(std::string(R"({"Flight": {}, "children": [{"CircleCollider": {}, )") + parts[kind] + "}]}"));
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

class Drawn : public Ours {
 public:
  using Ours::Ours;
  void Frame() override {
    Ours::Frame();
    Drawing::Draw(canvas_);
    drawCalls = int(canvas_.batches().size());
  }

 private:
  Canvas canvas_;
};

}  // namespace

int LayerOf(Flyer::Kind kind) {
  const char* names[] = {"Player", "Enemy", "PlayerBullet", "EnemyBullet"};
  return LayerNumber(names[kind]);
}

std::unique_ptr<Contestant> MakeOurs(const std::vector<Flyer>& fight) { return std::make_unique<Ours>(fight); }
std::unique_ptr<Contestant> MakeDrawn(const std::vector<Flyer>& fight) { return std::make_unique<Drawn>(fight); }
