/*
 * Offers timed routines and direction mathematics for fights. The routines wait first and then
 * call what they were given, so the functions passed in must stay usable until the end. The LookAt
 * functions turn a direction into a sprite angle and share one easing step, while the two
 * GetDirectionFromAngle functions try fixed results before they use the tangent.
 */
#include "game/frame/helper_halk.h"

#include <algorithm>
#include <cmath>
#include <optional>

#include "engine/time/time.h"
#include "engine/time/tween.h"

namespace {

// The rotation, from -90 to 270, at which a sprite drawn facing down points along a direction.
float Facing(Vec2 direction) { return std::atan2(direction.y, direction.x) / kRadians + 90; }

// Covers a share of the remaining way, so the turn slows as it nears the angle: with a frame of
// 0.02 s and speed 5 it is a tenth. The limit of 1 keeps a long frame from turning past the goal.
void TurnToward(Ref<SceneObject> object, float angle, float speed) {
  float share = std::min(Time::Delta() * speed, 1.f);
  object->SetAngle(object->angle() + AngleBetween(object->angle(), angle) * share);
}

// The four angles that have fixed results.
std::optional<Vec2> ExactTurn(Vec2 p, float angle) {
  // The direction a quarter turn clockwise: up (0, 1) becomes right (1, 0).
  Vec2 right{p.y, -p.x};
  if (angle == 0) return p;
  if (angle == 90) return right.Normalized();
  if (angle == 180) return -p;
  if (angle == 360) return (-right).Normalized();
  return {};
}

// Drops the sign and one full turn: -30 becomes 30, and 400 becomes 40.
float AbsoluteTurn(float angle) { return std::abs(angle > 360 ? angle - 360 : angle); }

// Goes one unit ahead and then tan(degrees) to the right, which needs a p of length 1. For p = (0,
// 1) and 45 degrees that is (1, 1), normalized to about (0.71, 0.71). The start is added and taken
// off again, so it doesn't change the direction.
Vec2 TurnByTangent(Vec2 p, float degrees, Vec2 start) {
  Vec2 ahead = HelperHalk::GetPointDistanceFromObject(1, p, start);
  Vec2 aside = HelperHalk::GetPointDistanceFromObject(std::tan(degrees * kRadians), {p.y, -p.x}, ahead);
  return (aside - start).Normalized();
}

}  // namespace

Routine HelperHalk::StartThread(std::function<void()> action, std::function<bool()> conditionStop,
                                std::function<void()> actionStop, float time) {
  // The condition is tested after each wait and before the action, so the action may not run at
  // all.
  for (co_await RealSeconds(time); !conditionStop(); co_await RealSeconds(time)) action();
  if (actionStop) actionStop();
}

Routine HelperHalk::StartThread(std::function<void()> action, float timeToStop, std::function<void()> actionStop) {
  constexpr float kEvery = 0.02f;
  co_await RealSeconds(kEvery);
  // The timer adds up nominal steps, not measured time, so longer waits stretch the whole. With
  // timeToStop 1.05 the action runs twice, at 0.02 and 0.04; with 1 or less it doesn't run, but
  // actionStop still does.
  for (float timer = kEvery; timer < timeToStop - 1; timer += kEvery) {
    action();
    co_await RealSeconds(kEvery);
  }
  if (actionStop) actionStop();
}

Routine HelperHalk::StartAction(std::function<void()> action, float time) {
  co_await RealSeconds(time);
  action();
}

// A condition that already holds runs the action without waiting for a frame.
Routine HelperHalk::StartAction(std::function<void()> action, std::function<bool()> condition) {
  while (!condition()) co_await NextFrame();
  action();
}

void HelperHalk::StartActionNotUseCorutines(std::function<void()> action, float time) {
  DelayedCall(time, std::move(action)).RealTime();
}

Vec2 HelperHalk::GetPointDistanceFromObject(float distance, Vec2 direction, Vec2 fromPoint) {
  // The direction's own length counts as the first unit, so the distance is exact only for a
  // length of 1: distance 5 then gives 1 + 4.
  return fromPoint + direction + direction.Normalized() * (distance - 1);
}

Vec2 HelperHalk::GetDirectionFromAngle(Vec2 p, float angle, Vec2 positionStart) {
  if (auto exact = ExactTurn(p, angle)) return *exact;
  return TurnByTangent(p, AbsoluteTurn(angle), positionStart);
}

Vec2 HelperHalk::GetDirectionFromAngle_2(Vec2 p, float angle, Vec2 positionStart) {
  if (auto exact = ExactTurn(p, angle)) return *exact;
  float turn = AbsoluteTurn(angle);
  // Between 90 and 270 degrees the cosine is negative, and the tangent alone would give the
  // opposite direction. Starting from -p corrects that: up turned by 120 degrees gives about
  // (0.87, -0.5).
  return TurnByTangent(turn > 90 && turn < 270 ? -p : p, turn, positionStart);
}

Routine HelperHalk::DOLocalRotateQuaternion(float endValue, float speedRotate, Ref<SceneObject> objLookAt,
                                            std::function<void()> actionComplete) {
  for (;;) {
    co_await RealSeconds(Time::Delta());
    float way = AngleBetween(objLookAt->localAngle(), endValue);
    // Each step covers only part of the way, so the turn ends within this tolerance. The object
    // keeps its last angle and doesn't jump to endValue.
    if (std::abs(way) <= 8) break;
    objLookAt->SetLocalAngle(objLookAt->localAngle() + way * std::min(Time::Delta() * speedRotate, 1.f));
  }
  if (actionComplete) actionComplete();
}

void HelperHalk::LookAtToDirection(Vec2 diretion, Ref<SceneObject> objLookAt, float speedLockAt) {
  TurnToward(objLookAt, Facing(diretion), speedLockAt);
}

void HelperHalk::LookAtToDirectionClamp(Vec2 diretion, Ref<SceneObject> objLookAt, float clampValue,
                                        float speedLockAt) {
  // The limit applies to the sprite's angle, where 0 is down: a direction to the right is 90, and
  // with clampValue 30 becomes 30. clampValue must not be negative.
  TurnToward(objLookAt, std::clamp(Facing(diretion), -clampValue, clampValue), speedLockAt);
}

void HelperHalk::LookAtToDirectionAngleDetal(Vec2 diretion, Ref<SceneObject> objLookAt, float AngleDetal,
                                             float speedLockAt) {
  TurnToward(objLookAt, Facing(diretion) + AngleDetal, speedLockAt);
}

void HelperHalk::LookAtToPosition(Vec2 position, Ref<SceneObject> objLookAt, float speedRotate) {
  LookAtToDirection(position - objLookAt->position(), objLookAt, speedRotate);
}

void HelperHalk::LookAtToPositionAngleDetal(Vec2 position, Ref<SceneObject> objLookAt, float AngleDetal,
                                            float speedRotate) {
  LookAtToDirectionAngleDetal(position - objLookAt->position(), objLookAt, AngleDetal, speedRotate);
}
