/*
 * Registers colliders for contact checks while they are enabled and gives the cornered shapes'
 * outlines in world space.
 */
#include "engine/world/collider.h"

#include "engine/world/contacts.h"

COMPONENT(CircleCollider)
COMPONENT(BoxCollider)
COMPONENT(PolygonCollider)
COMPONENT(EdgeCollider)

void Collider::OnEnabled() { Contacts::Enter(*this); }
void Collider::OnDisabled() { Contacts::Leave(*this); }

void BoxCollider::AddCorners(const Transform& place, std::vector<Vec2>& corners) const {
  // Adding no corners makes Contacts::Trace return false, which leaves the collider out of pairs
  // and queries.
  if (size.x <= 0 || size.y <= 0) return;
  // The corners go round the outline; size 2, 4 starts at offset + (-1, -2).
  for (Vec2 corner : {Vec2{-0.5f, -0.5f}, {0.5f, -0.5f}, {0.5f, 0.5f}, {-0.5f, 0.5f}}) {
    corners.push_back(place.Point(offset + size * corner));
  }
}

void PolygonCollider::AddCorners(const Transform& place, std::vector<Vec2>& corners) const {
  if (points.size() < 3) return;
  for (Vec2 point : points) corners.push_back(place.Point(offset + point));
}

void EdgeCollider::AddCorners(const Transform& place, std::vector<Vec2>& corners) const {
  if (points.size() < 2) return;
  for (Vec2 point : points) corners.push_back(place.Point(offset + point));
}
