#pragma once
#include "engine/data/vec.h"
#include "engine/object/ref.h"

class TouchArea;

// Dispatches touches to touch areas. Each finger keeps the target that it came down on until it lifts.
class Pointer {
 public:
  // Whether there is an element of a panel under the pointer.
  static bool IsOverUI();
  // What would take a tap at this pixel of the window.
  static Ref<TouchArea> At(Vec2 pixel);
  // Whether a finger holds this area now.
  static bool Holds(const TouchArea& area);

 private:
  friend class Engine;
  static void BeginFrame();
  static void Reset();
};
