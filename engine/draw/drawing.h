#pragma once
#include "engine/draw/canvas.h"

class SceneObject;

// Finds the visuals that are on screen, and draws them in order (see Visual).
class Drawing {
 public:
  // Runs once a frame, with or without a window: collects the visuals on screen, and calls OnSeen and OnUnseen.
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
