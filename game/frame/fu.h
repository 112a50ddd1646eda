#pragma once
#include <utility>
#include <vector>

#include "engine/object/template.h"

namespace Zorvik {

// Small general helpers for levels and enemies.
namespace Fu {

// An effect from "ExplosionPool", which takes it back when it has finished; nothing without a template.
Ref<SceneObject> SpawnExplosion(const Template& explosion, Vec2 pos, float rot = 0);

// Whether the finger or mouse is over a button or another thing of the screen.
bool IsPointerOverUIObject();

// Whether some later number equals the first one.
bool TH(const std::vector<int>& array);

// One step of at most this size toward 0, or toward x.
float GoTo0(float value, float speed);
float GoToX(float x, float currentValue, float speed);

// k different numbers below n, in random order.
std::vector<int> RandomElementsArray(int k, int n);

template <class T>
void Swap(T& lhs, T& rhs) {
  std::swap(lhs, rhs);
}
template <class T>
std::vector<T>& Swap(std::vector<T>& list, int indexA, int indexB) {
  std::swap(list.at(size_t(indexA)), list.at(size_t(indexB)));
  return list;
}

inline Vec2 RotateVector2(Vec2 v, float degrees) { return Turned(v, degrees); }
// The angle at which a picture that points up looks along a direction.
inline float LockAt2D(Vec2 worldPosition, float degreesOffset = 0) { return AngleOf(worldPosition) - degreesOffset; }

template <class T>
bool IsNullOrEmpty(const std::vector<T>& array) {
  return array.empty();
}

// Shifts all waypoints so that the path begins at a point. An offset of up to 0.05 is ignored.
std::vector<Vec2>& MovePathToPoint(std::vector<Vec2>& waypoints, Vec2 pointPosition);

}  // namespace Fu

// The same under its older name.
namespace FuCore {
using namespace Fu;
inline bool th(const std::vector<int>& array) { return TH(array); }
}  // namespace FuCore

// Four points of a smooth curve: it begins at the first, ends at the last, and the two between bend it.
struct CatmullRom {
  Vec2 p0, p1, p2, p3;
  Vec2 GetPoint2(float t) const;
};

}  // namespace Zorvik

namespace Fu = Zorvik::Fu;
namespace FuCore = Zorvik::FuCore;
