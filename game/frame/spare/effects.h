#pragma once
#include "engine/draw/particles.h"
#include "engine/world/pool.h"

// Behaviours that return effects to their pool, and the jitter of things that are hit.

enum class TypeEffectDestroy { AnimEffect, PracticleEffect };

// Sends an effect back to the pool of explosions: after a time, or when its animation says that it is over.
class EffectDespawn : public Behaviour, public Pooled {
 public:
  TypeEffectDestroy typeEffect = TypeEffectDestroy::AnimEffect;
  float timeDelay = 0;  // seconds

  void OnSpawned() override;
  void OnAnimationExplosionFinish();
  // Hides an effect that is not pooled, after the delay.
  void DespawnactiveSkillText();

  FIELDS(typeEffect, timeDelay)
  OPERATIONS(OnAnimationExplosionFinish, DespawnactiveSkillText)

 private:
  Routine DespawnByTime();
  void StopParticles();
};

// Jerks an object from side to side of its position, a given number of times.
class Jitter : public Behaviour {
 public:
  enum class JitterDir { Both, Ver, Hoz };
  enum class JitterStrength { Mild, Medium, Hot };

  bool shouldPlay = true;

  void OnFirstFrame() override;
  // With a negative count it runs until it is stopped.
  void Play(int count, JitterStrength strength, JitterDir direction);
  void Stop();
  void UpdateBasePosition() { basePosition = objectToJitter->localPosition(); }

  FIELDS(objectToJitter, shouldPlay)
  OPERATIONS(Stop, UpdateBasePosition)

 private:
  Routine JitterCoroutine(int numberOfJitters);

  Ref<SceneObject> objectToJitter;
  Vec2 basePosition;
  float distancePerJitter = 0;
  JitterDir jitterDir = JitterDir::Both;
  RoutineHandle jittering_;
};
