#include "game/frame/helper_halk.h"

#include <algorithm>
#include <cmath>

#include "engine/time/time.h"
#include "engine/time/tween.h"

namespace {

// The rotation, from -90 to 270, at which a sprite drawn facing down points along a direction.
float Facing(Vec2 direction) { return std::atan2(direction.y, direction.x) / kRadians + 90; }

void TurnToward(Ref<SceneObject> object, float angle, float speed) {
  float share = std::min(Time::Delta() * speed, 1.f);
  object->SetAngle(object->angle() + AngleBetween(object->angle(), angle) * share);
}

}  // namespace

Routine HelperHalk::StartThread(std::function<void()> action, std::function<bool()> conditionStop,
                                std::function<void()> actionStop, float time) {
  for (co_await RealSeconds(time); !conditionStop(); co_await RealSeconds(time)) action();
  if (actionStop) actionStop();
}

Routine HelperHalk::StartThread(std::function<void()> action, float timeToStop, std::function<void()> actionStop) {
  constexpr float kEvery = 0.02f;
  co_await RealSeconds(kEvery);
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

Routine HelperHalk::StartAction(std::function<void()> action, std::function<bool()> condition) {
  while (!condition()) co_await NextFrame();
  action();
}

void HelperHalk::StartActionNotUseCorutines(std::function<void()> action, float time) {
  DelayedCall(time, std::move(action)).RealTime();
}

Vec2 HelperHalk::GetPointDistanceFromObject(float distance, Vec2 direction, Vec2 fromPoint) {
  return fromPoint + direction + direction.Normalized() * (distance - 1);
}

Vec2 HelperHalk::GetDirectionFromAngle(Vec2 p, float angle, Vec2 positionStart) {
  Vec2 right{p.y, -p.x};
  if (angle == 0) return p;
  if (angle == 90) return right.Normalized();
  if (angle == 180) return -p;
  if (angle == 360) return (-right).Normalized();
  float turn = angle > 360 ? angle - 360 : angle;
  Vec2 ahead = GetPointDistanceFromObject(1, p, positionStart);
  Vec2 aside = GetPointDistanceFromObject(std::tan(std::abs(turn) * kRadians), right, ahead);
  return (aside - positionStart).Normalized();
}

Vec2 HelperHalk::GetDirectionFromAngle_2(Vec2 p, float angle, Vec2 positionStart) {
  float turn = std::abs(angle > 360 ? angle - 360 : angle);
  bool exact = angle == 0 || angle == 90 || angle == 180 || angle == 360;
  return GetDirectionFromAngle(!exact && turn > 90 && turn < 270 ? -p : p, exact ? angle : turn, positionStart);
}

Routine HelperHalk::DOLocalRotateQuaternion(float endValue, float speedRotate, Ref<SceneObject> objLookAt,
                                            std::function<void()> actionComplete) {
  for (;;) {
    co_await RealSeconds(Time::Delta());
    float way = AngleBetween(objLookAt->localAngle(), endValue);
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
