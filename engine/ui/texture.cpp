#include "engine/ui/texture.h"

#include <algorithm>

#include "engine/draw/image_file.h"

COMPONENT(UITexture)

namespace {

constexpr int kLargest = 2048;

}  // namespace

std::shared_ptr<const Photo> Photo::FromPixels(int width, int height, const uint8_t* pixels) {
  if (width <= 0 || height <= 0 || width > kLargest || height > kLargest) return nullptr;
  std::vector<uint32_t> ready(size_t(width) * height);
  auto* to = reinterpret_cast<uint8_t*>(ready.data());
  for (size_t i = 0; i < ready.size(); ++i, pixels += 4, to += 4) {
    for (int part = 0; part < 3; ++part) to[part] = uint8_t(pixels[part] * pixels[3] / 255);
    to[3] = pixels[3];
  }
  int page = Canvas::AddPage(width, height);
  Canvas::UpdatePage(page, 0, 0, width, height, ready.data());
  return std::shared_ptr<const Photo>(new Photo(page, {float(width), float(height)}));
}

std::shared_ptr<const Photo> Photo::Decode(std::string_view file) {
  std::optional<DecodedImage> image = DecodeImage(file, kLargest);
  return image ? FromPixels(image->width, image->height, image->pixels.data()) : nullptr;
}

Photo::~Photo() { Canvas::RemovePage(page_); }

void UITexture::Show(Canvas& canvas, Colour colour) {
  Rect area = Area();
  if (!photo_) {
    if (picture) canvas.Draw(*picture.Get(), object().world(), area, colour);
    return;
  }
  Vec2 room = area.Size(), size = photo_->size();
  if (room.x <= 0 || room.y <= 0) return;
  float scale = std::max(room.x / size.x, room.y / size.y);
  Vec2 used = room / scale / 2;  // half of the visible part, as a fraction of the photo
  used = {used.x / size.x, used.y / size.y};
  const Transform& place = object().world();
  auto corner = [&](Vec2 at, float opacity) {  // from -1, -1 to 1, 1
    return Canvas::Corner{place.Point(area.Middle() + at * room / 2),
                          {0.5f + at.x * used.x, 0.5f - at.y * used.y},
                          Paint(colour.WithAlpha(colour.a * opacity))};
  };
  if (!round) {
    Canvas::Corner quad[] = {corner({-1, -1}, 1), corner({-1, 1}, 1), corner({1, 1}, 1), corner({1, -1}, 1)};
    return canvas.Quads(photo_->page(), quad);
  }
  constexpr int kSides = 48;
  float pixel = 2 / std::max(1.f, place.Direction({room.x, 0}).Length() * canvas.view().pixelsPerUnit);
  std::vector<Canvas::Corner> corners;
  for (int i = 0; i < kSides; ++i) {
    Vec2 from = UpAt(360.f * i / kSides), to = UpAt(360.f * (i + 1) / kSides);
    float inner = 1 - pixel * 1.5f;
    Canvas::Corner a = corner(from * inner, 1), b = corner(to * inner, 1);
    // A wedge of the circle, and its anti-aliased edge.
    corners.insert(corners.end(), {corner({}, 1), a, b, b, a, corner(from, 0), corner(to, 0), b});
  }
  canvas.Quads(photo_->page(), corners);
}
