#pragma once
#include "engine/object/behaviour.h"

// Moves an object at its velocity in every physics step, before contacts are looked for. Only disabling the component
// stops it, and that keeps the velocity.
class Body : public Behaviour {
 public:
  Vec2 velocity;  // units a second
  float mass = 1;
  float gravityScale = 0;

  void AddImpulse(Vec2 impulse) { velocity += impulse / mass; }

  void OnEnabled() override;
  void OnDisabled() override;

  FIELDS(velocity, mass, gravityScale)

 private:
  friend class Contacts;
  template <class T>
  friend class Roster;
  static void MoveAll();

  uint32_t listed_ = 0;
};
