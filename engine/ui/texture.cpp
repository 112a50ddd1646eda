#include "engine/ui/texture.h"

#include <SDL_image.h>

#include <algorithm>

COMPONENT(UITexture)

namespace {

constexpr int kLargest = 2048;

int Number(std::string_view file, size_t at, int bytes) {
  uint32_t number = 0;
  for (int i = 0; i < bytes; ++i) number = number << 8 | uint8_t(file[at + i]);
  return int(number);
}

// The size that a picture's file claims, so that a small file can't ask for all the memory there is. Only PNG and JPEG
// have one: the readers of other kinds have no business with bytes from outside.
bool HasGoodSize(std::string_view file) {
  auto good = [](int width, int height) { return width > 0 && height > 0 && width <= kLargest && height <= kLargest; };
  if (file.starts_with("\x89PNG")) return file.size() > 24 && good(Number(file, 16, 4), Number(file, 20, 4));
  if (!file.starts_with("\xff\xd8")) return false;
  for (size_t at = 2; at + 9 < file.size(); at += 2 + size_t(Number(file, at + 2, 2))) {
    int mark = Number(file, at, 2);
    if (mark < 0xff00) return false;
    bool frame = mark >= 0xffc0 && mark <= 0xffcf && mark != 0xffc4 && mark != 0xffc8 && mark != 0xffcc;
    if (frame) return good(Number(file, at + 7, 2), Number(file, at + 5, 2));
  }
  return false;
}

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
  if (!HasGoodSize(file)) return nullptr;
  SDL_RWops* bytes = SDL_RWFromConstMem(file.data(), int(file.size()));
  if (!bytes) return nullptr;
  SDL_Surface* loaded = file[0] == '\xff' ? IMG_LoadJPG_RW(bytes) : IMG_LoadPNG_RW(bytes);
  SDL_RWclose(bytes);
  SDL_Surface* surface = loaded ? SDL_ConvertSurfaceFormat(loaded, SDL_PIXELFORMAT_RGBA32, 0) : nullptr;
  SDL_FreeSurface(loaded);
  if (!surface) return nullptr;
  std::vector<uint8_t> pixels;
  for (int y = 0; y < surface->h; ++y) {
    const uint8_t* row = static_cast<const uint8_t*>(surface->pixels) + size_t(y) * surface->pitch;
    pixels.insert(pixels.end(), row, row + size_t(surface->w) * 4);
  }
  std::shared_ptr<const Photo> photo = FromPixels(surface->w, surface->h, pixels.data());
  SDL_FreeSurface(surface);
  return photo;
}

Photo::~Photo() { Canvas::RemovePage(page_); }

void UITexture::Show(Canvas& canvas, Colour colour) {
  if (!photo_) return;
  Rect area = Area();
  Vec2 room = area.Size(), size = photo_->size();
  if (room.x <= 0 || room.y <= 0) return;
  float scale = std::max(room.x / size.x, room.y / size.y);
  Vec2 used = room / scale / 2;  // half of what is shown, as a share of the photo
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
    // A slice, and the soft edge around it.
    corners.insert(corners.end(), {corner({}, 1), a, b, b, a, corner(from, 0), corner(to, 0), b});
  }
  canvas.Quads(photo_->page(), corners);
}
