#include <algorithm>

#include "bench/fight.h"
#include "engine/draw/drawing.h"
#include "engine/draw/sprite.h"
#include "engine/object/engine.h"
#include "engine/object/template.h"
#include "engine/world/collider.h"
#include "engine/world/layers.h"
#include "game/enemies/patterns/zelb_bullet.h"

namespace {

Contestant* counting = nullptr;

// Receives contacts, as the hit boxes of ships, enemies and shots do.
class HitBox : public Behaviour {
 public:
  void OnContact(Collider& other) override { counting->contacts += object().layer() < other.object().layer(); }
};
COMPONENT(HitBox)

// All of them fly as the bullets of the game's guns do, from its pool and moved by its manager.
class Ours : public Contestant {
 public:
  explicit Ours(const std::vector<Flyer>& fight) {
    counting = this;
    // Each flyer has its picture and its collider on a child.
    const char* parts[] = {
        R"("layer": "Player", "HitBox": {}, "Sprite": {"picture": "ship_batafd_C", "order": 50})",
        R"("layer": "Enemy", "HitBox": {}, "Sprite": {"picture": "foe_mite", "order": 40})",
        R"("layer": "PlayerBullet", "HitBox": {}, "Sprite": {"picture": "shot_batafd_1", "order": 30})",
    };
    std::vector<Template> kinds;
    for (std::string part : parts) {
      kinds.push_back(Template::FromData(Json::Parse(R"({"children": [{"CircleCollider": {}, )" + part + "}]}")));
    }
    kinds.push_back("bullets/orb_hot");
    for (const Flyer& flyer : fight) {
      Ref<ZelbBullet> bullet = ZelbObjectPool::Instance()->GetBullet(kinds[flyer.kind], flyer.at);
      auto circle = bullet->object().GetInChildren<CircleCollider>();
      circle->radius = flyer.radius / circle->object().scale().x;
      bullet->Shot({}, {.speed = flyer.velocity.Length(), .angle = AngleOf(flyer.velocity)}, {}, 0);
      flying_.push_back(&bullet->object());
    }
  }
  void Frame() override {
    engine_.Frame(kFrame);
    for (const Ref<SceneObject>& each : flying_) {
      if (!kArea.Contains(each->localPosition())) each->SetLocalPosition(Wrapped(each->localPosition()));
    }
  }

 private:
  Engine engine_;
  std::vector<Ref<SceneObject>> flying_;
};

// As many bullets in flight, from guns that fire without end: each bullet is taken from the pool and given back.
class Firing : public Contestant {
 public:
  explicit Firing(const std::vector<Flyer>& fight) {
    Template gun = Template::FromData(Json::Parse(R"({"children": [{"name": "ring", "ZelbCircleShot": {
        "m_bulletPrefab": "bullets/orb_hot", "m_bulletNum": 5, "m_useAutoRelease": true, "m_autoReleaseTime": 2}}],
        "ZelbShotCtrl": {"m_startOnAwakeDelay": 0, "m_shotList": [{"m_shotObj": "ring", "m_afterDelay": 0.1}]}})"));
    int bullets =
        int(std::count_if(fight.begin(), fight.end(), [](const Flyer& each) { return each.kind == Flyer::kBullet; }));
    for (int guns = bullets / 100; guns > 0; --guns) Instantiate(gun, Place{fight[size_t(guns)].at, float(guns)});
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
std::unique_ptr<Contestant> MakeFiring(const std::vector<Flyer>& fight) { return std::make_unique<Firing>(fight); }
std::unique_ptr<Contestant> MakeDrawn(const std::vector<Flyer>& fight) { return std::make_unique<Drawn>(fight); }
