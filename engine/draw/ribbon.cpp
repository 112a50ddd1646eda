/*
 * Builds a textured strip of quads along a line of points and hands them to the canvas in one
 * call. Each point gives a cut across the ribbon, and neighbouring cuts are joined by quads. Where
 * the picture repeats, a quad is split at the seam, so that texture coordinates stay within the
 * picture's own part of its page.
 */
#include "engine/draw/ribbon.h"

#include <algorithm>
#include <cmath>

namespace {

// The ribbon's left and right edge at one point along it.
struct Cut {
  Vec2 left, right;
  Colour colour;
  float along;  // the distance along the ribbon, in picture lengths

  Cut Towards(const Cut& to, float share) const {
    return {Lerp(left, to.left, share), Lerp(right, to.right, share), Lerp(colour, to.colour, share),
            Lerp(along, to.along, share)};
  }
};

// Makes a mitre joint, limited so that a sharp bend grows no spike.
Cut CutAt(std::span<const Ribbon::Point> points, size_t i, float along) {
  Vec2 in = (points[i].at - points[i ? i - 1 : 0].at).Normalized();
  Vec2 out = (points[std::min(i + 1, points.size() - 1)].at - points[i].at).Normalized();
  // At either end, or between coinciding points, one direction is zero and the other stands in for
  // it.
  if (in == Vec2()) in = out;
  if (out == Vec2()) out = in;
  Vec2 way = (in + out).Normalized();
  // The directions cancel out where the ribbon turns straight back.
  if (way == Vec2()) way = in;
  // This is the cosine of half the bend. At a right angle it is 0.71, so a half width of 5 becomes
  // 7.1 at the joint; the limit of 0.5 allows at most double.
  float lean = std::max(way.x * in.x + way.y * in.y, 0.5f);
  Vec2 side = Vec2{-way.y, way.x} * (points[i].width / 2 / lean);
  return {points[i].at + side, points[i].at - side, points[i].colour, along};
}

}  // namespace

void Ribbon::Draw(Canvas& canvas, std::span<const Point> points) const {
  if (!picture || points.size() < 2) return;
  float length = tile;
  if (!length) {
    for (size_t i = 1; i < points.size(); ++i) length += (points[i].at - points[i - 1].at).Length();
    length *= 1.0001f;  // keeps the end from rounding into the start of another repeat
  }
  if (length <= 0) return;

  static std::vector<Canvas::Corner> corners;
  corners.clear();
  const Rect& uv = picture->uv;
  auto add = [&](const Cut& from, const Cut& to, float turn) {
    Paint start(from.colour, picture->light), end(to.colour, picture->light);
    float top = uv.high.y + (uv.low.y - uv.high.y) * (from.along - turn);
    float low = uv.high.y + (uv.low.y - uv.high.y) * (to.along - turn);
    corners.push_back({to.left, {uv.low.x, low}, end});
    corners.push_back({to.right, {uv.high.x, low}, end});
    corners.push_back({from.right, {uv.high.x, top}, start});
    corners.push_back({from.left, {uv.low.x, top}, start});
  };

  float along = 0;
  Cut from = CutAt(points, 0, along);
  for (size_t i = 1; i < points.size(); ++i) {
    along += (points[i].at - points[i - 1].at).Length() / length;
    Cut to = CutAt(points, i, along);
    // A stretch from 0.7 to 2.3 is split at 1 and 2 into three quads. One that ends exactly at 1
    // needs no seam.
    float turn = std::floor(from.along);
    for (; turn + 1 < to.along; ++turn) {
      Cut seam = from.Towards(to, (turn + 1 - from.along) / (to.along - from.along));
      seam.along = turn + 1;
      add(from, seam, turn);
      from = seam;
    }
    add(from, to, turn);
    from = to;
  }
  canvas.Quads(picture->page, corners);
}
