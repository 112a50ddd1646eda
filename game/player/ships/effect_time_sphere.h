#pragma once
#include "engine/draw/particles.h"
#include "engine/time/clock.h"

// Keeps the particles of the player's craft at full speed while a time sphere slows everything else.
class EffectTimeSphere : public Behaviour {
 public:
  void OnFirstFrame() override;
  void OnFrame() override;

 private:
  Ref<Clock> clock;
  Ref<Particles> particleSystemIns;
};
