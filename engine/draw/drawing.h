#pragma once
#include "engine/draw/canvas.h"

class SceneObject;

// Finds what can be seen in the scene, and draws it in its order (see Visual).
class Drawing {
 public:
  // Once a frame, with or without a window: collects what the views show, and tells those who come into sight or leave
  // it.
  static void Look();
  // Draws what Look has found.
  static void Draw(Canvas& canvas);

 private:
  friend class Engine;
  static bool Look(SceneObject& object, const class Layer* layer);
  static void Tell(SceneObject& object);
  static void Sort();
  static void Reset();
};
