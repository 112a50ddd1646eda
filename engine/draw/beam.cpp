/*
 * Draws a laser beam that ends at the first thing it hits, and a lightning bolt between two
 * objects. OnAnimation works out what changes with time, and Draw turns it into ribbons; a hit of
 * the laser is raised from OnAnimation, so it doesn't depend on drawing. Each has its own dice,
 * for the beam's trembling width and for the bolt's shape.
 */
#include "engine/draw/beam.h"

#include <cmath>

#include "engine/draw/ribbon.h"
#include "engine/time/clock.h"
#include "engine/time/time.h"
#include "engine/world/layers.h"

COMPONENT(LaserBeam)
COMPONENT(LightningBolt)

namespace {

void DrawFlare(Canvas& canvas, const PictureName& flare, Vec2 at, float size, Colour colour) {
  if (flare)
    canvas.Draw(*flare.Get(), Transform{{1, 0}, {0, 1}, at}, {Vec2{-size, -size} / 2, Vec2{size, size} / 2}, colour,
                flare.Get()->light);
}

}  // namespace

void LaserBeam::SetOn(bool on) {
  // Switching on makes the first hit count at once. Repeating the call while the beam is on
  // doesn't shorten the interval.
  if (on && !on_) untilHit_ = 0;
  on_ = on;
}

void LaserBeam::OnCreated() {
  // One bit for each layer: numbers 1 and 3 give 2 + 8 = 10.
  for (const std::string& layer : layers) mask_ |= 1u << LayerNumber(layer);
}

void LaserBeam::OnEnabled() {
  // Forgets where the beam ended before it was disabled, and lets it grow from nothing again.
  end_ = position();
  strength_ = 0;
  untilHit_ = 0;
}

Vec2 LaserBeam::Way() const {
  Vec2 way = target ? (target->position() - position()).Normalized() : Vec2();
  // Without a target, or with one at the same spot, there is no direction to aim in, so the
  // object's own is used.
  return way == Vec2() ? object().right() : way;
}

void LaserBeam::OnAnimation() {
  constexpr float kSwitching = 0.12f;
  float seconds = Clock::DeltaFor(object());
  strength_ = std::clamp(strength_ + (on_ ? seconds : -seconds) / kSwitching, 0.f, 1.f);
  // While the beam fades out, its end stays where it was and hits stop.
  if (!on_) return;
  auto hit = Contacts::Ray(position(), Way(), length, mask_);
  touches_ = hit.has_value();
  end_ = hit ? hit->point : position() + Way() * length;
  // Time past the interval is carried over, at most one frame's worth, so a long wait without hits
  // doesn't cause a burst later. With an interval of 0.1 and frames of 0.04 seconds, the first hit
  // leaves 0.06 to wait; two frames later it is -0.02, the next hit comes, and 0.08 remain.
  untilHit_ = std::max(untilHit_ - seconds, -seconds);
  if (!hit || untilHit_ > 0 || seconds <= 0) return;
  untilHit_ += hitInterval;
  onHit(*hit);
}

Rect LaserBeam::Bounds() const {
  Rect mouth{position(), position()};
  return strength_ > 0 ? mouth.With(end_).Widened(width * 1.5f) : mouth;
}

void LaserBeam::Draw(Canvas& canvas) {
  if (strength_ <= 0) return;
  float tremble = 0.92f + 0.16f * dice_.Share();
  float now = width * strength_ * tremble;
  // The beam fades in at its origin, so that it has no hard edge there.
  Vec2 way = end_ - position();
  // At a width of 1 the fade is 0.3 long, but on a beam of length 0.4 it stops at the middle, 0.2.
  Vec2 open = position() + way.Normalized() * std::min(now * 0.3f, way.Length() / 2);
  Ribbon::Point band[] = {{position(), now, Colour().WithAlpha(0)}, {open, now, {}}, {end_, now, {}}};
  Ribbon{picture.Get()}.Draw(canvas, band);
  DrawFlare(canvas, flare, position(), now * 2.4f, colour);
  if (touches_) DrawFlare(canvas, flare, end_, now * 3, colour);
}

void LightningBolt::OnAnimation() {
  changes_ -= Time::RealDelta();
  if (changes_ > 0) return;
  changes_ = 0.05f;
  course_ = {};
}

Rect LightningBolt::Bounds() const {
  return Rect{position(), position()}.With(destination ? destination->position() : position()).Widened(width);
}

void LightningBolt::Draw(Canvas& canvas) {
  if (!destination || strokes.empty()) return;
  Vec2 from = position(), way = destination->position() - from;
  const Picture& first = *strokes[0].Get();
  // Each piece keeps the proportions of the first stroke. At width 1 and a picture twice as high
  // as wide, a way of 10 takes 5 pieces; a very short way still gets one.
  int pieces = std::max(1, int(std::lround(way.Length() / (width * first.size.y / first.size.x))));
  // A copy, so that rolling it here leaves course_ as it was until OnAnimation replaces it.
  Dice dice = course_;  // every frame of one path draws the same shape
  for (int n = 0; n < pieces; ++n) {
    float side = dice.Share() < 0.5f ? width : -width;  // mirrored or not
    Ribbon::Point band[] = {{from + way * (float(n) / float(pieces)), side, colour},
                            {from + way * (float(n + 1) / float(pieces)), side, colour}};
    // Picks a stroke by its share of the count: 0.7 of 3 strokes is 2.1, so index 2.
    Ribbon{strokes[int(dice.Share() * float(strokes.count()))].Get()}.Draw(canvas, band);
  }
}
