/*
 * Draws single pictures and tiled areas in the space of their object. Sprite lays up to three
 * passes over each other: the picture, the excess of a bright tint, and the pulsing glow layer.
 * TiledSprite moves its offset each frame and covers its area, or the whole view, with copies cut
 * at the edges.
 */
#include "engine/draw/sprite.h"

#include <algorithm>

#include "engine/time/time.h"

COMPONENT(Sprite)
COMPONENT(TiledSprite)

namespace {

constexpr float kUnit = 0.01f;  // one screen unit, in world units
constexpr float kPulsesPerSecond = 0.6f;

}  // namespace

// ---- Sprite

void Sprite::OnCreated() {
  static int count = 0;
  phase_ = float(++count % 100) * 0.618f;  // so that neighbouring sprites pulse out of phase
}

Rect Sprite::Area() const {
  const Picture* shown = picture.Get();
  if (!shown) return {};
  // A picture of 200 by 100 with size 4, 1 is scaled by 0.02 and 0.01; the pivot scales along.
  Vec2 scale = size == Vec2{} ? Vec2{kUnit, kUnit} : size / shown->size;
  Rect area = shown->Area();
  return {area.low * scale, area.high * scale};
}

void Sprite::Draw(Canvas& canvas) {
  const Picture* shown = picture.Get();
  if (!shown || tint.a <= 0) return;
  DrawPart(canvas, *shown, tint);
  // A red of 1.5 leaves 0.5 for the second pass.
  Colour beyond{std::max(tint.r - 1, 0.f), std::max(tint.g - 1, 0.f), std::max(tint.b - 1, 0.f), tint.a};
  if (beyond.r + beyond.g + beyond.b > 0) DrawPart(canvas, *shown, beyond, true);
  if (!shown->twin || glow <= 0) return;
  // Keeping only the fraction of a turn preserves the sine's precision however long the game runs.
  float wave = std::sin(6.2832f * float(std::fmod(Time::Now() * kPulsesPerSecond + phase_, 1)));
  // With a pulse of 0.2 the glow swings between 0.8 and 1 of its strength.
  DrawPart(canvas, *shown->twin, tint.WithAlpha(tint.a * glow * (1 - pulse * (0.5f + 0.5f * wave))));
}

void Sprite::DrawPart(Canvas& canvas, const Picture& shown, Colour colour, bool light) const {
  Rect part = clip.Common({{0, 0}, {1, 1}});
  Rect area = Area().Part(part);
  // Swapping the sides while part stays the same mirrors the picture around its origin.
  if (flipX) area = {{-area.low.x, area.low.y}, {-area.high.x, area.high.y}};
  if (flipY) area = {{area.low.x, -area.low.y}, {area.high.x, -area.high.y}};
  canvas.DrawPart(shown, part, object().world(), area, colour, light);
}

// ---- TiledSprite

float TiledSprite::PictureHeight() const {
  const Picture* shown = picture.Get();
  return shown ? shown->size.y * kUnit * scale : 0;
}

void TiledSprite::OnFrame() {
  offset += speed * Time::Delta();
  // Mirrored columns repeat only every two tiles, so x wraps at 2 and y at 1; wrapping x at 1
  // would make the picture jump.
  offset = {offset.x - 2 * std::floor(offset.x / 2), offset.y - std::floor(offset.y)};
}

Rect TiledSprite::Area(const View& view) const {
  if (size != Vec2{}) return {-size / 2, size / 2};
  Rect seen = view.Area();
  // All four corners are needed because the object may be rotated against the view.
  auto corner = [&](float x, float y) { return object().world().PointBack({x, y}); };
  Vec2 first = corner(seen.low.x, seen.low.y);
  return Rect{first, first}
      .With(corner(seen.high.x, seen.high.y))
      .With(corner(seen.low.x, seen.high.y))
      .With(corner(seen.high.x, seen.low.y));
}

void TiledSprite::Draw(Canvas& canvas) {
  const Picture* shown = picture.Get();
  if (!shown || tint.a <= 0 || scale <= 0) return;
  Rect area = Area(canvas.view());
  Vec2 tile = shown->size * kUnit * scale;
  // Places one tile around the middle; the others are laid out from it.
  Vec2 middle = -(tile / 2) - offset * tile;
  Vec2 first = (area.low - middle) / tile, last = (area.high - middle) / tile;
  for (int row = int(std::floor(first.y)); float(row) < last.y; ++row) {
    for (int column = int(std::floor(first.x)); float(column) < last.x; ++column) {
      Vec2 low = middle + tile * Vec2{float(column), float(row)};
      Rect kept = area.Common({low, low + tile});
      Rect part{(kept.low - low) / tile, (kept.high - low) / tile};
      // Column -1 is mirrored too, as its remainder is -1, not zero.
      if (column % 2) part = {{1 - part.low.x, part.low.y}, {1 - part.high.x, part.high.y}};
      canvas.DrawPart(*shown, part, object().world(), kept, tint);
    }
  }
}
