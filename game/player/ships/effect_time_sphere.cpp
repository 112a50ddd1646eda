#include "game/player/ships/effect_time_sphere.h"

#include "engine/time/time.h"
#include "game/levels/main_scene.h"

COMPONENT(EffectTimeSphere)

void EffectTimeSphere::OnFirstFrame() {
  clock = Clock::Named("Player");
  particleSystemIns = Get<Particles>();
}

void EffectTimeSphere::OnFrame() {
  constexpr float kStill = 0.05f;
  if (MainScene::Instance()->gameStopping) return;
  float pace = clock->scale();
  if (pace < kStill || (particleSystemIns->loops() && pace > kStill)) particleSystemIns->Simulate(Time::RealDelta());
}
