#pragma once
#include "engine/draw/canvas.h"
#include "engine/object/behaviour.h"

// Whatever can be seen: world pictures, particles, figures, panels and their widgets. All are drawn in one order: by
// order, then by depth, then by their place in the scene. World pictures have small orders; a panel's order is
// kPanels plus its depth, and its widgets' depths sort within it.
class Visual : public Behaviour {
 public:
  static constexpr int kPanels = 10000;

  int order = 0;
  int depth = 0;

  virtual void Draw(Canvas& canvas) = 0;
  // What it covers in the world; what lies outside the view is not drawn, and not seen.
  virtual Rect Bounds() const = 0;

  FIELDS(order, depth)
};
