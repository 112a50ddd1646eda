#include "game/enemies/enemy_shots.h"

#include "game/enemies/enemy_death_shot.h"

COMPONENT(SignalShot)
COMPONENT(BeamShot)
COMPONENT(EnemyDeathShot)

void BeamShot::Shot() {
  if (!m_shooting && object().activeInTree()) Start(Shine());
}

Routine BeamShot::Shine() {
  auto beams = object().GetAll<LethalBeam>();
  m_shooting = true;
  for (auto& beam : beams) beam->TurnOn();
  FiredShot();
  co_await Seconds(seconds);
  for (auto& beam : beams) beam->TurnOff();
  FinishedShot();
}
