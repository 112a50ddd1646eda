#pragma once
#include "engine/draw/particles.h"
#include "engine/time/clock.h"

// Particles of the player's craft that go on while a time sphere slows everything else.
class EffectTimeSphere : public Behaviour {
 public:
  void OnFirstFrame() override;
  void OnFrame() override;

 private:
  Ref<Clock> clock;
  Ref<Particles> particleSystemIns;
};
