#pragma once
#include "engine/draw/particles.h"

// Plays whenever it is shown, and goes back to the pool after its time, or when it leaves the play area.
class EffectDespawnBase : public Behaviour {
 public:
  Ref<Particles> particleSystemIns;
  float timeDespawn = 0;  // seconds

  void OnEnabled() override;
  void OnContact(Collider& other) override;

  FIELDS(particleSystemIns, timeDespawn)

 private:
  void Despawn();
};
