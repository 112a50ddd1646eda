#pragma once
#include "engine/draw/animator.h"
#include "game/samples/bullet_game/game.h"

// What the ships of the bullet game share.
class ZelbSpaceship : public Behaviour {
 public:
  Template m_explosionPrefab;
  Ref<Animator> m_animator;

  void Explosion();

  FIELDS(m_explosionPrefab, m_animator)
};

// An enemy: player bullets lower its hit points.
class ZelbEnemy : public Behaviour {
 public:
  int m_hp = 1;
  int m_point = 100;  // for shooting it down

  void OnContact(Collider& other) override;

  FIELDS(m_hp, m_point)
};

// The player's ship, which one hit destroys.
class ZelbPlayer : public Behaviour {
 public:
  void OnCreated() override { m_manager = Scenes::FindFirst<ZelbGameManager>(); }
  void OnContact(Collider& other) override;

 private:
  // Whether this hits the ship; a bullet is used up.
  static bool Hits(Collider& other);

  Ref<ZelbGameManager> m_manager;
  bool isHit_ = false;
};
