#pragma once
#include "engine/world/pool.h"
#include "game/enemies/enemy_part.h"

// The orb of the energy-orb enemy. It grows on its carrier; when a player kills that, it drifts down, deadly, until it
// reaches the dead zone.
class Enemy305NhangnangluongFX : public Behaviour, public EnemyPart {
 public:
  float speedFxMoveDown = 1.5f;

  void OnDisabled() override { startMoveDown = false; }
  void OnFrame() override;
  void OnContact(Collider& other) override;
  void OnKilled() override { SetupWhenEnemyDie(); }

  Routine SetDataStart();
  void SetupWhenEnemyDie();
  void Despawn();
  void Pool_EffectEnemyDie();
  void OnfinishTweenScale() {}

  FIELDS(speedFxMoveDown)
  OPERATIONS(Despawn, Pool_EffectEnemyDie, OnfinishTweenScale)

 private:
  bool startMoveDown = false;
};

// The carrier: it takes an orb from the pool early in each life, and returns one that it has not released.
class EnemyAction_305Nhangnangluong : public Behaviour, public Pooled {
 public:
  void OnEnabled() override { Start(Pool_FxBonangluong()); }
  void OnDespawned() override;

 private:
  Routine Pool_FxBonangluong();
};
