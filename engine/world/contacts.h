#pragma once
#include <cstdint>
#include <optional>
#include <vector>

#include "engine/world/collider.h"

// Who touches whom. In every physics step all pairs of colliders that overlap, and whose layers meet, are found first
// and told then: both sides of each pair, also when the first gives its object back to its pool; the further pairs of
// such an object are dropped. A contact ends when the shapes part, or at once when one is switched off; a side whose
// object is gone hears no more.
class Contacts {
 public:
  static constexpr uint32_t kAllLayers = ~0u;

  // The colliders that overlap an upright rectangle now, in the order in which they were switched on. Layers are bits,
  // one for each number: 1u << LayerNumber("Enemy").
  static std::vector<Ref<Collider>> Overlapping(Rect area, uint32_t layers = kAllLayers);

  struct Hit {
    Ref<Collider> collider;
    Vec2 point;
    float distance;  // 0 when the ray starts inside
  };
  // The first collider on the way from a point in a direction, now.
  static std::optional<Hit> Ray(Vec2 from, Vec2 direction, float length, uint32_t layers = kAllLayers);

  struct Shape;

 private:
  friend class Engine;
  friend class Collider;

  // Moves the bodies, then finds and tells contacts.
  static void Step();
  // Between two steps: finds contacts that begin and end, without telling of those that last.
  static void Meet();
  static void Enter(Collider& collider);
  static void Leave(Collider& collider);

  static bool Trace(Collider& collider, std::vector<Vec2>& corners, Shape& shape);
  static void FindPairs();
  static void Found(const Shape& a, const Shape& b);
  static void TellDue(bool lasting);
  static void End(ContactPair& pair);
  static ContactPair* Find(Collider& a, Collider& b);
  static void Link(ContactPair& pair);
  static void Unlink(ContactPair& pair);
};
