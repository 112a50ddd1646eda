#pragma once
#include "engine/world/collider.h"

// Whatever leaves the play area returns to its pool. Enemies and pick-ups do that themselves when they touch an object
// tagged "DeadZone"; bullets need one of the zones here, placed beyond every point where enemies enter.

// A zone beyond one edge of the play area. Some bullets pass the side zones, because they fly back in.
class DeadZoneBullet : public Behaviour {
 public:
  enum class TypeZone { LeftRight, Top };

  void OnContact(Collider& other) override;

  TypeZone typeZone = TypeZone::LeftRight;
  FIELDS(typeZone)
};

// The whole border as one object with five boxes: the play area, then the edges above, below, right and left of it.
// Bullets are released when they leave the first box (with m_useCenterCollider), or else when they enter one of the
// others.
class DestroyArea : public Behaviour {
 public:
  void OnFirstFrame() override;
  void OnContact(Collider& other) override;
  void OnContactEnd(Collider& other) override;
  void HitCheck(const Collider& colTrans);
  // Sizes the boxes to what the camera sees, for a scene that wants them so.
  void FitToCamera();

  bool m_useCenterCollider = false;
  FIELDS(m_useCenterCollider)

 private:
  // The five boxes in their order; nothing when any is missing.
  std::vector<Ref<BoxCollider>> Boxes() const;
};
