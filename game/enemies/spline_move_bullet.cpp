#include "game/enemies/spline_move_bullet.h"

#include "engine/data/random.h"
#include "engine/device/log.h"
#include "game/enemies/patterns/zelb_bullet.h"
#include "game/frame/game_context.h"
#include "game/levels/main_scene.h"

COMPONENT(SplineMoveBullet)
COMPONENT(RandomMove)
COMPONENT(RotationBullet)

void SplineMoveBullet::StartMove() {
  if (!pathContainer) return Log::Warning(object().name().str() + " has no path! Please set Path Container.");
  SetPath(pathContainer);
}

// The second draw avoids the first one, which makes the early paths of the list the likelier ones.
void RandomMove::OnEnabled() {
  startRotate = object().angle();
  auto mover = Get<SplineMoveBullet>();
  int count = int(listPathRandom.size());
  if (!mover || count == 0) return;
  int avoided = Random::Below(count);
  int chosen = avoided > 0 ? Random::Below(avoided) : Random::Below(std::min(1, count - 1), count);
  mover->moveToPath = true;
  mover->pathContainer = listPathRandom[size_t(chosen)].Example()->Get<Path>();
  mover->StartMove();
}

void RandomMove::OnStep() {
  if (Ref<SceneObject> picture = object().child(0)) picture->SetAngle(-startRotate);
  if (GameContext::modeGamePlay == GameContext::ModeGamePlay::Campaign && MainScene::Instance()->bossDead) {
    ZelbObjectPool::Instance()->ReleaseBullet(object().GetInChildren<ZelbBullet>());
  }
}

void RotationBullet::OnEnabled() {
  startTranform = object().angle();
  if (!bulletChild) bulletChild = object().child(0);
}
