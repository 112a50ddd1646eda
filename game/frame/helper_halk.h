#pragma once
#include <functional>

#include "engine/data/random.h"
#include "engine/object/behaviour.h"

// Movement and timing helpers for fights. Angles are in degrees. The LookAt functions expect a sprite drawn facing
// down, and turn it a little further at each call; call them once a frame.
namespace HelperHalk {

// Shuffles the list in place.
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

// One step of at most this length towards a point.
inline Vec2 MovedTowards(Vec2 from, Vec2 to, float step) {
  return Distance(from, to) <= step ? to : from + (to - from).Normalized() * step;
}
Vec2 GetPointDistanceFromObject(float distance, Vec2 direction, Vec2 fromPoint);
// Turns a direction clockwise, ignoring the angle's sign. The first is correct up to 90 degrees; the second also for
// angles between 90 and 270.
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
