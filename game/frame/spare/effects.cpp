#include "game/frame/spare/effects.h"

#include "game/frame/const.h"
#include "game/frame/extension_methods.h"

COMPONENT(EffectDespawn)
COMPONENT(Jitter)

static void GiveBack(SceneObject& effect) { Pool::Named(Const::explosiveName)->GiveBack(&effect); }

// ---- back to the pool

void EffectDespawn::OnSpawned() {
  if (typeEffect == TypeEffectDestroy::PracticleEffect) Start(DespawnByTime());
}

Routine EffectDespawn::DespawnByTime() {
  co_await Seconds(timeDelay);
  StopParticles();
  GiveBack(object());
}

void EffectDespawn::OnAnimationExplosionFinish() { GiveBack(object()); }

void EffectDespawn::DespawnactiveSkillText() {
  ExtensionMethods::Delay(*this, timeDelay, [this] {
    StopParticles();
    object().SetActive(false);
  });
}

void EffectDespawn::StopParticles() {
  if (auto particles = Get<Particles>()) particles->Stop();
}

// ---- jitter

void Jitter::OnFirstFrame() {
  if (shouldPlay) UpdateBasePosition();
}

void Jitter::Play(int count, JitterStrength strength, JitterDir direction) {
  constexpr float kDistances[] = {0.05f, 0.2f, 0.75f};
  if (!shouldPlay) return;
  Stop();
  jitterDir = direction;
  if (size_t(strength) < std::size(kDistances)) distancePerJitter = kDistances[size_t(strength)];
  if (object().activeInTree()) jittering_ = Start(JitterCoroutine(count));
}

void Jitter::Stop() {
  jittering_.Stop();
  objectToJitter->SetLocalPosition(basePosition);
}

Routine Jitter::JitterCoroutine(int numberOfJitters) {
  const std::pair<JitterDir, Vec2> ways[] = {{JitterDir::Hoz, {distancePerJitter, 0}},
                                             {JitterDir::Ver, {0, distancePerJitter}}};
  for (; numberOfJitters != 0; --numberOfJitters) {
    for (const auto& [direction, way] : ways) {
      if (jitterDir != direction && jitterDir != JitterDir::Both) continue;
      for (float side : {1.f, -1.f}) {
        objectToJitter->SetLocalPosition(basePosition + way * side);
        co_await Seconds(0.01f);
      }
    }
  }
  objectToJitter->SetLocalPosition(basePosition);
}
