/*
 * Holds small stateless helpers: pooled effects, stepping a number toward a goal, random picks,
 * and the geometry of paths and curves.
 */
#include "game/frame/fu.h"

#include <algorithm>
#include <cmath>
#include <numeric>

#include "engine/data/random.h"
#include "engine/ui/pointer.h"
#include "game/frame/const.h"

namespace Zorvik {

Ref<SceneObject> Fu::SpawnExplosion(const Template& explosion, Vec2 pos, float rot) {
  if (!explosion) return {};
  return Pool::Named(Const::explosiveName)->TakeEffect(explosion, {pos, rot});
}

bool Fu::IsPointerOverUIObject() { return Pointer::IsOverUI(); }

bool Fu::TH(const std::vector<int>& array) {
  // The first number is compared with the later ones only: {1, 2, 1} gives true, {1, 2, 2} false.
  return array.size() > 1 && std::find(array.begin() + 1, array.end(), array[0]) != array.end();
}

float Fu::GoTo0(float value, float speed) { return GoToX(0, value, speed); }

float Fu::GoToX(float x, float currentValue, float speed) {
  float step = std::abs(speed);
  // Clamping the remaining way prevents overshooting: from 0.3 toward 0 with speed 0.5 the result
  // is 0. The step must not be negative, or the bounds of the clamp would be reversed.
  return currentValue + std::clamp(x - currentValue, -step, step);
}

std::vector<int> Fu::RandomElementsArray(int k, int n) {
  std::vector<int> numbers(size_t(std::max(n, 0)));
  std::iota(numbers.begin(), numbers.end(), 0);
  Random::Shuffle(numbers);
  numbers.push_back(n);  // n is drawn only when all other numbers have been taken
  // With n = 3, k = 2 gives two of 0 to 2, k = 4 adds the 3 at the end, and a larger k still gives
  // four numbers.
  numbers.resize(size_t(std::clamp(k, 0, int(numbers.size()))));
  return numbers;
}

std::vector<Vec2>& Fu::MovePathToPoint(std::vector<Vec2>& waypoints, Vec2 pointPosition) {
  if (waypoints.empty()) return waypoints;
  // Taken before the loop, because the loop moves the first waypoint too.
  Vec2 way = pointPosition - waypoints[0];
  if (way.Length() <= 0.05f) return waypoints;
  for (Vec2& point : waypoints) point += way;
  return waypoints;
}

Vec2 CatmullRom::GetPoint2(float t) const {
  float s = 1 - t;
  // The weights of a cubic Bezier curve, which add up to 1: at t = 0.5 they are 1/8, 3/8, 3/8 and
  // 1/8.
  return p0 * (s * s * s) + p1 * (3 * s * s * t) + p2 * (3 * s * t * t) + p3 * (t * t * t);
}

}  // namespace Zorvik
