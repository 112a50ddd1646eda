#pragma once
#include "engine/draw/beam.h"

// Kills the ship that owns this collider, unless it is protected or the level is over. In a tutorial level it takes
// all lives. Any other collider is ignored.
void LethalContact(const Collider& touched, bool allLivesInTutorial = true);

// A laser beam that kills the ship it touches. It is off whenever its object is activated, unless data says otherwise.
class LethalBeam : public LaserBeam {
 public:
  bool shinesAtOnce = false;

  void OnCreated() override;
  void OnEnabled() override;

  FIELDS_AND(LaserBeam, shinesAtOnce)

 private:
  void LaserOnOnLaserHitTriggered(const Contacts::Hit& hit) { LethalContact(*hit.collider); }
};

// The hit box of an enemy bullet in a tutorial level: one touch loses the level, and the bullet flies on.
class EnemyBulletTutorialCollision : public Behaviour {
 public:
  void OnContact(Collider& other) override { LethalContact(other); }
};
