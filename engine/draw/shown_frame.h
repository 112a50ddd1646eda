#pragma once
#include <vector>

#include "engine/draw/canvas.h"

// The frame that the window shows, so that one that looks the same needn't be painted again.
class ShownFrame {
 public:
  // Whether the window must show this frame now. If so, it counts as shown.
  bool GivesWayTo(const Canvas& frame, Colour background);
  // The window has lost its picture, so it needs the next frame in any case.
  void Forget() { *this = {}; }

 private:
  // What lies in front of the last backdrop.
  std::vector<Canvas::Vertex> vertices_;
  std::vector<Canvas::Batch> batches_;
  Colour background_;
  double time_ = 0;
};
