#include "engine/draw/canvas.h"

#include <algorithm>

namespace {

uint8_t Byte(float part) { return uint8_t(std::clamp(part, 0.f, 1.f) * 255 + 0.5f); }

// Where a nine-part picture is cut, from 0 to 1 along one side; corners shrink evenly when there is too little room.
struct Cuts {
  float place[4], share[4];

  Cuts(float low, float high, float pictureLength, float length) {
    float scale = std::min(1.f, length / std::max(low + high, 1e-6f));
    float places[] = {0, low * scale / length, 1 - high * scale / length, 1};
    float shares[] = {0, low / pictureLength, 1 - high / pictureLength, 1};
    std::copy_n(places, 4, place);
    std::copy_n(shares, 4, share);
  }
};

}  // namespace

int Canvas::slots = Canvas::kSlots;

Paint::Paint(Colour c, bool light)
    : r(Byte(c.r * c.a)), g(Byte(c.g * c.a)), b(Byte(c.b * c.a)), a(light ? 0 : Byte(c.a)) {}

void Canvas::Draw(const Picture& picture, const Transform& place, Rect area, Colour tint, bool light) {
  Paint paint(tint, light || picture.light);
  Vec2 low = place.Point(area.low), high = place.Point(area.high);
  Vec2 width = place.right * (area.high.x - area.low.x);
  const Rect& uv = picture.uv;
  const Corner corners[] = {{low, uv.low, paint},
                            {low + width, {uv.high.x, uv.low.y}, paint},
                            {high, uv.high, paint},
                            {high - width, {uv.low.x, uv.high.y}, paint}};
  Quads(picture.page, corners);
}

void Canvas::DrawStretched(const Picture& picture, const Transform& place, Rect area, Colour tint, float unit) {
  Vec2 size = area.Size();
  if (size.x <= 0 || size.y <= 0) return;
  Cuts x(picture.left * unit, picture.right * unit, picture.size.x * unit, size.x);
  Cuts y(picture.bottom * unit, picture.top * unit, picture.size.y * unit, size.y);
  Picture part = picture;
  Vec2 uvSize = picture.uv.Size();
  for (int row = 0; row < 3; ++row) {
    for (int column = 0; column < 3; ++column) {
      Vec2 low{x.place[column], y.place[row]}, high{x.place[column + 1], y.place[row + 1]};
      if (high.x <= low.x || high.y <= low.y) continue;
      part.uv = {picture.uv.low + uvSize * Vec2{x.share[column], y.share[row]},
                 picture.uv.low + uvSize * Vec2{x.share[column + 1], y.share[row + 1]}};
      Draw(part, place, {area.low + size * low, area.low + size * high}, tint);
    }
  }
}

void Canvas::Quads(int page, std::span<const Corner> corners) {
  uint32_t slot;
  Batch& batch = BatchFor(page, slot);
  batch.count += corners.size();
  for (const Corner& corner : corners) vertices_.push_back({corner.at, corner.uv, corner.paint, slot});
}

// The last batch, if it is still the same view and clip and has room for this page.
Canvas::Batch& Canvas::BatchFor(int page, uint32_t& slot) {
  Rect clip = clips_.empty() ? view_.Area() : clips_.back();
  if (!batches_.empty()) {
    Batch& last = batches_.back();
    if (last.clip == clip && last.view == view_) {
      int* end = last.pages + last.pageCount;
      int* found = std::find(last.pages, end, page);
      slot = uint32_t(found - last.pages);
      if (found != end) return last;
      if (last.pageCount < slots) return last.pages[last.pageCount++] = page, last;
    }
  }
  slot = 0;
  return batches_.emplace_back(Batch{view_, clip, {page}, 1, vertices_.size(), 0});
}

void Canvas::PushClip(Rect area) {
  Rect outer = clips_.empty() ? view_.Area() : clips_.back();
  Vec2 low{std::max(area.low.x, outer.low.x), std::max(area.low.y, outer.low.y)};
  Vec2 high{std::min(area.high.x, outer.high.x), std::min(area.high.y, outer.high.y)};
  clips_.push_back({low, {std::max(low.x, high.x), std::max(low.y, high.y)}});
}

void Canvas::PopClip() { clips_.pop_back(); }

void Canvas::Clear() {
  clips_.clear();
  vertices_.clear();
  batches_.clear();
}

void Canvas::Begin(const View& view) {
  view_ = view;
  clips_.clear();
}
