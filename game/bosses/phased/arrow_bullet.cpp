#include "game/bosses/phased/arrow_bullet.h"

#include "engine/data/random.h"
#include "engine/object/scene.h"

COMPONENT(ArrowBullet)

namespace {

constexpr float kAimWidth = 0.5f;

}  // namespace

void ArrowBullet::OnCreated() {
  constexpr float kX = 3.5f, kY = 5;
  line = Get<GrowingLine>();
  wake = object().GetInChildren<Trail>();
  startScale = object().localScale();
  auto any = Random::Between;
  listRandomPosition = {{{any(-kX, 0), kY},
                         {-kX, any(2, kY)},  // upper left
                         {kX, any(2, kY)},
                         {any(0, kX), kY},  // upper right
                         {any(-kX, 0), -kY},
                         {-kX, any(-kY, -2)},  // lower left
                         {any(0, kX), -kY},
                         {kX, any(-kY, -2)}}};  // lower right
}

Vec2 ArrowBullet::CornerOpposite(Vec2 place) const {
  int corner = (place.y > 0 ? 2 : 0) + (place.x > 0 ? 0 : 1);
  return listRandomPosition[size_t(2 * corner + Random::Below(2))];
}

Routine ArrowBullet::AttackFlowPlayer(float seconds) {
  constexpr int kPoints = 15, kCornerAt = 2, kShipAt = 7;
  if (effect) effect->Play();
  Ref<SceneObject> player = Scenes::FindWithTag("player");
  Vec2 playerPosition = player ? player->position() : Vec2(), positionAppear = CornerOpposite(playerPosition);
  Vec2 step = (playerPosition - positionAppear) / (kShipAt - kCornerAt);
  std::vector<Vec2> arrPoint;
  for (int i = 0; i < kPoints; ++i) arrPoint.push_back(positionAppear + step * float(i - kCornerAt));

  line->Clear();
  line->SetWidth(kAimWidth);
  co_await line->Grow(arrPoint, 0.01f);
  co_await line->Thin(kAimWidth);
  co_await Seconds(0.2f);
  co_await Fly(arrPoint, seconds).OnPoint([this](int point) {
    if (point >= kCornerAt && !gun->shooting()) gun->StartShotRoutine();
  });
  object().SetLocalScale(0);
  onFlightEnded();
}

Routine ArrowBullet::Sweep() {
  const std::vector<Vec2> points = std::vector<Vec2>{{0, -10}, {0, 0}, {0, 10}};
  if (effect) effect->Play();
  line->Clear();
  line->SetWidth(kAimWidth);
  co_await line->Grow(points, 0.02f);
  co_await line->Thin(kAimWidth);
  co_await Fly(points, 1).OnPoint([this](int point) {
    if (point == 1) gunEndAction->StartShotRoutine();
  });
  if (effect) effect->Stop();
  object().SetLocalScale(0);
  co_await Seconds(timeActive);
  onFlightEnded();
}

Tween ArrowBullet::Fly(const std::vector<Vec2>& points, float seconds) {
  JumpTo(points.front());
  object().SetAngle(AngleOf(points.back() - points.front()) + 180);
  object().SetLocalScale(startScale);
  return MoveAlong(&object(), points, seconds).OwnedBy(this);
}

// Without a streak across the screen.
void ArrowBullet::JumpTo(Vec2 place) {
  SetPosition(place);
  if (wake) wake->Clear();
}

void ArrowBullet::TurnBackPosition(Vec2 position) {
  StopRoutines();
  Tweens::End(&object());
  line->Clear();
  for (auto& each : {gun, gunEndAction}) each->StopShotRoutine();
  if (effect) effect->Stop();
  JumpTo(position);
}
