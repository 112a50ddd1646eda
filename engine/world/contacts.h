#pragma once
#include <cstdint>
#include <optional>
#include <vector>

#include "engine/world/collider.h"

// Collision detection. Each physics step first finds all overlapping pairs of colliders whose layers meet, and then
// reports them. Both sides of a pair are called, even if the first returns its object to a pool; that object's other
// pairs are dropped. A contact ends when the shapes separate, or at once when a collider is disabled. A destroyed
// object gets no more calls.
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
  // Casts a ray against the colliders' current positions, and returns the first hit.
  static std::optional<Hit> Ray(Vec2 from, Vec2 direction, float length, uint32_t layers = kAllLayers);

  // Between two steps: reports contacts that begin or end, but calls no OnContactStay.
  static void Meet();

  struct Shape;

 private:
  friend class Engine;
  friend class Collider;

  // Moves the bodies, then finds and reports contacts.
  static void Step();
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
