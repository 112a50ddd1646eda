#pragma once
#include <vector>

#include "engine/draw/line.h"
#include "engine/world/collider.h"

// Draws the Line on its object point by point, and erases or thins it again: an aiming line, or with an EdgeCollider
// beside it a cut that hurts. The collider follows the points and is on while there are any; it needs a `local` line.
// The routines run on whoever awaits them, and growing and erasing may run side by side.
class GrowingLine : public Behaviour {
 public:
  // Appends the points, one after each wait.
  Routine Grow(std::vector<Vec2> points, float secondsPerPoint);
  // Takes the first point away after each wait, until none is left.
  Routine Erase(float secondsPerPoint);
  // From this width down to nothing, by one unit a second.
  Routine Thin(float width);

  void Add(Vec2 point);
  void SetWidth(float width) { line().width = width; }
  void Clear();

  FIELDS(tip)

 private:
  Line& line() const { return *Get<Line>(); }
  void UpdateCollider();

  Ref<SceneObject> tip;  // rides on the newest point
};
