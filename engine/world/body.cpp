/*
 * Keeps the enabled bodies in a roster and moves them all by one fixed step.
 */
#include "engine/world/body.h"

#include "engine/time/time.h"
#include "engine/world/roster.h"

COMPONENT(Body)

namespace {

constexpr float kGravity = 9.81f;

Roster<Body>& Bodies() {
  static Roster<Body> bodies;
  return bodies;
}

}  // namespace

void Body::OnEnabled() { Bodies().Enter(*this); }
void Body::OnDisabled() { Bodies().Leave(*this); }

void Body::MoveAll() {
  constexpr float step = Time::kStep;
  Bodies().ForEach([](Body& body) {
    // Gravity changes the velocity first, so this step's movement already uses the new velocity.
    body.velocity.y -= kGravity * body.gravityScale * step;
    if (body.velocity != Vec2{}) body.SetPosition(body.position() + body.velocity * step);
  });
}
