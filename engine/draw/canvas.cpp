#include "engine/draw/canvas.h"

#include <algorithm>
#include <cmath>

namespace {

Vec2 Clamped(Vec2 share) { return {std::clamp(share.x, 0.f, 1.f), std::clamp(share.y, 0.f, 1.f)}; }

uint8_t Byte(float part) { return uint8_t(std::clamp(part, 0.f, 1.f) * 255 + 0.5f); }

// The cuts of a nine-slice picture along one axis, in the target area and in the picture, each from 0 to 1.
struct Cuts {
  float place[4], share[4];

  Cuts(float low, float high, float length, float pictureLength, float unit)
      : place{0, low * unit / length, 1 - high * unit / length, 1},
        share{0, low / pictureLength, 1 - high / pictureLength, 1},
        squeezed((share[2] - share[1]) * pictureLength * unit / ((place[2] - place[1]) * length)) {}

  float squeezed;  // the factor by which the middle slice is compressed
  float Squeezed(int part) const { return part == 1 ? std::max(squeezed, 1.f) : 1; }
};

}  // namespace

int Canvas::slots = Canvas::kSlots;

Paint::Paint(Colour c, bool light)
    : r(Byte(c.r * c.a)), g(Byte(c.g * c.a)), b(Byte(c.b * c.a)), a(light ? 0 : Byte(c.a)) {}

void Canvas::Draw(const Picture& picture, const Transform& place, Rect area, Colour tint, bool light) {
  DrawPart(picture, {{0, 0}, {1, 1}}, place, area, tint, light);
}

void Canvas::DrawPart(const Picture& picture, Rect part, const Transform& place, Rect area, Colour tint, bool light) {
  const Paint paint(tint, light || picture.light);
  const Rect uv = picture.uv.Part(part);
  // The edges of the lit parts meet without gaps only while they are upright.
  const bool isTurned = place.right.y || place.up.x;
  if (picture.lit.empty() || isTurned) return Quad(picture.page, uv, place, area, paint);
  if (!uv.Size().x || !uv.Size().y) return;
  for (const Rect& lit : picture.lit) {
    // Where it lies in the shown part, from 0 to 1. A mirrored part runs backwards.
    const Rect share{Clamped((lit.low - uv.low) / uv.Size()), Clamped((lit.high - uv.low) / uv.Size())};
    if (share.low.x == share.high.x || share.low.y == share.high.y) continue;
    Quad(picture.page, uv.Part(share), place, area.Part(share), paint);
  }
}

void Canvas::Quad(int page, Rect uv, const Transform& place, Rect area, Paint paint) {
  // Neighbouring quads get exactly the same corners, so that no pixel between them is left out or drawn twice.
  const Corner corners[] = {{place.Point(area.low), uv.low, paint},
                            {place.Point({area.high.x, area.low.y}), {uv.high.x, uv.low.y}, paint},
                            {place.Point(area.high), uv.high, paint},
                            {place.Point({area.low.x, area.high.y}), {uv.low.x, uv.high.y}, paint}};
  Quads(page, corners);
}

void Canvas::DrawStretched(const Picture& picture, const Transform& place, Rect area, Colour tint, float unit) {
  Vec2 size = area.Size();
  if (size.x <= 0 || size.y <= 0) return;
  // With too little room, the corners shrink and keep their shape.
  unit = std::min({unit, size.x / std::max(picture.left + picture.right, 1.f),
                   size.y / std::max(picture.top + picture.bottom, 1.f)});
  Cuts x(picture.left, picture.right, size.x, picture.size.x, unit);
  Cuts y(picture.bottom, picture.top, size.y, picture.size.y, unit);
  for (int row = 0; row < 3; ++row) {
    for (int column = 0; column < 3; ++column) {
      Vec2 low{x.place[column], y.place[row]}, high{x.place[column + 1], y.place[row + 1]};
      if (high.x <= low.x || high.y <= low.y) continue;
      Rect part{{x.share[column], y.share[row]}, {x.share[column + 1], y.share[row + 1]}};
      // A slice that is compressed along one axis only uses a sharper mipmap level, so that the other axis doesn't
      // blur.
      float across = x.Squeezed(column), upwards = y.Squeezed(row);
      sharper_ = uint32_t(8 * std::min(std::abs(std::log2(across / upwards)), 8.f));
      DrawPart(picture, part, place, area.Part({low, high}), tint);
    }
  }
  sharper_ = 0;
}

void Canvas::Quads(int page, std::span<const Corner> corners) {
  uint32_t slot;
  Batch& batch = BatchFor(page, slot);
  batch.count += corners.size();
  for (const Corner& corner : corners) vertices_.push_back({corner.at, corner.uv, corner.paint, slot | sharper_ << 8});
}

// Reuses the last batch if it has the same view and clip and a slot for this page; otherwise starts a new one.
Canvas::Batch& Canvas::BatchFor(int page, uint32_t& slot) {
  Rect clip = clips_.empty() ? view_.Area() : clips_.back();
  if (batches_.size() > veiled_) {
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

void Canvas::Backdrop(bool opaque) {
  veiled_ = batches_.size();
  if (opaque) hidden_ = veiled_;
}

void Canvas::PushClip(Rect area) { clips_.push_back(area.Common(clips_.empty() ? view_.Area() : clips_.back())); }

void Canvas::PopClip() { clips_.pop_back(); }

void Canvas::Clear() {
  clips_.clear();
  vertices_.clear();
  batches_.clear();
  hidden_ = veiled_ = 0;
}

void Canvas::Begin(const View& view) {
  view_ = view;
  clips_.clear();
}
