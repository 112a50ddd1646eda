#pragma once
#include <vector>

#include "engine/object/behaviour.h"

struct ContactPair;

// A trigger shape on a scene object. It pushes nothing away: the behaviours on both objects get OnContact,
// OnContactStay and OnContactEnd. Fields may change at any time; the next step sees them. It follows the object's
// rotation and scale. A shape with zero size or scale touches nothing.
class Collider : public Behaviour {
 public:
  Vec2 offset;
  // How far the shape reaches beyond its corners; a circle is one corner with a radius.
  float radius = 0;

  Name tag() const { return object().tag(); }

  void OnEnabled() override;
  void OnDisabled() override;

  FIELDS(offset, radius)

 protected:
  enum Form : uint8_t { kRound, kFilled, kOpen };
  explicit Collider(Form form) : form_(form) {}

 private:
  friend class Contacts;
  template <class T>
  friend class Roster;

  // Appends its corners in world space; none if it has no shape now. Not called for a circle.
  virtual void AddCorners(const Transform& place, std::vector<Vec2>& corners) const {}

  Form form_;
  uint32_t listed_ = 0;
  uint32_t pairCount_ = 0;
  ContactPair* pairs_ = nullptr;
};

class CircleCollider : public Collider {
 public:
  CircleCollider() : Collider(kRound) { radius = 0.5f; }
};

class BoxCollider : public Collider {
 public:
  BoxCollider() : Collider(kFilled) {}
  Vec2 size{1, 1};
  FIELDS_AND(Collider, size)

 private:
  void AddCorners(const Transform& place, std::vector<Vec2>& corners) const override;
};

// A polygon of three or more points, which may be concave.
class PolygonCollider : public Collider {
 public:
  PolygonCollider() : Collider(kFilled) {}
  std::vector<Vec2> points;
  FIELDS_AND(Collider, points)

 private:
  void AddCorners(const Transform& place, std::vector<Vec2>& corners) const override;
};

// A line through points, such as a blade's cut. With fewer than two it touches nothing.
class EdgeCollider : public Collider {
 public:
  EdgeCollider() : Collider(kOpen) {}
  std::vector<Vec2> points;
  FIELDS_AND(Collider, points)

 private:
  void AddCorners(const Transform& place, std::vector<Vec2>& corners) const override;
};
