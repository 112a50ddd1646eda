/*
 * Draws a picture on a widget's area, whole, tiled or partly filled. Show adds the rim, flips the
 * area if mirrored and picks the way of drawing by the kind of fill. Slanted and radial fills
 * build their own corners through CornerAt, which maps one share of the area to both a place in
 * the world and a point of the texture, so the picture is cut off rather than squeezed.
 */
#include "engine/ui/sprite.h"

#include <algorithm>

COMPONENT(UISprite)

Vec2 UISprite::NaturalSize() const {
  const Picture* picture = picture_.Get();
  return picture ? picture->size - Vec2{picture->rim, picture->rim} * 2 : Vec2{};
}

void UISprite::MakePixelPerfect() {
  if (picture_) SetSize(NaturalSize());
}

Vec2 UISprite::size() const {
  // Each side falls back by itself: a size of 200 x 0 keeps its width and takes the picture's
  // height.
  Vec2 natural = size_.x > 0 && size_.y > 0 ? Vec2{} : NaturalSize();
  return {size_.x > 0 ? size_.x : natural.x, size_.y > 0 ? size_.y : natural.y};
}

bool UISprite::Fills(Rect view) const {
  constexpr float kSlack = 0.001f;  // less than a pixel
  Rect area = WorldArea().Widened(kSlack);
  return area.Contains(view.low) && area.Contains(view.high);
}

void UISprite::Show(Canvas& canvas, Colour colour) {
  const Picture* picture = picture_.Get();
  if (!picture) return;
  if (backdrop_ && Fills(canvas.view().Area())) canvas.Backdrop(Paint(colour).a == 255);
  Rect area = Area();
  // Natural sizes leave out the rim, so it is added back here: a picture 100 wide with a rim of 2
  // counts as 96 and is drawn at 100.
  area = {area.low - Vec2{picture->rim, picture->rim}, area.high + Vec2{picture->rim, picture->rim}};
  if (mirrored_) std::swap(area.low.x, area.high.x);
  switch (kind_) {
    case Fill::Whole: break;
    case Fill::Tiled: return ShowTiled(canvas, *picture, area, colour);
    case Fill::Radial: return ShowRadial(canvas, *picture, area, colour);
    default: return ShowShare(canvas, *picture, area, colour);
  }
  if (picture->left + picture->right + picture->top + picture->bottom > 0) {
    canvas.DrawStretched(*picture, object().world(), area, colour);
  } else {
    canvas.Draw(*picture, object().world(), area, colour);
  }
}

void UISprite::ShowTiled(Canvas& canvas, const Picture& picture, Rect area, Colour colour) const {
  Vec2 step = picture.size, whole = area.Size();
  // With a step of 0 the loops would not end.
  if (step.x <= 0 || step.y <= 0) return;
  for (float y = 0; y < whole.y; y += step.y) {
    for (float x = 0; x < whole.x; x += step.x) {
      // Tiles at the far edges are cut: at 250 wide with a step of 100, the last one is 50 wide
      // and shows half the picture.
      Vec2 size{std::min(step.x, whole.x - x), std::min(step.y, whole.y - y)}, low = area.low + Vec2{x, y};
      Rect part{{}, {size.x / step.x, size.y / step.y}};
      canvas.DrawPart(picture, part, object().world(), {low, low + size}, colour);
    }
  }
}

// Draws a partly filled picture. A nine-slice one keeps its round ends: it is shortened instead of being cut off.
void UISprite::ShowShare(Canvas& canvas, const Picture& picture, Rect area, Colour colour) const {
  float share = std::clamp(fill_, 0.f, 1.f);
  if (share <= 0) return;
  bool across = kind_ == Fill::Horizontal;
  Vec2 size = area.Size(), axis = across ? Vec2{1, 0} : Vec2{0, 1};
  if (lean_ > 0) return ShowLeaning(canvas, picture, area, colour, share);
  float ends = across ? picture.left + picture.right : picture.top + picture.bottom;
  float length = Dot(size, axis);
  // Leaves room for both ends: with ends of 40 in a length of 200, a share of 0.05 becomes 0.2.
  if (ends > 0) share = std::max(share, std::min(ends / length, 1.f));
  Rect part{{}, {1, 1}};
  if (backwards_)
    part.low = axis * (1 - share);
  else
    part.high = part.high - axis * (1 - share);
  Rect shown = area.Part(part);
  if (ends > 0)
    canvas.DrawStretched(picture, object().world(), shown, colour);
  else
    canvas.DrawPart(picture, part, object().world(), shown, colour);
}

// Draws a partly filled bar whose end is slanted like the cells of its picture.
void UISprite::ShowLeaning(Canvas& canvas, const Picture& picture, Rect area, Colour colour, float share) const {
  Paint paint(colour, picture.light);
  Vec2 natural = NaturalSize();  // a stretched picture's cells lean more
  // Turns the lean into a share of the width: 0.5 on a picture of 400 x 40 gives 0.05. Half full,
  // the end runs from 0.475 at the bottom to 0.525 at the top.
  float lean = lean_ * natural.y / natural.x, low = share * (1 - lean);
  auto corner = [&](Vec2 at) { return CornerAt(picture, area, paint, at); };
  Canvas::Corner quad[] = {corner({0, 0}), corner({0, 1}), corner({low + lean, 1}), corner({low, 0})};
  canvas.Quads(picture.page, quad);
}

Canvas::Corner UISprite::CornerAt(const Picture& picture, Rect area, Paint paint, Vec2 share) const {
  return {object().world().Point(area.low + area.Size() * share), picture.uv.low + picture.uv.Size() * share, paint};
}

// Draws a radial fill as a triangle fan around the middle.
void UISprite::ShowRadial(Canvas& canvas, const Picture& picture, Rect area, Colour colour) const {
  float share = std::clamp(fill_, 0.f, 1.f);
  Paint paint(colour, picture.light);
  auto corner = [&](Vec2 at) { return CornerAt(picture, area, paint, (at + Vec2{1, 1}) / 2); };  // from -1, -1 to 1, 1
  auto onEdge = [&](float turn) {  // clockwise from the top, in eighths of a turn
    float angle = turn * 45 * kRadians;
    Vec2 way{backwards_ ? -std::sin(angle) : std::sin(angle), std::cos(angle)};
    // Dividing by the larger side moves the point from the circle out to the square: one eighth
    // gives 0.71, 0.71 and so the corner 1, 1.
    return way / std::max(std::abs(way.x), std::abs(way.y));
  };
  // One wedge for each eighth begun: a share of 0.3 gives 2.4 eighths, thus two full wedges and
  // one of 0.4. The square's corners fall between wedges, so their straight edges follow its
  // outline.
  for (float turn = 0; turn < share * 8; turn += 1) {
    Canvas::Corner end = corner(onEdge(std::min(turn + 1, share * 8)));
    // The end counts twice, as a wedge has three corners and a quad four.
    Canvas::Corner quad[] = {corner({}), corner(onEdge(turn)), end, end};
    canvas.Quads(picture.page, quad);
  }
}
