#pragma once
#include <functional>

#include "engine/data/random.h"
#include "engine/object/behaviour.h"

// Helpers for what moves in a fight. Angles are in degrees. What turns toward something is drawn looking down, and is
// turned a little more at every call, once a frame.
namespace HelperHalk {

// The same list in another order.
template <class T>
std::vector<T>& DisruptiveList(std::vector<T>& array) {
  Random::Shuffle(array);
  return array;
}

// Routines that a behaviour of the caller starts; they wait in real time.
Routine StartThread(std::function<void()> action, std::function<bool()> conditionStop, std::function<void()> actionStop,
                    float time);
// Repeats the action every 0.02 s until one second before timeToStop.
Routine StartThread(std::function<void()> action, float timeToStop, std::function<void()> actionStop);
Routine StartAction(std::function<void()> action, float time);
Routine StartAction(std::function<void()> action, std::function<bool()> condition);
// Needs no behaviour.
void StartActionNotUseCorutines(std::function<void()> action, float time);

Vec2 GetPointDistanceFromObject(float distance, Vec2 direction, Vec2 fromPoint);
// A direction turned clockwise. The first is exact up to 90 degrees either way, whatever the sign; the second also
// behind.
Vec2 GetDirectionFromAngle(Vec2 vectorP, float angle, Vec2 positionStart = {});
Vec2 GetDirectionFromAngle_2(Vec2 vectorP, float angle, Vec2 positionStart = {});

// Turns until it is within 8 degrees.
Routine DOLocalRotateQuaternion(float endValue, float speedRotate, Ref<SceneObject> objLookAt,
                                std::function<void()> actionComplete);

void LookAtToDirection(Vec2 diretion, Ref<SceneObject> objLookAt, float speedLockAt);
void LookAtToDirectionClamp(Vec2 diretion, Ref<SceneObject> objLookAt, float clampValue, float speedLockAt);
void LookAtToDirectionAngleDetal(Vec2 diretion, Ref<SceneObject> objLookAt, float AngleDetal, float speedLockAt);
void LookAtToPosition(Vec2 position, Ref<SceneObject> objLookAt, float speedRotate);
void LookAtToPositionAngleDetal(Vec2 position, Ref<SceneObject> objLookAt, float AngleDetal, float speedRotate);

}  // namespace HelperHalk
