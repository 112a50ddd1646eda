#pragma once
#include <vector>

#include "engine/draw/canvas.h"

// Draws a canvas with OpenGL into the current framebuffer. Needs an OpenGL ES 3 context.
class Painter {
 public:
  Painter();
  ~Painter();

  // Draws into this area of the framebuffer, given in pixels, and clears the rest to black.
  void Paint(const Canvas& canvas, Colour background, Rect area);
  // Does what a frame does for the pictures in memory, without painting it.
  void Load(const Canvas& canvas);

 private:
  void Use(const Canvas::Batch& batch, Vec2 origin);
  void KeepNeededPages();
  void Load(int page);
  void UploadBaked(const struct Page& page);
  void Index(size_t pieces);

  bool software_;
  unsigned program_ = 0, vertices_ = 0, indices_ = 0, array_ = 0;
  int scale_ = 0, shift_ = 0;
  size_t indexed_ = 0;
  std::vector<unsigned> textures_;  // by page
};
