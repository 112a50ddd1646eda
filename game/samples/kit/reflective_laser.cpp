/*
 * Traces a beam from the object along its angle in each frame, bouncing it between the left and
 * right edges of the view, unless it points almost sideways. Trace() fills `positions`,
 * `endPointIndex` and `hit`, Report() reads `hit`, and then the lines are laid between the
 * corners. The view's corners are static, so all lasers share them.
 */
#include "game/samples/kit/reflective_laser.h"

#include <cmath>

#include "engine/device/log.h"
#include "engine/draw/camera.h"
#include "engine/time/time.h"
#include "engine/world/layers.h"

COMPONENT(Zorvik::ReflectiveLaser)

namespace Zorvik {

void ReflectiveLaser::OnCreated() {
  for (const std::string& layer : layerMask) mask_ |= 1u << LayerNumber(layer);
  if (bottomLeft.x != 0) return;
  Rect view = Camera::MainView().Area();
  bottomLeft = view.low, topRight = view.high;
}

void ReflectiveLaser::OnEnabled() {
  if (lines.empty()) Log::Error(object().name().str() + ": the laser has no line to draw");
  // Each line joins two neighbouring corners, so n lines need n + 1.
  positions.resize(lines.size() + 1);
}

void ReflectiveLaser::OnFrame() {
  if (lines.empty()) return;
  float angle = object().angle();
  bool sideways = std::abs(AngleBetween(0, angle)) < MIN_ANGLE || std::abs(AngleBetween(180, angle)) < MIN_ANGLE;
  endPointIndex = 0;
  if (!sideways) Trace(), Report();
  for (size_t k = 0; k < lines.size(); ++k) {
    lines[k]->SetEnabled(k < endPointIndex);
    if (k < endPointIndex) lines[k]->points = {positions[k], positions[k + 1]};
  }
  if (hitFx && !sideways) hitFx->SetPosition(positions[endPointIndex]);
}

Vec2 ReflectiveLaser::ToEdge(float degrees) const {
  Vec2 way{std::cos(degrees * kRadians), std::sin(degrees * kRadians)};
  auto scaled = [way](float room, float speed) { return way * std::max(speed ? room / speed : INFINITY, 0.f); };
  Vec2 direct =
      std::abs(way.x) < 1e-5f ? Vec2{0, INFINITY} : scaled((way.x > 0 ? topRight : bottomLeft).x - current.x, way.x);
  float end = current.y + direct.y;
  if (end >= bottomLeft.y && end <= topRight.y) return direct;
  return scaled((way.y > 0 ? topRight : bottomLeft).y - current.y, way.y);
}

void ReflectiveLaser::Trace() {
  float degrees = object().angle();
  positions[0] = current = position();
  for (size_t i = 1; i < positions.size(); ++i) {
    Vec2 direct = ToEdge(degrees);
    endPointIndex = i;
    hit = Contacts::Ray(current, direct.Normalized(), direct.Length(), mask_);
    if (hit) return void(positions[i] = hit->point);
    positions[i] = current += direct;
    // A side mirrors the direction left to right: 60 degrees becomes 120.
    degrees = Around(180 - degrees);
    if (current.y < bottomLeft.y + 0.1f || current.y > topRight.y - 0.1f) return;
  }
}

void ReflectiveLaser::Report() {
  Ref<Collider> touched = hit ? hit->collider : nullptr;
  // The first frame on a collider only remembers it; reports start with the second.
  bool stays = touched && touched == lastCollider;
  lastCollider = touched;
  if (!stays) return;
  laserHitInfo.SetValue(Time::Delta(), hit->point, touched);
  onHit(laserHitInfo);
}

}  // namespace Zorvik
