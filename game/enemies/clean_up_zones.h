#pragma once
#include "engine/world/collider.h"

// What leaves the play area goes back to its pool. Enemies and pick-ups see to that themselves at objects tagged
// "DeadZone"; bullets need one of these zones, beyond every point where enemies enter.

// A zone beyond one edge. What some guns fire may leave at the sides and return.
class DeadZoneBullet : public Behaviour {
 public:
  enum class TypeZone { LeftRight, Top };

  void OnContact(Collider& other) override;

  TypeZone typeZone = TypeZone::LeftRight;
  FIELDS(typeZone)
};

// The whole border as one object with five boxes: the play area, then the edges above, below, right and left of it.
// Bullets go when they leave the first, or else when they run into one of the others.
class DestroyArea : public Behaviour {
 public:
  void OnFirstFrame() override;
  void OnContact(Collider& other) override;
  void OnContactEnd(Collider& other) override;
  void HitCheck(const Collider& colTrans);

  bool m_useCenterCollider = false;
  FIELDS(m_useCenterCollider)
};
