#include <box2d/box2d.h>

#include "bench/fight.h"
#include "engine/world/layers.h"

namespace {

// The circles as sensors of a physics engine.
class Box2d : public Contestant, private b2ContactListener {
 public:
  explicit Box2d(const std::vector<Flyer>& fight) {
    world_.SetContactListener(this);
    world_.SetAllowSleeping(false);
    world_.SetContinuousPhysics(false);
    for (const Flyer& flyer : fight) {
      b2BodyDef body;
      body.type = b2_dynamicBody;
      body.fixedRotation = true;
      body.position.Set(flyer.at.x, flyer.at.y);
      body.linearVelocity.Set(flyer.velocity.x, flyer.velocity.y);
      b2CircleShape circle;
      circle.m_radius = flyer.radius;
      b2FixtureDef fixture;
      fixture.shape = &circle;
      fixture.isSensor = true;
      fixture.density = 1;
      fixture.filter.categoryBits = uint16_t(1 << LayerOf(flyer.kind));
      fixture.filter.maskBits = uint16_t(LayersMeeting(LayerOf(flyer.kind)));
      world_.CreateBody(&body)->CreateFixture(&fixture);
    }
  }
  void Frame() override {
    world_.Step(kFrame, 1, 1);
    for (b2Body* body = world_.GetBodyList(); body; body = body->GetNext()) {
      Vec2 at{body->GetPosition().x, body->GetPosition().y}, in = Wrapped(at);
      if (at != in) body->SetTransform({in.x, in.y}, 0);
    }
  }

 private:
  void BeginContact(b2Contact*) override { ++contacts; }

  b2World world_{{0, 0}};
};

// The minimal baseline: plain arrays, with each kind tested against every kind that it can hit.
class Arrays : public Contestant {
 public:
  explicit Arrays(const std::vector<Flyer>& fight) {
    for (const Flyer& flyer : fight) {
      Row& row = rows_[flyer.kind];
      row.x.push_back(flyer.at.x), row.y.push_back(flyer.at.y);
      row.dx.push_back(flyer.velocity.x * kFrame), row.dy.push_back(flyer.velocity.y * kFrame);
      row.radius = flyer.radius;
    }
  }
  void Frame() override {
    for (Row& row : rows_) {
      for (size_t i = 0; i < row.x.size(); ++i) {
        Vec2 at = Wrapped({row.x[i] + row.dx[i], row.y[i] + row.dy[i]});
        row.x[i] = at.x, row.y[i] = at.y;
      }
    }
    for (int a = 0; a < 4; ++a) {
      for (int b = a + 1; b < 4; ++b) {
        if (LayersMeeting(LayerOf(Flyer::Kind(a))) >> LayerOf(Flyer::Kind(b)) & 1)
          contacts += Count(rows_[a], rows_[b]);
      }
    }
  }

 private:
  struct Row {
    std::vector<float> x, y, dx, dy;
    float radius;
  };

  static int Count(const Row& few, const Row& many) {
    float reach = (few.radius + many.radius) * (few.radius + many.radius);
    int count = 0;
    for (size_t i = 0; i < few.x.size(); ++i) {
      for (size_t j = 0; j < many.x.size(); ++j) {
        float x = few.x[i] - many.x[j], y = few.y[i] - many.y[j];
        count += x * x + y * y <= reach;
      }
    }
    return count;
  }

  Row rows_[4];
};

}  // namespace

std::unique_ptr<Contestant> MakeBox2d(const std::vector<Flyer>& fight) { return std::make_unique<Box2d>(fight); }
std::unique_ptr<Contestant> MakeArrays(const std::vector<Flyer>& fight) { return std::make_unique<Arrays>(fight); }
