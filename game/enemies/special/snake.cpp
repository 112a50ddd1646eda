#include "game/enemies/special/snake.h"

#include <algorithm>

#include "engine/time/time.h"
#include "game/enemies/enemy_action_2017.h"
#include "game/frame/effect_list.h"
#include "game/frame/extension_methods.h"

COMPONENT(TailController)
COMPONENT(TailCollision)
COMPONENT(SnakeSphereControl)

// ---- a segment

void TailController::ChangToPathLoop(Ref<Path> path) {
  if (auto splineMove = Get<PathMover>()) splineMove->SetPath(path);
}

void TailController::PauseWithHead(bool isHeadPause) {
  if (auto splineMove = Get<PathMover>()) isHeadPause ? splineMove->Pause(0) : splineMove->Resume();
}

void TailController::TailShoot() {
  for (auto& each : gun) each->StartShotRoutine();
}

void TailController::Die() {
  std::erase(object().GetInParents<SnakeSphereControl>()->tails, Ref<TailController>(this));
  object().SetActive(false);
}

void TailCollision::Break(bool) {
  Pool_EffectDie();
  Get<TailController>()->Die();
}

// ---- the head

// The segments begin in a line behind the head, above the screen.
void SnakeSphereControl::OnEnabled() {
  tails = allTails_;
  headIsPauseMove = false;
  Vec2 at = position();
  for (size_t i = 1; i < tails.size(); ++i) {
    at.y += GapBefore(i);
    tails[i]->place_ = {at};
    tails[i]->SetPosition(at);
    tails[i]->object().SetActive(true);
  }
}

float SnakeSphereControl::GapBefore(size_t segment) const {
  if (headIsPauseMove) return segment == 1 ? spaceTail + 2.7f : spaceTail;
  return segment == 1 ? 1.2f : 1.1f;
}

void SnakeSphereControl::OnLateFrame() {
  Place before{position(), object().angle()};
  for (size_t i = 1; i < tails.size(); ++i) {
    Place& place = tails[i]->place_;
    if (auto mover = tails[i]->Get<PathMover>(); mover && mover->flying()) place.position = tails[i]->position();
    float gap = Distance(place.position, before.position);
    if (gap >= GapBefore(i)) {
      float share = speed * (gap * Time::Delta() / minDistance) * 1.2f;
      place.position = Lerp(place.position, before.position, std::min(share, 1.f));
    }
    place.angle += AngleBetween(place.angle, before.angle) * std::min(rotationSpeed * Time::Delta(), 1.f);
    tails[i]->SetPosition(place.position);
    tails[i]->object().SetAngle(place.angle);
    before = place;
  }
}

void SnakeSphereControl::OnDespawned() {
  for (size_t i = 1; i < tails.size(); ++i) EffectList::Play(&EffectList::enemyDie, tails[i]->position());
}

Routine SnakeSphereControl::MoveHead() {
  Ref<Path> path = Get<PathMover>()->currentPath();
  for (size_t i = 0; i < tails.size(); ++i) {
    tails[i]->ChangToPathLoop(path);
    co_await EndOfFrame();
  }
}

void SnakeSphereControl::ChangeToPathLoop() {
  Get<EnemyAction2017>()->ChangeToPathLoop();
  for (size_t i = 1; i < tails.size(); ++i) tails[i]->ChangToPathLoop(Get<PathMover>()->currentPath());
}

void SnakeSphereControl::PauseAndShoot() {
  SetPaused(true);
  for (auto& tail : tails) ExtensionMethods::Delay(*tail, timeDelayShootBetween, [tail] { tail->TailShoot(); });
}

void SnakeSphereControl::SetPaused(bool paused) {
  headIsPauseMove = paused;
  for (auto& tail : tails) tail->PauseWithHead(paused);
}
