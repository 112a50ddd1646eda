/*
 * Moves the sample enemies along paths, in circles or straight to a place, mostly on calls that a
 * level binds as actions. The numbers in `properties` have a different meaning per class: an angle
 * for the asteroid, a turning sense for Enemy2, coordinates for Enemy3. Enemy2 halts its path
 * mover before it circles, and Enemy3 waits for the end of its path before its tween starts, so
 * that the path doesn't compete for the position.
 */
#include "game/samples/kit/enemies.h"

#include <cmath>

#include "engine/data/random.h"
#include "engine/device/log.h"
#include "engine/time/time.h"
#include "engine/time/tween.h"
#include "game/frame/const.h"
#include "game/frame/fu.h"
#include "game/samples/kit/turns.h"

COMPONENT(Zorvik::Demo::Asteroid)
COMPONENT(Zorvik::Demo::Enemy1)
COMPONENT(Zorvik::Demo::BabyEnemy)
COMPONENT(Zorvik::Demo::Enemy2)
COMPONENT(Zorvik::Demo::Enemy3)

namespace Zorvik::Demo {
namespace {

// Whether the enemy has as many properties as an action reads; else the action is skipped.
bool HasProperties(const BaseEnemy& enemy, size_t count) {
  if (enemy.properties.size() >= count) return true;
  Log::Error(enemy.object().name().str() + " needs " + std::to_string(count) + " properties");
  return false;
}

}  // namespace

// ---- the asteroid

void Asteroid::SetPath(const Template& path, int framePauseAfterSetPath) {
  // Without an angle the path is used as the base class does it; with one, a copy from the pool is
  // placed at the asteroid and turned.
  if (properties.empty()) return BaseEnemy::SetPath(path, framePauseAfterSetPath);
  newPathTransform = Pool::Named(Const::pathPool)->Take(path, {position(), Fu::LockAt2D({0, 1}, properties[0])});
  pathMover()->SetPath(newPathTransform->Get<Path>());
}

void Asteroid::DelayRandom(float time) {
  if (time > 0) pathMover()->Pause(std::max(Random::Between(0, time), 0.001f));  // a pause of 0 would not end
}

// ---- enemy 1 and its babies

void Enemy1::OnFirstFrame() { anim = object().GetInChildren<Animator>(); }

void Enemy1::RestartAnimator() {
  if (syncAnimation && anim) anim->Replay();
}

void Enemy1::ForceRemove() {
  BaseEnemy::ForceRemove();
  Die(EnemyKilledBy::Player);
}

void Enemy1::Print(const char* what) const {
  Log::Info("Enemy: " + object().name().str() + what + std::to_string(index));
}

void Enemy1::LookDown() { TurnTo(&object(), -90, 1).Ease(Ease::InQuad).OwnedBy(this); }

void Enemy1::DropItem(const Template& item) { Pool::Named(Const::itemPoolName)->Take(item, {position()}); }

void BabyEnemy::RestartTurn() {
  // The timer outlives the enemy, but not the scene.
  auto wave = FreeWave::Instance();
  if (wave) DelayedCall(wave, delay, [wave] { wave->StartTurn("Baby"); });
}

// ---- enemy 2

void Enemy2::MoveCircle() {
  if (!HasProperties(*this, 1)) return;
  // A pause of 0 has no end, so the path stays halted while the routine sets the position.
  pathMover()->Pause(0);
  Start(Circle(properties[0] < 0 ? 1.f : -1.f));
}

Routine Enemy2::Circle(float sense) {
  // The angle grows by one radian a second. At a speed of 2 that makes a circle of radius 2,
  // closed after about 6.3 seconds, as long as the object itself doesn't turn. Removal or the loss
  // of the last hit point ends it.
  for (float a = 0; !isRemoved && currentHP >= 1; a += Time::Delta()) {
    dir = Vec2{2 * std::cos(a), sense * 2 * std::sin(a)};
    SetPosition(position() + (object().right() * dir.x + object().up() * dir.y) * Time::Delta());
    co_await NextFrame();
  }
}

void Enemy2::GoAway() {
  // Circle() stored this direction last, so MoveCircle() has to come first. The enemy leaves at a
  // right angle to it, 20 units in 4 seconds.
  dir = Fu::RotateVector2(dir, -90);
  MoveTo(&object(), position() + dir.Normalized() * 20, 4).OwnedBy(this);
}

// ---- enemy 3

void Enemy3::Restart() {
  BaseEnemy::Restart();
  // An empty list has no index to draw and no last point to wait for.
  if (listPath.empty()) return Log::Error(object().name().str() + " has no path in its listPath");
  const Template& path = listPath[size_t(Random::Below(int(listPath.size())))];
  pathMover()->SetPath(path.Example()->Get<Path>());
  pathMover()->AtPoint(pathMover()->pointCount() - 1).Add(this, [this] { FlyToPlace(); });
}

void Enemy3::FlyToPlace() {
  if (HasProperties(*this, 2)) MoveTo(&object(), {properties[0], properties[1]}, 2).OwnedBy(this);
}

}  // namespace Zorvik::Demo
