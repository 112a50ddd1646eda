#pragma once
#include "engine/draw/canvas.h"
#include "engine/object/behaviour.h"

// Whatever can be seen: world pictures, particles, figures, widgets. All are drawn in one order: by order, then by
// depth, then by their place in the scene. Below a layer, such as a panel, the layer's order replaces theirs.
class Visual : public Behaviour {
 public:
  // Layers from here on stand still on the screen; what has a smaller order lies in the world, before the camera.
  static constexpr int kPanels = 10000;

  int order = 0;
  int depth = 0;

  virtual void Draw(Canvas& canvas) = 0;
  // What it covers in the world; what lies outside the view is not drawn, and not seen.
  virtual Rect Bounds() const = 0;

  FIELDS(order, depth)
};

// A behaviour that gathers everything visible on its object and below it into one place of the drawing order.
class Layer {
 public:
  virtual int drawingOrder() const = 0;

 protected:
  ~Layer() = default;
};
