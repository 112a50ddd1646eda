#pragma once
#include <vector>

#include "engine/draw/canvas.h"

// Hands what a canvas has gathered to the graphics processor, into the current frame. Needs an OpenGL ES 3 context.
class Painter {
 public:
  Painter();
  ~Painter();

  // Draws into this area of the framebuffer, given in pixels, and clears the rest to black.
  void Paint(const Canvas& canvas, Colour background, Rect area);
  // Brings one more page of the atlas to the screen's memory, if it has been unpacked by now, so that what appears
  // later appears without a halt. Those wanted last come first.
  void Prepare();

 private:
  void Use(const Canvas::Batch& batch, Vec2 origin);
  void Load(int page);
  void UploadBaked(struct Page& page);
  void Index(size_t pieces);
  void DropRemoved();
  void Drop(size_t page);
  // Lets the page of the atlas go that was wanted longest ago, if there are too many; false if it was wanted later.
  bool MakeRoomForOneWanted(int frame);

  bool software_;
  unsigned program_ = 0, vertices_ = 0, indices_ = 0, array_ = 0;
  int scale_ = 0, shift_ = 0;
  size_t indexed_ = 0;
  std::vector<unsigned> textures_;  // by page
};
