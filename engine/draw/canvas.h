#pragma once
#include <cstdint>
#include <span>
#include <vector>

#include "engine/data/colour.h"
#include "engine/data/vec.h"
#include "engine/draw/camera.h"
#include "engine/draw/picture.h"

// A colour with premultiplied alpha. Additive light has alpha 0, so it adds to what lies below; normal and additive
// pictures can share one draw call.
struct Paint {
  uint8_t r = 255, g = 255, b = 255, a = 255;

  Paint() = default;
  Paint(Colour colour, bool light = false);
  bool operator==(const Paint&) const = default;
};

// What all visuals draw on, in world units. It collects quads and batches them into as few draw calls as their texture
// pages and clip rectangles allow.
class Canvas {
 public:
  struct Corner {
    Vec2 at, uv;
    Paint paint;
  };

  // The view of the visual being drawn: the camera's, or the fixed view of the panels.
  const View& view() const { return view_; }

  // Draws a picture into a rectangle in an object's local space. Light is blended additively.
  void Draw(const Picture& picture, const Transform& place, Rect area, Colour tint = {}, bool light = false);
  // Draws part of a picture, given in fractions of it from its lower left corner.
  void DrawPart(const Picture& picture, Rect part, const Transform& place, Rect area, Colour tint = {},
                bool light = false);
  // Draws a picture nine-sliced, so that its corners keep their size. `unit` is the length of a screen unit in the
  // object's space: 1 for widgets, 0.01 in the world.
  void DrawStretched(const Picture& picture, const Transform& place, Rect area, Colour tint = {}, float unit = 1);
  // Draws quads from a page, four corners each, in order around the quad; a triangle repeats its last corner. For a
  // solid colour use the uv of Picture::White().
  void Quads(int page, std::span<const Corner> corners);

  // Announces a picture that fills the view. Behind an opaque one nothing is painted; what lies behind a veil, which
  // lets it shine through, may be up to a second old.
  void Backdrop(bool opaque);

  // Clips drawing to an axis-aligned rectangle in world units until the matching PopClip. Nested clips intersect.
  void PushClip(Rect area);
  void PopClip();

  // Texture pages made at run time, for glyphs and downloaded pictures. Pixels are RGBA with premultiplied alpha, rows
  // from the top (a white glyph has four equal channels); uv 0, 0 is the first pixel. They also work without a window.
  static int AddPage(int width, int height);
  static void UpdatePage(int page, int x, int y, int width, int height, const uint32_t* pixels);
  static void RemovePage(int page);

  // ---- for the renderer

  // The most pages that one draw call can use. A software renderer uses one, because choosing a page is slow there.
  static constexpr int kSlots = 8;
  static int slots;
  struct Vertex {
    Vec2 at, uv;
    Paint paint;
    uint32_t slot;  // low byte: the page's slot; above it: the mipmap bias, in eighths of a level

    bool operator==(const Vertex&) const = default;
  };
  struct Batch {
    View view;
    Rect clip;
    int pages[kSlots];
    int pageCount = 0;
    size_t first = 0, count = 0;  // vertices, four for each quad
  };

  void Clear();
  // Sets the view for what is drawn next, and clears all clips.
  void Begin(const View& view);
  const std::vector<Vertex>& vertices() const { return vertices_; }
  const std::vector<Batch>& batches() const { return batches_; }
  // The number of batches behind the last opaque backdrop, and behind the last backdrop of either kind.
  size_t hidden() const { return hidden_; }
  size_t veiled() const { return veiled_; }

 private:
  void Quad(int page, Rect uv, const Transform& place, Rect area, Paint paint);
  Batch& BatchFor(int page, uint32_t& slot);

  View view_;
  std::vector<Rect> clips_;
  uint32_t sharper_ = 0;
  std::vector<Vertex> vertices_;
  std::vector<Batch> batches_;
  size_t hidden_ = 0, veiled_ = 0;
};
