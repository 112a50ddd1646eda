#pragma once
#include <string>
#include <vector>

#include "engine/draw/line.h"
#include "engine/object/event.h"
#include "engine/world/contacts.h"

namespace Zorvik {

// What a laser reports while it stays on one collider.
struct LaserHitInfo {
  float deltaTime = 0;  // for so many seconds
  Vec2 point;
  Ref<Collider> collider;

  void SetValue(float seconds, Vec2 at, Ref<Collider> hit) { deltaTime = seconds, point = at, collider = hit; }
};

// A laser along its object's x axis that bounces off the sides of the screen, until it hits something or runs out of
// lines to draw. It hides while it points almost sideways.
class ReflectiveLaser : public Behaviour {
 public:
  static constexpr float MIN_ANGLE = 15;

  std::vector<Ref<Line>> lines;  // one for each stretch
  Ref<SceneObject> hitFx;        // shown at its end
  std::vector<std::string> layerMask{"Enemy"};
  Event<const LaserHitInfo&> onHit;

  void OnCreated() override;
  void OnEnabled() override;
  void OnFrame() override;

  FIELDS(lines, hitFx, layerMask)

 private:
  static inline Vec2 bottomLeft, topRight;  // of the view

  // Fills `positions` and `hit`.
  void Trace();
  void Report();
  // How far the beam goes from `current` to the edge of the view.
  Vec2 ToEdge(float degrees) const;

  std::vector<Vec2> positions;
  size_t endPointIndex = 0;
  Vec2 current;
  uint32_t mask_ = 0;
  std::optional<Contacts::Hit> hit;
  Ref<Collider> lastCollider;
  LaserHitInfo laserHitInfo;

  STATICS(bottomLeft, topRight)
};

}  // namespace Zorvik
