#pragma once
#include <cstdint>
#include <span>
#include <vector>

#include "engine/data/colour.h"
#include "engine/data/vec.h"
#include "engine/draw/camera.h"
#include "engine/draw/picture.h"

// A colour ready for the screen: its parts have been multiplied with its opacity. Light has no opacity of its own, so
// it adds to what lies below; both kinds mix freely in one call.
struct Paint {
  uint8_t r = 255, g = 255, b = 255, a = 255;

  Paint() = default;
  Paint(Colour colour, bool light = false);
};

// What everything visible draws on, in world units. It gathers four-cornered pieces and hands them to the screen in as
// few calls as their pages and clips allow.
class Canvas {
 public:
  struct Corner {
    Vec2 at, uv;
    Paint paint;
  };

  // What the visual being drawn sees of the world: panels have a view of their own, which stands still.
  const View& view() const { return view_; }

  // A picture filling a rectangle of an object's space. Light adds to what lies below.
  void Draw(const Picture& picture, const Transform& place, Rect area, Colour tint = {}, bool light = false);
  // Only a part of the picture, in shares of it from its lower left corner.
  void DrawPart(const Picture& picture, Rect part, const Transform& place, Rect area, Colour tint = {},
                bool light = false);
  // The whole in nine parts: its corners keep their size. A unit is the length of a screen unit in the object's space:
  // 1 for widgets, 0.01 in the world.
  void DrawStretched(const Picture& picture, const Transform& place, Rect area, Colour tint = {}, float unit = 1);
  // Pieces of a page with four corners each, told around; a triangle says its last corner twice. A plain area takes the
  // uv of Picture::White().
  void Quads(int page, std::span<const Corner> corners);

  // Only what lies inside is drawn until the matching PopClip; clips narrow each other. In world units, upright.
  void PushClip(Rect area);
  void PopClip();

  // Pages made at run time, for glyphs and downloaded pictures. Pixels are rows from the top, red, green, blue and
  // opacity, the colours multiplied with the opacity (white glyphs: four times the same); uv 0, 0 is the first of them.
  // They work without a window too.
  static int AddPage(int width, int height);
  static void UpdatePage(int page, int x, int y, int width, int height, const uint32_t* pixels);
  static void RemovePage(int page);

  // ---- for those who show it

  // So many pages can be used in one call; fewer where choosing between them costs more than calls do.
  static constexpr int kSlots = 8;
  static int slots;
  struct Vertex {
    Vec2 at, uv;
    Paint paint;
    uint32_t slot;  // of the page, and above its lowest byte by how many eighths of a level it is read sharper
  };
  struct Batch {
    View view;
    Rect clip;
    int pages[kSlots];
    int pageCount = 0;
    size_t first = 0, count = 0;  // vertices, four for each piece
  };

  void Clear();
  // What comes next has this view and no clips.
  void Begin(const View& view);
  const std::vector<Vertex>& vertices() const { return vertices_; }
  const std::vector<Batch>& batches() const { return batches_; }

 private:
  Batch& BatchFor(int page, uint32_t& slot);

  View view_;
  std::vector<Rect> clips_;
  uint32_t sharper_ = 0;
  std::vector<Vertex> vertices_;
  std::vector<Batch> batches_;
};
