#include "bench/fight.h"
#include "engine/data/random.h"

std::vector<Flyer> MakeFight(int bullets) {
  Random::Seed(7);
  std::vector<Flyer> fight = {{Flyer::kShip, {0, -4}, {0.5f, 0.1f}, 0.15f}};
  auto add = [&](int count, Flyer::Kind kind, float radius, auto velocity) {
    for (int i = 0; i < count; ++i) {
      Vec2 at{Random::Between(kArea.low.x, kArea.high.x), Random::Between(kArea.low.y, kArea.high.y)};
      fight.push_back({kind, at, velocity(), radius});
    }
  };
  add(40, Flyer::kEnemy, 0.35f, [] { return UpAt(Random::Between(0, 360)); });
  add(200, Flyer::kShot, 0.1f, [] { return Vec2{0, 12}; });
  add(bullets, Flyer::kBullet, 0.08f, [] { return UpAt(Random::Between(0, 360)) * Random::Between(1, 4); });
  return fight;
}
