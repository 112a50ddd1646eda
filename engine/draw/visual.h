#pragma once
#include "engine/draw/canvas.h"
#include "engine/object/behaviour.h"

// The base of everything that is drawn: sprites, particles, figures, widgets. Visuals are sorted by order, then by
// depth, then by their position in the scene tree. Below a layer, such as a panel, the layer's order replaces theirs.
class Visual : public Behaviour {
 public:
  // Layers of this order and above are fixed to the screen; lower orders belong to the world and follow the camera.
  static constexpr int kPanels = 10000;

  int order = 0;
  int depth = 0;

  virtual void Draw(Canvas& canvas) = 0;
  // Its bounding box in the world; a visual outside the view is culled.
  virtual Rect Bounds() const = 0;

  FIELDS(order, depth)
};

// A behaviour that gives all visuals on its object and its descendants one position in the drawing order.
class Layer {
 public:
  virtual int drawingOrder() const = 0;

 protected:
  ~Layer() = default;
};
