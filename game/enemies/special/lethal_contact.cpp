#include "game/enemies/special/lethal_contact.h"

#include "game/player/ships/aircraft.h"

COMPONENT(LethalBeam)
COMPONENT(EnemyBulletTutorialCollision)

void LethalContact(const Collider& touched, bool allLivesInTutorial) {
  auto ship = touched.tag() == "player" ? touched.Get<Aircraft>() : nullptr;
  if (ship) ship->TakeLethalHit(allLivesInTutorial);
}

void LethalBeam::OnCreated() {
  LaserBeam::OnCreated();
  onHit.Add(this, [this](const Contacts::Hit& hit) { LaserOnOnLaserHitTriggered(hit); });
}

void LethalBeam::OnEnabled() {
  LaserBeam::OnEnabled();
  SetOn(shinesAtOnce);
}
